// Everything on a canvas: rounded boxes with borders and soft edges, glyphs, textures and glass.
@queue 3000
@include Interface.glsl
@blend One OneMinusSrcAlpha
@cull off
@depth always nowrite

@pass 0 Canvas
@keywords TEXTURED GLASS
@vertex
void main() { PlaceVertex(); }

@fragment
uniform sampler2D atlas;
uniform sampler2D mainTexture;
uniform sampler2D blurredScreen;

const float Glyph = 1.0;
const float Texture = 2.0;
const float Glass = 3.0;

void main() {
    float outside = BoxDistance();
    float coverage = Coverage(outside) * look.z;
    vec4 color = tint;
    // Samplers cost more than all the rest, also where a branch leaves them out.
    if (look.x == Glyph) coverage *= texture(atlas, place.xy).a;
#ifdef TEXTURED
    if (look.x == Texture) color *= texture(mainTexture, place.xy);
#else
    if (look.x == Texture) color = vec4(0);   // it has been destroyed
#endif
#ifdef GLASS
    if (look.x == Glass) color = vec4(mix(texture(blurredScreen, onScreen).rgb, color.rgb, color.a), 1);
#endif
    color.rgb *= color.a;
    float rim = clamp(outside + look.y + 0.5, 0.0, 1.0) * border.a;
    result = mix(color, vec4(border.rgb, 1), rim) * coverage;
}
