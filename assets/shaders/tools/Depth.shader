// Replaces every material while the depth map from above is rendered. A shader's tag `Shape` names its pass here.
@include Mesh.glsl
@cull off
@vertex
void main() { PlaceVertex(); }

@pass 0 Solid

// For fins and leaves, whose outline is in their texture's alpha.
@pass 1 Cutout
@fragment
uniform sampler2D mainTexture;
void main() {
    if (texture(mainTexture, uv).a < 0.5) discard;
    result = vec4(0);
}
