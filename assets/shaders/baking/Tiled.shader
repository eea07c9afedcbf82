// A mask, repeated in the colours of the vertices.
@property sampler2D mainTexture
@property float commonStrength 1
@property int sourceBlend 1
@property int destinationBlend 10
@include baking/Masks.glsl

@pass 0 Bake
@blend sourceBlend destinationBlend
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() { result = Premultiplied(vertexColor.rgb, TiledAt(layerUV.xy) * vertexColor.a * commonStrength); }
