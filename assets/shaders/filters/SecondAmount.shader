// More colour where there is little. Below 0 it takes colour away.
@include Image.glsl
uniform float strength;

@pass 0 Vibrance
@fragment
void main() {
    result = Source();
    float range = max(result.r, max(result.g, result.b)) - min(result.r, min(result.g, result.b));
    result.rgb = mix(vec3(Luminance(result.rgb)), result.rgb, max(1.0 + strength * (1.0 - range), 0.0));
}
