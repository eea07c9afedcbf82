// A box as glass with bright edges. The mesh is a cube whose sides each have the whole texture.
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
    vec2 fromEdge = min(uv, 1.0 - uv) / fwidth(uv);   // in pixels
    float edge = 1.0 - smoothstep(1.2, 2.4, min(fromEdge.x, fromEdge.y));
    float cover = mix(0.07, 0.95, edge);
    result = vec4(tint.rgb * cover, cover);
}
