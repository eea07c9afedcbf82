// Strips whose vertices all lie at the root, and rise along the normal. UV0: the texture's, the height, how freely it bends. UV1: the
// phase. UV2: the way from the root to where the strip shows the vertex, and the share of the height.
@include Dressing.glsl
@vertex
void main() {
    float phase = meshUV1.x;
    // A blade arches over to the side that it leans to.
    vec3 arch = 0.45 * vec3(meshNormal.x, -0.2, meshNormal.z) + 0.16 * vec3(sin(phase), 0, cos(phase));
    vec3 bend = (arch + Sway(meshPosition, phase)) * meshUV0.w;
    vec3 position = meshPosition + meshUV2.xyz + normalize(meshNormal + bend) * meshUV0.z * meshUV2.w;
    // The feet of full-grown blades stand in the shade of the others.
    float footOpenness = mix(0.6, 0.1, smoothstep(0.6, 1.0, meshUV2.w));
    PlacePiece(position, meshNormal + bend, mix(footOpenness, 1.0, smoothstep(0.0, 0.35, meshUV0.w)));
    // No two blades of a tuft have the same green.
    vertexColor.rgb *= mix(vec3(0.72, 0.8, 0.7), vec3(1.2, 1.08, 1.0), fract(phase * 7.3));
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
