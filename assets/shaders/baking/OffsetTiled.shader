// The relief of a repeated mask. The vertices' alpha is its strength.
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
    mat2 steps = Steps(layerUV.xy) / maskScale.x;
    result = Relief(RISE(TiledAt, layerUV.xy, steps), blendSign * vertexColor.a * commonStrength);
}
