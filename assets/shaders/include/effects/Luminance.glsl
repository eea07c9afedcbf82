// The picture's luminance, and the eye's adaptation to it.
uniform vec4 exposure;   // the least and the most gain; how fast the eye follows a darker picture, and a brighter one
uniform sampler2D luminanceHistory;

// The middle of the history's four pixels is their mean.
float AdaptedLuminance() { return texture(luminanceHistory, vec2(0.5)).r; }

vec4 FirstLuminance() {
    float luminance = Luminance(Source().rgb);
    return vec4(isnan(luminance) ? 0.0 : clamp(luminance, 0.0, 16.0));
}

vec4 NextAdaptedLuminance() {
    float before = AdaptedLuminance();
    float now = texture(mainTexture, vec2(0.5)).r;
    return vec4(mix(before, now, 0.25 * (now > before ? exposure.w : exposure.z)));
}
