// The passes that make and blur the focus buffer.
@include effects/FocusRadius.glsl
uniform float blurSpread;

vec4 FocusBuffer() { return vec4(clamp(Source().rgb, 0.0, focusLimits.x), abs(BlurRadiusAt(uv))); }

// These two let the foreground's blur reach over its silhouette. Between them, alpha holds only the foreground's radius.
vec4 SpreadAcross() {
    float radius = 0.0;
    for (int i = -1; i <= 1; ++i) radius += max(-BlurRadiusAt(uv + vec2(i * blurSpread * 0.5 * mainTextureTexelSize.x, 0)), 0.0);
    return vec4(Source().rgb, radius / 3.0);
}

vec4 SpreadUp() {
    vec4 centre = Source();
    float radius = (centre.a + Source(vec2(0, blurSpread * 0.5)).a + Source(vec2(0, -blurSpread * 0.5)).a) / 3.0;
    return vec4(centre.rgb, max(radius, abs(BlurRadiusAt(uv))));
}

// Blurs along the pass's direction. A sample counts only if its own blur reaches here, so that what is sharp gets no halo.
// `brightest` receives the brightest of those that count.
vec4 BlurredAlong(out vec3 brightest) {
    vec4 centre = Source();
    brightest = centre.rgb;
    float radius = centre.a * MaxBlurRadius;
    if (radius < 0.5) return centre;

    vec4 sum = vec4(centre.rgb, 1);
    for (float i = 1.0; i <= focusBlur.y; ++i) {
        float reach = 0.7 * radius * i / focusBlur.y;   // the three passes together reach the radius
        for (float side = -1.0; side <= 1.0; side += 2.0) {
            vec4 other = textureLod(mainTexture, uv + focusPlane.zw * reach * side * mainTextureTexelSize.xy, 0.0);
            float weight = clamp(other.a * MaxBlurRadius / reach, 0.0, 1.0);
            sum += vec4(other.rgb, 1) * weight;
            brightest = max(brightest, other.rgb * weight);
        }
    }
    return vec4(sum.rgb / sum.a, centre.a);
}

vec4 FocusBlurred() {
    vec3 brightest;
    return BlurredAlong(brightest);
}

vec4 FocusBokeh() {
    vec3 brightest;
    vec4 blurred = BlurredAlong(brightest);
    return vec4(mix(blurred.rgb, brightest, clamp((Brightest(brightest) - focusBlur.z) * focusBlur.w, 0.0, 1.0)), blurred.a);
}

vec4 Highlights() {
    vec4 light = FocusBuffer();
    return vec4(max(light.rgb - focusBlur.z, 0.0) * focusBlur.w * min(light.a * MaxBlurRadius * 0.25, 1.0), light.a);
}

vec4 GrownHighlights() {
    vec3 brightest;
    float radius = BlurredAlong(brightest).a;
    return vec4(brightest, radius);
}
