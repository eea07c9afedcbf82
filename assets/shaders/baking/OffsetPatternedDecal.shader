// The relief of a pattern, within a mask that is shown once. The alpha of the pattern's colour is its strength.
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
    vec2 tiles = PatternTiles();
    mat2 steps = Steps(tiles) / patternScale.x;
    result = Relief(RISE(PatternAt, tiles, steps), blendSign * patternColour.a * DecalAt(DecalUV()) * vertexColor.a * commonStrength);
}
