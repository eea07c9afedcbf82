// A gain and a gamma for each channel.
@include Image.glsl
uniform vec4 red;
uniform vec4 green;
uniform vec4 blue;

@pass 0 Adjust
@fragment
void main() {
    result = Source();
    vec3 gain = vec3(red.x, green.x, blue.x);
    vec3 gamma = vec3(red.y, green.y, blue.y);
    result.rgb = gain * pow(max(result.rgb, 0.0), 1.0 / max(gamma, 0.01));
}
