// Light that is spread into its colours, as by a prism.
@include Image.glsl
uniform vec4 params;   // the number of samples, the end of those that show red, the start of those that show blue, and how far they reach

#ifdef FRAGMENT
vec4 Spread(vec2 direction) {
    int count = max(int(params.x), 3);
    int redEnd = max(int(params.y), 1);
    int blueStart = min(int(params.z), count - 1);
    vec3 sum = vec3(0);
    for (int i = 0; i < count; ++i) {
        float place = float(i) / float(count - 1) - 0.5;
        vec3 seen = vec3(i < redEnd, i >= redEnd && i < blueStart, i >= blueStart);
        sum += seen * texture(mainTexture, uv + direction * place * params.w * 0.02).rgb;
    }
    return vec4(sum / vec3(redEnd, max(blueStart - redEnd, 1), count - blueStart), Source().a);
}
#endif

@pass 0 Sideways
@fragment
void main() { result = Spread(vec2(1, 0)); }

@pass 1 GrowingOutwards
@fragment
void main() { result = Spread(2.0 * (uv - 0.5)); }
