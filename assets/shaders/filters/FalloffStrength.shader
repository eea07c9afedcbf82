// Out of focus, everywhere or around a clear centre.
@include Image.glsl
uniform float strength;      // the radius of the blur, in percent of the image's height
uniform float clearRadius;
uniform float softness;

#ifdef FRAGMENT
vec4 Blurred(float amount) {
    const int Samples = 24;
    const float GoldenAngle = 2.39996;
    vec2 reach = amount * strength * 0.01 * vec2(mainTextureTexelSize.w / mainTextureTexelSize.z, 1);
    vec4 sum = vec4(0);
    for (int i = 0; i < Samples; ++i) {
        float angle = float(i) * GoldenAngle;
        sum += texture(mainTexture, uv + reach * sqrt((float(i) + 0.5) / float(Samples)) * vec2(cos(angle), sin(angle)));
    }
    return sum / float(Samples);
}
#endif

@pass 0 Everywhere
@fragment
void main() { result = Blurred(1.0); }

@pass 1 AroundCentre
@fragment
void main() { result = Blurred(smoothstep(clearRadius, clearRadius + softness + 1e-4, 2.0 * distance(uv, vec2(0.5)))); }
