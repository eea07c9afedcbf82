// Each pixel becomes the weighted sum of itself and the eight around it.
@include Image.glsl
uniform vec4 top;      // the weights from left to right
uniform vec4 middle;
uniform vec4 bottom;
uniform float strength;

#ifdef FRAGMENT
vec3 Row(float y, vec3 weights) {
    return Source(vec2(-1, y)).rgb * weights.x + Source(vec2(0, y)).rgb * weights.y + Source(vec2(1, y)).rgb * weights.z;
}
#endif

@pass 0 Sum
@fragment
void main() {
    result = Source();
    result.rgb = mix(result.rgb, Row(1.0, top.xyz) + Row(0.0, middle.xyz) + Row(-1.0, bottom.xyz), strength);
}
