// Shrinks the screen to an eighth and blurs it, for the glass of the interface.
@include Image.glsl

#ifdef FRAGMENT
vec4 Blurred(vec2 direction) {
    // Each sample lies between two pixels and so takes in both.
    const float Weights[] = {0.1964, 0.2969, 0.0945, 0.0104};
    const float Offsets[] = {0.0, 1.4117, 3.2941, 5.1765};
    vec3 sum = Source().rgb * Weights[0];
    for (int i = 1; i < 4; ++i) sum += (Source(direction * Offsets[i]).rgb + Source(-direction * Offsets[i]).rgb) * Weights[i];
    return vec4(sum, 1);
}
#endif

@pass 0 Shrink
@fragment
void main() {
    vec3 sum = vec3(0);
    for (int i = 0; i < 16; ++i) sum += Source(vec2(i % 4, i / 4) * 2.0 - 3.0).rgb;
    result = vec4(sum / 16.0, 1);
}

@pass 1 Horizontal
@fragment
void main() { result = Blurred(vec2(1, 0)); }

@pass 2 Vertical
@fragment
void main() { result = Blurred(vec2(0, 1)); }
