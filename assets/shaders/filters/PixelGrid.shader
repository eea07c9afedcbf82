// A wall of small round lights.
@include Image.glsl
uniform vec4 params;   // how many there are across, and how many times more that is than upwards; their size and their brightness

@pass 0 Lights
@fragment
void main() {
    vec2 cells = vec2(params.x, params.x / max(params.y, 1e-4));
    float soft = max(cells.x * mainTextureTexelSize.x, 0.15);
    float inside = 1.0 - smoothstep(params.z * 0.5 - soft, params.z * 0.5 + 0.5 * soft, length(fract(uv * cells) - 0.5));
    result = SourceCell(cells);
    result.rgb *= params.w * mix(0.15, 1.0, inside);
}
