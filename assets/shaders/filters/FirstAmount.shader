// The negative.
@include Image.glsl
uniform float strength;

@pass 0 Negative
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, 1.0 - result.rgb, strength);
}
