// What the shaders in `dressing/` share. Each adds a vertex stage that unfolds its pieces and ends with `PlacePiece`, and a pass.
// `mainTexture` holds half the brightness in red, the share of `accentColour` in green, and the outline in alpha.
@queue 2450
@keywords ON_GROUND
@property sampler2D mainTexture
@property vec4 accentColour 1 1 1 1
@property vec4 coatingTint 0 0 0 0
@property float gloss 0.15
@property float translucency 0
@property float swaySpeed 1
@property float swayReach 0
@include Mesh.glsl
@include Water.glsl

VARYING float openness;   // 0 deep among the other pieces, 1 in the open

#ifdef VERTEX
// How far the water pushes a tip, as a share of its piece's length. A wave runs through neighbours, and each flutters by its phase.
vec3 Sway(vec3 root, float phase) {
    float time = worldTime.y * swaySpeed;
    float wave = 0.6 * time + dot(root, vec3(0.21, 0.13, 0.17));
    vec3 together = vec3(sin(wave), 0.15 * sin(1.7 * wave), 0.6 * cos(0.8 * wave));
    vec3 alone = vec3(sin(time + phase), 0.3 * sin(1.3 * time + 2.0 * phase), cos(0.9 * time + phase));
    return 0.4 * sqrt(swayReach) * (together + 0.5 * alone);
}

void PlacePiece(vec3 position, vec3 normal, float open) {
    PlaceVertex(position, normal);
    openness = open;
    // Living pieces grow in lighter and darker patches.
    float patches = textureLod(waterNoise, (position.xz + 0.6 * position.y) / 37.0, 0.0).b - 0.5;
    if (IsHostShown()) vertexColor.rgb *= 1.0 + translucency * patches * vec3(1.5, 0.9, 0.3);
}
#endif

#ifdef FRAGMENT
// Where a piece meets the ground it is dusted with it, and lies in its own shade.
vec3 Bedded(vec3 albedo) {
#ifdef ON_GROUND
    if (groundSize.x <= 0.0) return albedo;
    vec2 place = (worldPosition.xz - groundMin.xz) / groundSize.xz;
    float above = abs(worldPosition.y - groundMax.y + textureLod(groundDepthMap, place, 0.0).r * groundSize.y);
    float near = exp(-above / 0.22);
    return mix(albedo, textureLod(firstGroundMap, place, 0.0).rgb, 0.2 * near) * (1.0 - 0.4 * near);
#else
    return albedo;
#endif
}

// Light goes to and fro between living pieces, and through them, which brightens all of them.
vec3 Brightened(vec3 albedo) { return albedo * mix(vec3(1), vec3(1.36, 1.28, 1.12), smoothstep(0.0, 0.2, translucency)); }

// Both sides of a piece are lit by its one normal, which makes a carpet of them look soft.
vec4 ShadePiece() {
    vec4 texel = texture(mainTexture, uv);
    // Thin outlines would melt away in the smaller mipmaps.
    if (texel.a * (1.0 + 0.18 * textureQueryLod(mainTexture, uv).x) < 0.5) discard;
    vec3 albedo = mix(vertexColor.rgb, accentColour.rgb, texel.g) * 2.0 * texel.r;
    albedo = Bedded(mix(albedo, coatingTint.rgb * 2.0 * texel.r, 0.7 * coatingTint.a));
    vec3 normal = normalize(worldNormal + vec3(0, 1e-4, 0));
    albedo = Brightened(albedo) * mix(0.6, 1.0, openness) * mix(0.72 + 0.25 * translucency, 1.0, smoothstep(-0.8, 0.5, normal.y));
    return vec4(ThroughWater(ShadeInWater(Surface(worldPosition, normal, albedo, gloss, 0.0), translucency), worldPosition), 1);
}
#endif
