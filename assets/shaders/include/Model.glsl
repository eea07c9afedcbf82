// The passes of stones, wood, corals and ornaments. With `LEAVES` defined, the alpha of `mainTexture` is an outline; otherwise a height.
@property sampler2D mainTexture
@property sampler2D secondTexture
@property float gloss 0.22
@property float glaze 0
@property float surfaceValue 0
@property float weakness 0
@property sampler2D overlayTexture
@property sampler2D overlaySecondTexture
@property float overlayStrength 0.05
@property float overlayAmount 0
@property float overlaySign 1
@property float overlayThreshold 0
@property float overlaySecondSign 1
@property vec4 highlightColour 0 1 0 1
@property vec4 markPosition 0 0 0 0
@property float markRadius 0
@property float markIntensity 0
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
@include Water.glsl

struct Look {
    vec3 albedo;
    float height;
    float gloss;
    float relief;   // how much of the normal map shows
};

// Projects a repeating texture onto the model from three sides.
vec4 FromThreeSides(sampler2D tiles, float repeats) {
    vec3 shares = pow(abs(modelNormal) + 0.001, vec3(4));
    vec3 place = modelPlace * repeats;
    vec4 sum = texture(tiles, place.zy) * shares.x + texture(tiles, place.xz) * shares.y + texture(tiles, place.xy) * shares.z;
    return sum / (shares.x + shares.y + shares.z);
}

// A coating starts in patches: with a positive `side` where the light falls, with a negative one in the hollows.
void Coat(inout Look look, sampler2D coating, float amount, float side, float patches, float upwards) {
    vec4 film = FromThreeSides(coating, overlayStrength);
    float favour = side > 0.0 ? smoothstep(-0.5, 0.9, upwards) : 0.85 - 0.7 * look.height;
    float earliness = 0.45 * favour + 0.3 * smoothstep(0.25, 0.75, patches) + 0.25 * smoothstep(0.5, 1.0, film.a);
    float cover = smoothstep(0.0, 0.16, earliness - 0.95 + amount) * min(8.0 * amount, 1.0) * (0.7 + 0.28 * film.a);
    look.albedo = mix(look.albedo, film.rgb * (0.72 + 0.3 * look.height + 0.3 * look.albedo.g), cover);
    look.gloss *= 1.0 - 0.85 * cover;
    look.relief *= 1.0 - 0.4 * cover;
}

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

// Where a model meets the ground it is dusted with it, and lies in its own shade.
vec3 Bedded(vec3 albedo) {
    if (groundSize.x <= 0.0 || !IsHostShown()) return albedo;
    vec2 place = (worldPosition.xz - groundMin.xz) / groundSize.xz;
    float above = abs(worldPosition.y - groundMax.y + textureLod(groundDepthMap, place, 0.0).r * groundSize.y);
    float dust = 1.0 - smoothstep(0.0, max(groundBlendHeight * groundSize.y, 0.01), above);
    return mix(albedo, textureLod(firstGroundMap, place, 0.0).rgb, 0.45 * dust * dust) * (1.0 - 0.35 * exp(-above / 1.6));
}

// Baked textures have no mipmaps, which would blend their islands. Four samples across the pixel keep a distant model from shimmering;
// they stay within the margin of two texels around an island.
vec4 Smoothed(sampler2D baked) {
    vec2 margin = 2.0 / vec2(textureSize(baked, 0));
    vec2 first = clamp(0.125 * dFdx(uv) + 0.375 * dFdy(uv), -margin, margin);
    vec2 second = clamp(0.375 * dFdx(uv) - 0.125 * dFdy(uv), -margin, margin);
    return 0.25 * (texture(baked, uv + first) + texture(baked, uv - first) + texture(baked, uv + second) + texture(baked, uv - second));
}

vec3 Bumped(vec3 normal, float relief) {
    vec2 tilt = Smoothed(secondTexture).rg * 2.0 - 1.0;
    vec3 tangent = worldTangent.xyz - normal * dot(worldTangent.xyz, normal);
    // A missing texture reads as white, which is no unit vector.
    if (dot(tilt, tilt) > 1.1 || dot(tangent, tangent) < 1e-12) return normal;
    tangent = normalize(tangent);
    return normalize(normal + 1.2 * relief * (tangent * tilt.x + cross(normal, tangent) * worldTangent.w * tilt.y));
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
#ifdef OVERLAY
    vec4 patches = FromThreeSides(waterNoise, 0.03);
    Coat(look, overlayTexture, overlayAmount, overlaySign, patches.b, smoothNormal.y);
    Coat(look, overlaySecondTexture, overlayThreshold, overlaySecondSign, patches.a, smoothNormal.y);
#endif
    vec3 normal = Bumped(smoothNormal, look.relief);
    vec3 albedo = Bedded(Lifted(look.albedo));
    // Undersides see little of the lit water.
    albedo *= mix(0.62, 1.0, smoothstep(-0.9, 0.5, normal.y));
    // Living tissue scatters the light, and glows along its outline.
    float outline = 1.0 - min(abs(dot(smoothNormal, ToViewer(worldPosition))), 1.0);
    albedo *= 1.0 + surfaceValue * (1.0 - weakness) * (0.08 + 0.5 * outline * outline);
    Surface surface = Surface(worldPosition, normal, albedo, look.gloss, 0.12 * glaze * look.gloss);
    result = vec4(ThroughWater(ShadeInWater(surface, translucency), worldPosition), 1);
}

// Without a radius, a glow that is strongest along the outline; with one, the spot of the brush.
@pass 1 Highlight
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@fragment
void main() {
#ifdef LEAVES
    if (texture(mainTexture, uv).a < 0.5) discard;
#endif
    float outline = 1.0 - min(abs(dot(SurfaceNormal(), ToViewer(worldPosition))), 1.0);
    float reach = distance(worldPosition, markPosition.xyz) / max(markRadius, 0.01);
    float ring = 1.0 - smoothstep(0.0, 0.03 + 1.5 * fwidth(reach), abs(reach - 1.0));
    float spot = max(1.8 * ring, (0.3 + markIntensity) * smoothstep(0.0, 1.0, 1.0 - reach));
    result = vec4(highlightColour.rgb, min(highlightColour.a * (markRadius > 0.0 ? spot : 0.12 + 0.8 * outline * outline), 1.0));
}
