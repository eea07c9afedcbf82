// A mask, shown once and filled with a pattern in two colours.
@property sampler2D mainTexture
@property float commonStrength 1
@property int sourceBlend 1
@property int destinationBlend 10
@include baking/Marking.glsl

@pass 0 Bake
@keywords OUTLINE BLUR RAGGED
@blend sourceBlend destinationBlend
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() { result = Marking(PatternedColor()) * vertexColor.a * commonStrength; }
