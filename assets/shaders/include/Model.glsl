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

// Baked textures have no mipmaps, which would blend their islands. Four samples across the pixel keep a distant model from shimmering;
// they stay within the margin of two texels around an island.
vec4 Smoothed(sampler2D baked) {
    vec2 margin = 2.0 / vec2(textureSize(baked, 0));
    vec2 first = clamp(0.125 * dFdx(uv) + 0.375 * dFdy(uv), -margin, margin);
    vec2 second = clamp(0.375 * dFdx(uv) - 0.125 * dFdy(uv), -margin, margin);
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
#ifdef WEAK
    look.albedo = Faded(look.albedo);
#endif
    CoatTwice(look, smoothNormal.y);
    vec3 normal = Bumped(smoothNormal, Smoothed(normalTexture).rg * 2.0 - 1.0, look.relief);
    vec3 albedo = Bedded(Lifted(look.albedo));
    // Undersides see little of the lit water.
    albedo *= mix(0.62, 1.0, smoothstep(-0.9, 0.5, normal.y));
    // Living tissue scatters the light, and glows along its outline.
    float outline = 1.0 - min(abs(dot(smoothNormal, ToViewer(worldPosition))), 1.0);
    albedo *= 1.0 + surfaceValue * (1.0 - weakness) * (0.08 + 0.5 * outline * outline);
    Surface surface = Surface(worldPosition, normal, albedo, look.gloss, 0.12 * glaze * look.gloss);
    result = vec4(ThroughWater(ShadeInWater(surface, translucency), worldPosition), 1);
}

@include HighlightPass.glsl
