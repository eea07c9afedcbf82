// Towards a colour, at the pixel's own brightness.
@include Image.glsl
uniform vec4 colour;
uniform float strength;

@pass 0 Tint
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, colour.rgb * Luminance(result.rgb) / max(Luminance(colour.rgb), 0.01), strength);
}
