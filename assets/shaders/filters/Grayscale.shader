@include Image.glsl
uniform vec4 params;   // how much red, green and blue count; the strength

@pass 0 Grey
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, params.rgb)), params.w);
}
