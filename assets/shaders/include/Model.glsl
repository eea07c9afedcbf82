// The passes of stones, wood, corals and ornaments. With `LEAVES` defined, the alpha of `mainTexture` is an outline; otherwise a height.
@property sampler2D mainTexture
@property sampler2D normalTexture
@property float gloss 0.22
@property float glaze 0
@property float surfaceValue 0
@property float weakness 0
@include Mesh.glsl

// In the model's own axes, but at its size in the world, so that a coating moves with the model and keeps its grain.
VARYING vec3 modelPlace;
VARYING vec3 modelNormal;

@vertex
void main() {
    PlaceVertex();
    modelPlace = meshPosition * length(model[0].xyz);
    modelNormal = meshNormal;
}

@pass 0 Forward
@keywords OVERLAY WEAK
@fragment
@include Coated.glsl

// Corals bleach; everything else withers to brown.
vec3 Faded(vec3 albedo) {
    float grey = dot(albedo, vec3(0.3, 0.55, 0.15));
    vec3 dead = mix(grey * vec3(1.1, 0.88, 0.6), (0.62 + 0.4 * grey) * vec3(1.0, 0.97, 0.9), surfaceValue);
    return mix(albedo, dead, weakness);
}

// Beside bright sand and water, dark stone and wood would lose their grain. The light of portraits is green, and is balanced here.
vec3 Lifted(vec3 albedo) {
    float darkness = 1.0 - min(max(albedo.r, max(albedo.g, albedo.b)), 1.0);
    return albedo * (1.0 + 0.5 * darkness) * (IsHostShown() ? vec3(1.06, 1.0, 0.94) : vec3(1.24, 1.06, 1.06));
}

float GrainAt(vec3 corner) {
    vec3 mixed = fract(corner * vec3(0.1031, 0.1030, 0.0973));
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}

// The grains of stone and wood, which are finer than a baked texture: smooth noise as x, and its slope along the model's axes.
vec4 Grains(vec3 place) {
    vec3 corner = floor(place);
    vec3 inside = place - corner;
    vec3 ease = inside * inside * (3.0 - 2.0 * inside);
    vec3 slope = 6.0 * inside * (1.0 - inside);
    vec4 near = vec4(GrainAt(corner), GrainAt(corner + vec3(1, 0, 0)), GrainAt(corner + vec3(0, 1, 0)), GrainAt(corner + vec3(1, 1, 0)));
    corner.z += 1.0;
    vec4 far = vec4(GrainAt(corner), GrainAt(corner + vec3(1, 0, 0)), GrainAt(corner + vec3(0, 1, 0)), GrainAt(corner + vec3(1, 1, 0)));
    vec4 layer = mix(near, far, ease.z);
    vec4 depths = far - near;
    vec2 row = mix(layer.xz, layer.yw, ease.x);
    vec2 across = layer.yw - layer.xz;
    vec2 behind = mix(depths.xz, depths.yw, ease.x);
    return vec4(mix(row.x, row.y, ease.y), slope * vec3(mix(across.x, across.y, ease.y), row.y - row.x, mix(behind.x, behind.y, ease.y)));
}

// Baked textures have no mipmaps, which would blend their islands. Four samples across the pixel keep a distant model from shimmering;
// they stay within the margin of two texels around an island.
vec4 Smoothed(sampler2D baked) {
    vec2 size = vec2(textureSize(baked, 0));
    vec2 right = dFdx(uv);
    vec2 up = dFdy(uv);
    // Close by, a texel covers the whole pixel.
    if (max(length(right * size), length(up * size)) < 1.0) return texture(baked, uv);
    vec2 margin = 2.0 / size;
    vec2 first = clamp(0.125 * right + 0.375 * up, -margin, margin);
    vec2 second = clamp(0.375 * right - 0.125 * up, -margin, margin);
    return 0.25 * (texture(baked, uv + first) + texture(baked, uv - first) + texture(baked, uv + second) + texture(baked, uv - second));
}

void main() {
    vec3 smoothNormal = SurfaceNormal();
#ifdef LEAVES
    vec4 colours = texture(mainTexture, uv);
    if (colours.a < 0.5) discard;
    Look look = Look(colours.rgb, 0.6, gloss, 1.0);
    float translucency = 0.7;
#else
    vec4 colours = Smoothed(mainTexture);
    Look look = Look(colours.rgb * (0.78 + 0.4 * colours.a), colours.a, gloss, 1.0);
    float translucency = 0.3 * surfaceValue;
#endif
#ifndef LEAVES
    const float GrainsPerCentimetre = 11.0;
    vec3 grainPlace = modelPlace * GrainsPerCentimetre;
    float grainSeen = (1.0 - glaze) * (1.0 - surfaceValue) * (1.0 - smoothstep(0.25, 0.8, length(fwidth(grainPlace))));
    vec4 grains = grainSeen > 0.0 ? Grains(grainPlace) : vec4(0.5, 0, 0, 0);
    look.albedo *= 1.0 + grainSeen * 0.5 * (grains.x - 0.5);
#endif
#ifdef WEAK
    look.albedo = Faded(look.albedo);
#endif
    CoatTwice(look, smoothNormal.y);
    vec3 normal = Bumped(smoothNormal, Smoothed(normalTexture).rg * 2.0 - 1.0, look.relief);
#ifndef LEAVES
    normal = normalize(normal - grainSeen * 0.22 * look.relief * (mat3(model) * grains.yzw) / length(model[0].xyz));
#endif
    vec3 albedo = Bedded(Lifted(look.albedo));
    // Undersides see little of the lit water.
    albedo *= mix(0.8, 1.15, smoothstep(-0.9, 0.5, normal.y));
    // Living tissue scatters the light, and glows along its outline.
    float outline = 1.0 - min(abs(dot(smoothNormal, ToViewer(worldPosition))), 1.0);
    albedo *= 1.0 + surfaceValue * (1.0 - weakness) * (0.08 + 0.5 * outline * outline);
    Surface surface = Surface(worldPosition, normal, albedo, look.gloss, 0.12 * glaze * look.gloss);
    result = vec4(ThroughWater(ShadeInWater(surface, translucency), worldPosition), 1);
}

@include HighlightPass.glsl
