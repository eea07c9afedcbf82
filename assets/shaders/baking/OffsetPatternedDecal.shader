// The relief of a pattern, within a mask that is shown once.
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
    result = Relief(RISE(PatternAt, tiles, steps), blendSign * DecalAt(DecalUV()) * vertexColor.a * commonStrength);
}
