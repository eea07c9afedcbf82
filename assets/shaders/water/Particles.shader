// The squares of a particle system: texture, tint and the particle's colour, unlit, in the fog.
@queue 3000
@property sampler2D mainTexture
@property vec4 tint 1 1 1 1
@include Mesh.glsl
@include Lit.glsl

@pass 0 Forward
@blend SrcAlpha OneMinusSrcAlpha
@cull off   // a mirror inverts the culling, but the squares face its camera too
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 color = texture(mainTexture, uv) * tint * vertexColor;
    result = vec4(ApplyFog(color.rgb, worldPosition), color.a);
}
