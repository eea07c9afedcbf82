// The rays that a diver sees near the surface. The source is a picture of the surface alone, on black.
@property float raySamples 10
@property float rayLength 0.1
@property float rayStrength 1
@property float rayDecay 0.9
@property vec4 rayOrigin 0.5 1 0 0
@property sampler2D frameTexture
@include Image.glsl

// Draws the bright places out, away from the origin.
@pass 0 Rays
@fragment
void main() {
    int count = clamp(int(raySamples), 1, 64);
    // The sun stands well above the picture's edge.
    vec2 stride = (rayOrigin.xy + vec2(0, 0.6) - uv) * rayLength / float(count);
    vec2 place = uv + stride * fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
    vec3 sum = vec3(0);
    float weight = 1.0;
    for (int i = 0; i < count; ++i) {
        vec3 color = texture(mainTexture, place + stride * float(i)).rgb;
        sum += weight * color * smoothstep(0.35, 0.95, Luminance(color));
        weight *= rayDecay;
    }
    result = vec4(sum / float(count), 1);
}

// Lightens the picture by the rays, without burning it out.
@pass 1 Combine
@fragment
void main() {
    vec3 rays = (Source(vec2(-1, -1)) + Source(vec2(1, -1)) + Source(vec2(-1, 1)) + Source(vec2(1, 1))).rgb / 4.0;
    result = texture(frameTexture, uv);
    result.rgb += min(rayStrength * rays, 1.0) * max(1.0 - result.rgb, 0.0);
}
