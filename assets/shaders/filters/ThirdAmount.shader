// An old brown photograph.
@include Image.glsl
@include ColorSpaces.glsl
uniform float strength;

vec4 Browned(vec4 color) {
    float grey = smoothstep(0.0, 0.85, Luminance(color.rgb));
    vec3 brown = mix(vec3(0.16, 0.09, 0.04), vec3(1.0, 0.93, 0.78), grey);
    return vec4(mix(color.rgb, brown, strength), color.a);
}

@pass 0 Gamma
@fragment
void main() { result = Browned(Source()); }

@pass 1 Linear
@fragment
void main() { result = ToLinear(Browned(ToGamma(Source()))); }
