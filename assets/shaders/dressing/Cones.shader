// Funnels whose vertices all lie at the tip. UV0: the texture's, the phase. UV1: the way to the rim and its length; zero at the tip.
@include Dressing.glsl
@vertex
void main() {
    // The lifts keep the rim and the middle clear of a rough surface.
    vec3 toRim = (meshUV1.xyz + 0.25 * meshNormal + Sway(meshPosition, meshUV0.z)) * meshUV1.w;
    PlacePiece(meshPosition + 0.12 * meshNormal + toRim, meshNormal - 0.3 * meshUV1.xyz, meshUV1.w > 0.0 ? 1.0 : 0.8);
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
