// What each channel of the source gives to all three.
@include Image.glsl
uniform vec4 red;
uniform vec4 green;
uniform vec4 blue;
uniform vec4 constants;

@pass 0 Mix
@fragment
void main() {
    vec4 color = Source();
    result = vec4(color.r * red.rgb + color.g * green.rgb + color.b * blue.rgb + constants.rgb, color.a);
}
