// A clump of plants. Each side of a leaf has its own triangles. The vertex colour tints the atlas, and the product of their alphas is
// how much light shines through.
@queue 2000
@property sampler2D mainTexture
@property sampler2D normalTexture
@property sampler2D patchTexture
@property float gloss 0.3
@property float weakness 0
@property sampler2D overlayTexture
@property float overlayStrength 1
@property float overlayAmount 0
@property vec4 highlightColour 0 1 0 1
@include Mesh.glsl

// Where the patches of `patchTexture` lie: fixed to the plant, and different on each leaf.
VARYING vec2 patchPlace;

@vertex
void main() {
    PlaceVertex();
    patchPlace = 0.07 * vec2(meshPosition.x, meshPosition.y + meshPosition.z) + 0.2 * meshUV0.zw;
}

@pass 0 Forward
@keywords OVERLAY WEAK
@fragment
@include Water.glsl

vec3 Bumped(vec3 normal) {
    vec2 tilt = texture(normalTexture, uv).rg * 2.0 - 1.0;
    vec3 tangent = worldTangent.xyz - normal * dot(worldTangent.xyz, normal);
    // A missing texture reads as white, which is no unit vector.
    if (dot(tilt, tilt) > 1.1 || dot(tangent, tangent) < 1e-12) return normal;
    tangent = normalize(tangent);
    return normalize(normal + tangent * tilt.x + cross(normal, tangent) * worldTangent.w * tilt.y);
}

// A leaf yellows all over, then browns in patches.
vec3 Withered(vec3 albedo) {
    float grey = dot(albedo, vec3(0.3, 0.55, 0.15));
    float dead = smoothstep(0.0, 0.7, texture(patchTexture, patchPlace).r - 1.1 + 1.55 * weakness);
    return mix(mix(albedo, (0.12 + grey) * vec3(1.15, 1.0, 0.4), 0.7 * weakness), grey * vec3(0.95, 0.62, 0.32), dead);
}

// The lower leaves stand in the shade of the others.
float Openness() {
    if (groundSize.x <= 0.0 || !IsHostShown()) return 1.0;
    vec2 place = (worldPosition.xz - groundMin.xz) / groundSize.xz;
    float above = abs(worldPosition.y - groundMax.y + textureLod(groundDepthMap, place, 0.0).r * groundSize.y);
    return 1.0 - 0.5 * exp(-above / 4.5);
}

void main() {
    vec4 leaf = texture(mainTexture, uv) * vertexColor;
    float sheen = gloss;
#ifdef WEAK
    leaf.rgb = Withered(leaf.rgb);
    sheen *= 1.0 - weakness;
#endif
#ifdef OVERLAY
    vec4 film = texture(overlayTexture, 3.0 * patchPlace * overlayStrength);
    float cover = smoothstep(0.0, 1.0, 0.7 * texture(patchTexture, patchPlace).g - 0.6 + 1.5 * overlayAmount) * (0.6 + 0.3 * film.a);
    leaf = mix(leaf, vec4(0.8 * film.rgb, 0.2), cover);
    sheen *= 1.0 - cover;
#endif
    Surface surface = Surface(worldPosition, Bumped(SurfaceNormal()), 1.15 * leaf.rgb * Openness(), sheen, 0.0);
    result = vec4(ThroughWater(ShadeInWater(surface, leaf.a), worldPosition), 1);
}

@pass 1 Highlight
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@fragment
void main() {
    float outline = 1.0 - min(abs(dot(SurfaceNormal(), ToViewer(worldPosition))), 1.0);
    result = vec4(highlightColour.rgb, highlightColour.a * (0.35 + 0.5 * outline * outline));
}
