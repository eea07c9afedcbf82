// Film that kept its silver: more contrast, less colour.
@include Image.glsl
uniform float strength;
uniform vec4 tone;

// The colour under a layer of silver, which darkens below middle grey and brightens above it.
vec3 Bleached(vec3 color, vec3 silver) {
    return mix(2.0 * color * silver, 1.0 - 2.0 * (1.0 - color) * (1.0 - silver), smoothstep(0.45, 0.55, silver));
}

@pass 0 Plain
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, Bleached(result.rgb, vec3(Luminance(result.rgb))), strength);
}

@pass 1 Toned
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, Bleached(result.rgb, Luminance(result.rgb) * tone.rgb), strength);
}
