// Strips whose vertices all lie at the root, and rise along the normal. UV0: the texture's, the height, how freely it bends. UV1: the phase.
@include Dressing.glsl
@vertex
void main() {
    float phase = meshUV1.x;
    // A blade arches over to the side that it leans to.
    vec3 arch = 0.45 * vec3(meshNormal.x, -0.2, meshNormal.z) + 0.16 * vec3(sin(phase), 0, cos(phase));
    vec3 bend = (arch + Sway(meshPosition, phase)) * meshUV0.w;
    PlacePiece(meshPosition + normalize(meshNormal + bend) * meshUV0.z, meshNormal + bend, 0.45 + 0.55 * smoothstep(0.0, 0.3, meshUV0.w));
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
