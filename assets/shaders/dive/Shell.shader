// The side walls of a dive site: a faint net of light that appears around a diver who comes close.
@queue 3000
@include Mesh.glsl
@include World.glsl

@pass 0 Forward
@cull off
@blend SrcAlpha OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec2 cell = vec2(uv.x * waterSize.x, uv.y * waterSize.y) / 8.0;
    vec2 toLine = abs(fract(cell) - 0.5) / max(fwidth(cell), 1e-4);
    float line = 1.0 - min(min(toLine.x, toLine.y) / 1.2, 1.0);
    float nearness = 1.0 - smoothstep(12.0, 50.0, distance(eye.xyz, worldPosition));
    result = vec4(upperWaterColour.rgb + 0.5, nearness * (0.06 + 0.4 * line));
}
