// How much colour a pixel keeps depends on its brightness.
@include Image.glsl
uniform sampler2D ramp;   // in its alpha
uniform vec4 rampTexelSize;
uniform float strength;

@pass 0 Ramp
@fragment
void main() {
    result = Source();
    float grey = Luminance(result.rgb);
    float edge = 0.5 * rampTexelSize.x;
    float kept = texture(ramp, vec2(mix(edge, 1.0 - edge, clamp(grey, 0.0, 1.0)), 0.5)).a;
    result.rgb = mix(vec3(grey), result.rgb, mix(1.0, kept, strength));
}
