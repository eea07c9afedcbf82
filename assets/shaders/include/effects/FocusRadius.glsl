// How much each point is out of focus. The focus buffer holds the radius of the blur in its alpha, as a share of this many pixels.
const float MaxBlurRadius = 24.0;

@keywords MASKED_FOCUS
@include effects/PackedDepth.glsl
uniform vec4 focusPlane;    // distance, the diameter of the blur at infinity, and the direction of this pass
uniform vec4 focusLimits;   // the most brightness that counts, and the depth beyond which all is sharp
uniform vec4 focusBlur;     // the sharp gap in front, samples to each side, the highlights' threshold and their gain
uniform sampler2D focusDepthMask;
uniform sampler2D focusSharpMask;

// Negative in front of the focus.
float BlurRadiusAt(vec2 place) {
    float stored = textureLod(sceneDepth, place, 0.0).r;
#ifdef MASKED_FOCUS
    vec4 seeThrough = textureLod(focusDepthMask, place, 0.0);
    if (seeThrough.a > 0.5) stored = min(stored, UnpackDepth(seeThrough.rgb));
    vec4 sharp = textureLod(focusSharpMask, place, 0.0);
    if (sharp.a > 0.5 && EyeDepth(UnpackDepth(sharp.rgb)) <= EyeDepth(stored) * 1.01) return 0.0;
#endif
    float depth = EyeDepth(stored);
    if (depth > focusLimits.y) return 0.0;
    float behind = depth - focusPlane.x;
    if (behind < 0.0) behind = min(behind + focusBlur.x, 0.0);
    return clamp(0.5 * focusPlane.y * behind / max(depth, 1e-4) / MaxBlurRadius, -1.0, 1.0);
}
