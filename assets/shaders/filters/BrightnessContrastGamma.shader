@include Image.glsl
uniform vec4 levels;         // brightness and contrast, both 1 when neutral, and 1 / gamma
uniform vec4 coefficients;   // the colour that contrast leaves as it is

@pass 0 Adjust
@fragment
void main() {
    result = Source();
    vec3 color = (result.rgb * levels.x - coefficients.rgb) * levels.y + coefficients.rgb;
    result.rgb = pow(max(color, 0.0), vec3(levels.z));
}
