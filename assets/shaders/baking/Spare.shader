// A mesh's texture in the colours of its vertices. No material of a bake uses it.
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
    vec4 color = texture(mainTexture, layerUV.xy) * vertexColor;
    result = Premultiplied(color.rgb, color.a * commonStrength);
}
