// Large pixels.
@include Image.glsl
uniform vec4 params;   // how many there are across, and how many times more that is than upwards

@pass 0 Pixels
@fragment
void main() {
    vec2 cells = vec2(params.x, params.x / max(params.y, 1e-4));
    result = SourceCell(cells);
}
