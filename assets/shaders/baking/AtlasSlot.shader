// Places a part's texture in the atlas. Alpha tells the slots from the empty space between them.
@property sampler2D mainTexture
@include baking/Flat.glsl

@pass 0 Bake
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() { result = vec4(texture(mainTexture, layerUV.xy).rgb, 1); }
