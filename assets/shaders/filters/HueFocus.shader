// Brings out the colours around one hue and turns the others grey.
@include Image.glsl
@include ColorSpaces.glsl
uniform vec4 range;    // the lowest and the highest hue that stay, as shares of the circle
uniform vec4 params;   // the hue in the middle, the saturation there, the strength

@pass 0 Focus
@fragment
void main() {
    const float Edge = 0.3;   // the outer part of the range, where colours fade
    result = Source();
    vec3 hsv = ToHsv(result.rgb);
    float distance = abs(fract(hsv.x - params.x + 0.5) - 0.5) / max((range.y - range.x) * 0.5, 1e-4);
    vec3 vivid = FromHsv(vec3(hsv.x, min(hsv.y * params.y, 1.0), hsv.z));
    vec3 focused = mix(vivid, vec3(Luminance(result.rgb)), smoothstep(1.0 - Edge, 1.0, distance));
    result.rgb = mix(result.rgb, focused, params.z);
}
