// Gives the depth of field the depth of see-through things, which write none. It replaces the shaders with `@tag Focus SeeThrough`.
@property sampler2D mainTexture
@include Mesh.glsl
@include effects/PackedDepth.glsl
@cull off

@pass 0 SeeThrough
@vertex
void main() { PlaceVertex(); }
@fragment
uniform float focusMaskCutoff;
void main() {
    if (texture(mainTexture, uv).a < focusMaskCutoff) discard;
    result = vec4(PackDepth(gl_FragCoord.z), 1);
}
