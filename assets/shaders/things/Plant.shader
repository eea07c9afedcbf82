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
@include World.glsl

// Where the patches of `patchTexture` lie: fixed to the plant, and different on each leaf.
VARYING vec2 patchPlace;
VARYING float leafNumber;   // from 0 to 1, the same all over a leaf

@vertex
void main() {
    PlaceVertex();
    if (IsHostShown()) {
        // The tips of long leaves lie against the glass.
        worldPosition.xz = clamp(worldPosition.xz, volumeMin.xz, volumeMax.xz);
        gl_Position = viewProjection * vec4(worldPosition, 1);
    }
    leafNumber = fract(dot(meshColor.rgb, vec3(37.1, 51.7, 23.3)));   // no two leaves have the same tint
    patchPlace = 0.07 * vec2(meshPosition.x, meshPosition.y + meshPosition.z) + 0.2 * meshUV0.zw;
#ifdef OUTLINE_SHIFT
    // So far back that the leaves of one plant hide it from each other.
    gl_Position.xy += 0.004 * gl_Position.w * OUTLINE_SHIFT * vec2(viewportRect.w / viewportRect.z, 1.0);
    gl_Position.z += 0.02 * (gl_Position.w - gl_Position.z);
#endif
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

float HeightAboveGround() {
    if (groundSize.x <= 0.0 || !IsHostShown()) return 1e3;
    vec2 place = (worldPosition.xz - groundMin.xz) / groundSize.xz;
    return abs(worldPosition.y - groundMax.y + textureLod(groundDepthMap, place, 0.0).r * groundSize.y);
}

// 0 at the tip of a leaf and 1 at its base, by where the atlas has them; 1 on stems. See `LeafFacts`.
float AlongLeaf() { return uv.x < 0.6 ? clamp((uv.x - 0.01) / 0.58, 0.0, 1.0) : clamp((uv.x - 0.61) / 0.34, 0.0, 1.0); }

// Lighter and darker places on a leaf, from 0 to 1.
float Mottling(vec2 place) {
    return 0.5 + 0.25 * (sin(place.x + 1.7 * sin(place.y)) + sin(1.3 * place.y + 1.9 * sin(0.8 * place.x)));
}

// Old leaves are darker and duller, and algae settle on them in flecks: first at the tip, and between the veins.
vec3 Aged(vec4 leaf, float age) {
    float grey = dot(leaf.rgb, vec3(0.3, 0.55, 0.15));
    vec3 old = mix(leaf.rgb, grey * vec3(1.0, 0.98, 0.5), 0.35) * 0.82;
    float hold = AlongLeaf() + 0.3 * (1.0 - leaf.a) + 0.45 * Mottling(70.0 * patchPlace);
    float algae = smoothstep(0.2, 0.8, age) * smoothstep(0.65, 0.2, hold);
    vec3 young = mix(leaf.rgb, vec3(grey), 0.14) * vec3(1.04, 1.02, 0.95);
    return mix(mix(young, old, age), vec3(0.16, 0.14, 0.05) + 0.2 * grey, 0.7 * algae);
}

void main() {
    vec4 leaf = texture(mainTexture, uv) * vertexColor;
    float sheen = gloss;
    float above = HeightAboveGround();
    leaf.rgb = Aged(leaf, clamp(1.3 * leafNumber - 0.45 + 0.35 * exp(-above / 6.0), 0.0, 1.0));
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
    float shaded = 1.0 - 0.5 * exp(-above / 4.5);   // the lower leaves stand in the shade of the others
    vec3 normal = Bumped(SurfaceNormal());
    vec3 albedo = leaf.rgb * shaded * (0.9 + 0.32 * Mottling(9.0 * patchPlace));
    // Light that has come through a leaf is yellower, and the veins stay dark in it.
    float through = clamp(0.35 - dot(normal, lightDirection.xyz), 0.0, 1.0);
    albedo *= mix(vec3(1), vec3(1.1, 1.06, 0.8) * (0.5 + 0.5 * leaf.a), through);
    result = vec4(ThroughWater(ShadeInWater(Surface(worldPosition, normal, albedo, sheen, 0.0), leaf.a), worldPosition), 1);
}

// The outline of a selected plant, so that its leaves can still be judged: four copies that are moved aside, behind the plant.
@pass 1 Highlight
#define OUTLINE_SHIFT vec2(-0.7, -0.7)
@fragment
void main() { result = vec4(highlightColour.rgb, 1); }

@pass 2 Highlight
#define OUTLINE_SHIFT vec2(0.7, -0.7)
@fragment
void main() { result = vec4(highlightColour.rgb, 1); }

@pass 3 Highlight
#define OUTLINE_SHIFT vec2(-0.7, 0.7)
@fragment
void main() { result = vec4(highlightColour.rgb, 1); }

@pass 4 Highlight
#define OUTLINE_SHIFT vec2(0.7, 0.7)
@fragment
void main() { result = vec4(highlightColour.rgb, 1); }
