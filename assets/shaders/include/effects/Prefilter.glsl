// Picks the light that glows.
@keywords GLOW_FALLOFF GLOW_LAYERS
uniform vec4 glowStrength;    // x: intensity, w: threshold
uniform vec4 coarseWeights;   // z: the most brightness that counts
uniform float bloomFarFalloff;
uniform float bloomNearFalloff;
uniform sampler2D glowLayerColour;
uniform sampler2D glowLayerDepth;
uniform float glowLayerBias;

// The levels of a pyramid are added up, so each takes only a share of the light.
const float LevelShare = 0.3;

vec3 LightAt(vec2 place) {
#ifdef GLOW_LAYERS
    float layerDepth = EyeDepth(texture(glowLayerDepth, place).r) / EyeDepth(1.0);
    vec3 light = layerDepth - glowLayerBias <= DepthAt(place) ? texture(glowLayerColour, place).rgb : vec3(0);
#else
    vec3 light = texture(mainTexture, place).rgb;
#endif
    // One broken pixel would spread over the whole picture.
    return any(isnan(light)) ? vec3(0) : clamp(light, 0.0, coarseWeights.z);
}

vec4 AboveThreshold(vec3 light) {
    // Between both measures, a red lamp glows and blue water does not.
    float brightness = 0.5 * (Brightest(light) + Luminance(light));
    // The glow sets in gently and is full at white, so that a low threshold doesn't veil the picture.
    float above = max(brightness - glowStrength.w, 0.0);
    light *= above * min(above / max(1.0 - glowStrength.w, 1e-3), 1.0) / max(brightness, 1e-4);
#ifdef GLOW_FALLOFF
    float depth = DepthAt(uv);
    light *= max(1.0 - depth * bloomFarFalloff, 0.0) * min(depth / max(bloomNearFalloff, 1e-6), 1.0);
#endif
    return vec4(light * LevelShare, 0);
}

vec4 Prefiltered() { return AboveThreshold(LightAt(uv)); }

// Bright samples weigh less, so that a single sparkle doesn't flicker.
vec4 SteadilyPrefiltered() {
    vec2 quarter = fwidth(uv) * 0.25;
    vec4 sum = vec4(0);
    for (int corner = 0; corner < 4; ++corner) {
        vec3 light = LightAt(uv + quarter * vec2(corner % 2 * 2 - 1, corner / 2 * 2 - 1));
        sum += vec4(light, 1) / (1.0 + Brightest(light));
    }
    return AboveThreshold(sum.rgb / sum.a);
}
