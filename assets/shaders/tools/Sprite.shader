// A flat picture over what is there. The target ends up with colours that are multiplied by their alpha.
@property sampler2D mainTexture
@include Mesh.glsl

@pass 0 Draw
@blend One OneMinusSrcAlpha
@cull off
@depth nowrite always
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 color = texture(mainTexture, uv);
    result = vec4(color.rgb * color.a, color.a);
}
