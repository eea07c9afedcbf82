// Joins the atlas of colours with that of the fins' opacity. What has no slot in the second is opaque.
@property sampler2D mainTexture
@property sampler2D opacityTexture
@include baking/Flat.glsl

@pass 0 Bake
@cull off
@depth nowrite always
@vertex
void main() { PlaceLayer(); }
@fragment
void main() {
    vec4 overlay = texture(opacityTexture, layerUV.xy);
    result = vec4(texture(mainTexture, layerUV.xy).rgb, overlay.r + 1.0 - overlay.a);
}
