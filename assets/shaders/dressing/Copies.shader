// Copies of small meshes. UV0: the texture's, the phase, the height in the small mesh. UV1: the root.
@tag Shape Cutout
@include Dressing.glsl
@vertex
void main() {
    vec3 root = meshUV1.xyz;
    float open = mix(1.0, smoothstep(0.0, 0.8, meshUV0.w), translucency);
    PlacePiece(meshPosition + Sway(root, meshUV0.z) * meshUV0.w * distance(meshPosition, root), meshNormal, open);
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
