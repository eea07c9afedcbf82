// A base layer: a pattern in two colours all over the mesh.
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
void main() { result = PatternedColor() * commonStrength; }
