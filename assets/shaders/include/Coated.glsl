// For the fragment stage of items and relief walls: coatings, bumps and the dust at their foot.
// The shader has the keyword OVERLAY, and the varyings `modelPlace` and `modelNormal`.
@property sampler2D overlayTexture
@property sampler2D overlaySecondTexture
@property float overlayStrength 0.05
@property float overlayAmount 0
@property float overlaySign 1
@property float overlayThreshold 0
@property float overlaySecondSign 1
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

void CoatTwice(inout Look look, float upwards) {
#ifdef OVERLAY
    vec4 patches = FromThreeSides(waterNoise, 0.03);
    Coat(look, overlayTexture, overlayAmount, overlaySign, patches.b, upwards);
    Coat(look, overlaySecondTexture, overlayThreshold, overlaySecondSign, patches.a, upwards);
#endif
}

// Where a model meets the ground it is dusted with it, and lies in its own shade.
vec3 Bedded(vec3 albedo) {
    if (groundSize.x <= 0.0 || !IsHostShown()) return albedo;
    vec2 place = (worldPosition.xz - groundMin.xz) / groundSize.xz;
    float above = abs(worldPosition.y - groundMax.y + textureLod(groundDepthMap, place, 0.0).r * groundSize.y);
    float dust = 1.0 - smoothstep(0.0, max(groundBlendHeight * groundSize.y, 0.01), above);
    return mix(albedo, textureLod(firstGroundMap, place, 0.0).rgb, 0.45 * dust * dust) * (1.0 - 0.35 * exp(-above / 1.6));
}

vec3 Bumped(vec3 normal, vec2 tilt, float relief) {
    vec3 tangent = worldTangent.xyz - normal * dot(worldTangent.xyz, normal);
    // A missing texture reads as white, which is no unit vector.
    if (dot(tilt, tilt) > 1.1 || dot(tangent, tangent) < 1e-12) return normal;
    tangent = normalize(tangent);
    return normalize(normal + 1.2 * relief * (tangent * tilt.x + cross(normal, tangent) * worldTangent.w * tilt.y));
}
