// Large pixels.
@include Image.glsl
uniform vec4 params;   // how many there are across, and how many times more that is than upwards

@pass 0 Pixels
@fragment
void main() {
    vec2 cells = vec2(params.x, params.x / max(params.y, 1e-4));
    vec2 middle = (floor(uv * cells) + 0.5) / cells;
    result = vec4(0);
    for (int i = 0; i < 4; ++i) result += texture(mainTexture, middle + (vec2(i & 1, i >> 1) - 0.5) * 0.5 / cells) / 4.0;
}
