// Dark pixels get the colours at the lower left of a ramp, bright ones those at its upper right.
@include Image.glsl
uniform sampler2D ramp;
uniform vec4 rampTexelSize;
uniform float strength;

@pass 0 Ramp
@fragment
void main() {
    result = Source();
    vec2 edge = 0.5 * rampTexelSize.xy;
    vec3 found = texture(ramp, mix(edge, 1.0 - edge, clamp(Luminance(result.rgb), 0.0, 1.0))).rgb;
    result.rgb = mix(result.rgb, found, strength);
}
