// The relief of a mask that is shown once. The vertices' alpha is its strength.
@property sampler2D mainTexture
@property float commonStrength 1
@property float blendSign 1
@include baking/Relief.glsl

@pass 0 Bake
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() {
    vec2 uv = DecalUV();
    mat2 steps = Steps(uv);
    result = Relief(RISE(DecalAt, uv, steps), blendSign * vertexColor.a * commonStrength);
}
