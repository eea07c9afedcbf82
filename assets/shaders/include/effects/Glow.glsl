// Gathers the levels of bloom and streaks.
uniform vec4 glowStrength;    // x: intensity
uniform vec4 fineWeights;     // of levels 0 to 3
uniform vec4 coarseWeights;   // x and y: of levels 4 and 5
uniform vec4 bloomTint;       // alpha is the amount
uniform vec4 streakTint;
uniform sampler2D bloomLevel0, bloomLevel1, bloomLevel2, bloomLevel3, bloomLevel4;

vec4 Tinted(vec3 light, vec4 tint) { return vec4(mix(light, Luminance(light) * tint.rgb, tint.a), 0); }

vec4 Upsampled() { return Tinted(Source().rgb, bloomTint); }

vec4 FinishedStreak() { return Tinted(Source().rgb, streakTint) * glowStrength.x; }

// The source is the last level.
vec4 CombinedLevels() {
    vec4 sum = texture(bloomLevel0, uv) * fineWeights.x + texture(bloomLevel1, uv) * fineWeights.y +
               texture(bloomLevel2, uv) * fineWeights.z + texture(bloomLevel3, uv) * fineWeights.w +
               texture(bloomLevel4, uv) * coarseWeights.x + Source() * coarseWeights.y;
    return Tinted(sum.rgb, bloomTint);
}
