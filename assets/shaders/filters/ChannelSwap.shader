// Each output channel is one channel of the source, marked by a 1.
@include Image.glsl
uniform vec4 red;
uniform vec4 green;
uniform vec4 blue;

@pass 0 Swap
@fragment
void main() {
    vec4 color = Source();
    result = vec4(dot(color, red), dot(color, green), dot(color, blue), color.a);
}
