// A layer in the colours of its vertices.
@property float commonStrength 1
@include baking/Flat.glsl

@pass 0 Bake
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() { result = Premultiplied(vertexColor.rgb, vertexColor.a * commonStrength); }
