// Copies of small meshes. UV0: the texture's, the phase, the height in the small mesh. UV1: the root.
@tag Shape Cutout
@include Dressing.glsl
@vertex
void main() {
    vec3 root = meshUV1.xyz;
    float open = mix(1.0, 1.4 * smoothstep(0.0, 0.9, meshUV0.w) - 0.4, translucency);
    PlacePiece(meshPosition + Sway(root, meshUV0.z) * meshUV0.w * distance(meshPosition, root), meshNormal, open);
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
