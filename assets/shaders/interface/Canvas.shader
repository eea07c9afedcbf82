// Everything on a canvas: rounded boxes with borders and soft edges, glyphs, textures and glass, each within its mask.
// Positions and lengths are pixels of the screen.
@queue 3000
@property sampler2D atlas
@property sampler2D mainTexture
@property sampler2D backdrop

VARYING vec4 tint;
VARYING vec4 place;         // the texture's coordinates, and the point from the centre of its box
VARYING vec2 onScreen;      // 0 to 1
VARYING vec4 edges;         // distances to the mask's left, lower, right and upper edge
flat VARYING vec4 box;      // half the size, the corners' radius, the softness
flat VARYING vec4 border;   // its colour
flat VARYING vec4 look;     // the fill, the border's width, the opacity, the mask's fading distance

@pass 0 Canvas
@blend One OneMinusSrcAlpha
@cull off
@depth always nowrite
@vertex
layout(location = 0) in vec3 meshPosition;   // z is the fill
layout(location = 3) in vec4 meshColor;
layout(location = 6) in vec4 meshPlace;
layout(location = 7) in vec4 meshBox;
layout(location = 8) in vec4 meshBorder;
layout(location = 9) in vec4 meshClip;
layout(location = 10) in vec4 meshLook;
uniform mat4 viewProjection;

void main() {
    gl_Position = viewProjection * vec4(meshPosition.xy, 0, 1);
    tint = meshColor;
    place = meshPlace;
    onScreen = gl_Position.xy * 0.5 + 0.5;
    edges = vec4(meshPosition.xy - meshClip.xy, meshClip.zw - meshPosition.xy);
    box = meshBox;
    border = meshBorder;
    look = vec4(meshPosition.z, meshLook.xyz);
}

@fragment
const int Glyph = 1;
const int Texture = 2;
const int Glass = 3;

// How much of the pixel lies within the mask.
float MaskCoverage() {
    vec2 nearest = min(edges.xy, edges.zw);
    float fading = max(look.w, 1.0);
    return clamp(nearest.x + 0.5, 0.0, 1.0) * clamp((nearest.y + 0.5) / fading, 0.0, 1.0);
}

// The distance from the box's edge, negative inside.
float BoxDistance() {
    vec2 corner = abs(place.zw) - box.xy + box.z;
    return length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - box.z;
}

void main() {
    float coverage = MaskCoverage() * look.z;
    int fill = int(look.x + 0.5);
    vec4 color = tint;
    if (fill == Glyph) {
        color.a *= texture(atlas, place.xy).a * coverage;
        result = vec4(color.rgb * color.a, color.a);
        return;
    }

    float outside = BoxDistance();
    coverage *= box.w > 0.0 ? smoothstep(box.w, -box.w, outside) : clamp(0.5 - outside, 0.0, 1.0);
    if (fill == Texture) color *= texture(mainTexture, place.xy);
    else if (fill == Glass) color = vec4(mix(texture(backdrop, onScreen).rgb, color.rgb, color.a), 1);
    color.rgb *= color.a;
    float rim = look.y > 0.0 ? clamp(outside + look.y + 0.5, 0.0, 1.0) * border.a : 0.0;
    result = mix(color, vec4(border.rgb, 1), rim) * coverage;
}
