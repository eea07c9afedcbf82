// A box as glass with bright edges, which are faint on its far side. Each side of the cube reaches a little beyond its texture, so that
// no edge is cut in half.
@queue 3000
@property vec4 tint 1 1 1 1
@include Mesh.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@cull off
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec2 inside = min(uv, 1.0 - uv);
    vec2 pixels = inside / fwidth(uv);
    if (min(pixels.x, pixels.y) < -1.6) discard;
    float edge = 1.0 - smoothstep(0.6, 1.6, min(abs(pixels.x), abs(pixels.y)));
    float glass = min(inside.x, inside.y) > 0.0 ? 0.06 : 0.0;
    float cover = mix(glass, gl_FrontFacing ? 0.9 : 0.3, edge);
    result = vec4(mix(tint.rgb, vec3(0.85, 0.95, 1), 0.35) * cover, cover);
}
