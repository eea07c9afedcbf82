// Contour lines between steps of brightness, over the image or as a coloured map.
@include Image.glsl
uniform vec4 params;   // the number of steps, and the strength

#ifdef FRAGMENT
// The brightness in steps, without the grain that would fray the lines. Sets how much it changes from one pixel to the next.
float Height(out float slope) {
    const int Samples = 48;
    const float GoldenAngle = 2.39996;
    float reach = 0.02 * mainTextureTexelSize.w;
    float sum = 0.0;
    vec2 slopes = vec2(0);
    for (int i = 0; i < Samples; ++i) {
        float angle = float(i) * GoldenAngle;
        vec2 offset = reach * sqrt((float(i) + 0.5) / float(Samples)) * vec2(cos(angle), sin(angle));
        offset = floor(offset) + 0.5;   // between pixels, so that each sample is the mean of four
        float brightness = Luminance(Source(offset).rgb);
        sum += brightness;
        slopes += brightness * offset;
    }
    slope = params.x * length(slopes) * 4.0 / (float(Samples) * reach * reach);
    return params.x * sum / float(Samples);
}

float Contour(float height, float slope) {
    float toLine = abs(fract(height + 0.5) - 0.5) / max(slope, 0.01);
    return 1.0 - smoothstep(0.3, 1.2, toLine);
}
#endif

@pass 0 Lines
@fragment
void main() {
    float slope;
    float height = Height(slope);
    result = Source();
    result.rgb = mix(result.rgb, vec3(1.0, 0.97, 0.85), 0.8 * params.y * Contour(height, slope));
}

@pass 1 Map
@fragment
void main() {
    float slope;
    float height = Height(slope);
    float level = sqrt(clamp(floor(height) / max(params.x - 1.0, 1.0), 0.0, 1.0));
    vec3 map = mix(vec3(0.16, 0.42, 0.6), vec3(0.97, 0.94, 0.78), level);
    map = mix(map, vec3(0.12, 0.22, 0.3), 0.8 * Contour(height, slope));
    result = vec4(mix(Source().rgb, map, params.y), Source().a);
}
