// Turns all hues around the circle, further in some bands of brightness than in others.
@include Image.glsl
@include ColorSpaces.glsl
uniform vec4 params;   // how much the bands differ, their number, the saturation gained halfway, the part of the circle

@pass 0 Shift
@fragment
void main() {
    const float Pi = 3.14159265;
    result = Source();
    vec3 hsv = ToHsv(result.rgb);
    float away = sin(Pi * params.w);   // 0 at a whole turn, which changes nothing
    hsv.x += params.w + 0.1 * away * params.x * sin(2.0 * Pi * params.y * hsv.z);
    hsv.y = min(hsv.y * (1.0 + away * params.z), 1.0);
    result.rgb = FromHsv(hsv);
}
