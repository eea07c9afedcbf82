// Marks the things that the depth of field leaves sharp, with their depth. It replaces every material.
@include Mesh.glsl
@include effects/PackedDepth.glsl
@cull off

@pass 0 Sharp
@vertex
void main() { PlaceVertex(); }
@fragment
void main() { result = vec4(PackDepth(gl_FragCoord.z), 1); }
