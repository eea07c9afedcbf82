// Funnels whose vertices all lie at the tip. UV0: the texture's, the phase. UV1: the way to the rim and its length; zero at the tip.
@property float flatness 0
@include Dressing.glsl
@vertex
void main() {
    vec3 outwards = meshUV1.xyz - flatness * dot(meshUV1.xyz, meshNormal) * meshNormal;
    vec3 toRim = (outwards + Sway(meshPosition, meshUV0.z)) * meshUV1.w;
    // The lift keeps the middle clear of a rough surface.
    PlacePiece(meshPosition + 0.12 * meshNormal + toRim, meshNormal - 0.3 * outwards, meshUV1.w > 0.0 ? 1.0 : 0.8);
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
