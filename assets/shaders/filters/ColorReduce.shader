// Fewer bits a channel.
@include Image.glsl
uniform float droppedBits;
uniform vec4 rounding;   // added before a channel is rounded down to the next value that is left
uniform float strength;

@pass 0 Reduce
@fragment
void main() {
    result = Source();
    float values = exp2(8.0 - droppedBits) - 1.0;
    result.rgb = mix(result.rgb, clamp(floor(result.rgb * values + rounding.rgb) / max(values, 1e-3), 0.0, 1.0), strength);
}
