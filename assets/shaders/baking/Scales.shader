// Draws the scales of a design over each other: heights in red, faces in green and rims in blue. Each scale's grey dims its face.
@property sampler2D mainTexture
@property float commonStrength 1
@include baking/Flat.glsl

@pass 0 Bake
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() {
    vec4 shape = texture(mainTexture, layerUV.xy);
    result = Premultiplied(shape.rgb * vec3(1, vertexColor.g, 1), shape.a * commonStrength);
}
