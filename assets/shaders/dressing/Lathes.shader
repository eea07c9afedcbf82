// Round stalks whose vertices all lie at the root. UV0: the texture's, the radius, the height. UV1: the way outwards, and the root of
// the share of the length. UV2: the axis. The colour's alpha is the phase.
@include Dressing.glsl
@vertex
void main() {
    float along = meshUV0.y;
    float phase = 6.2832 * meshColor.a;
    vec3 curl = 0.45 * vec3(sin(phase + 2.5 * along), 0.5 * sin(7.0 * phase), cos(3.0 * phase - 2.0 * along));
    vec3 axis = normalize(meshUV2.xyz + (curl + 1.4 * Sway(meshPosition, phase - 2.0 * along)) * along);
    vec3 normal = meshUV1.xyz + axis * (0.25 + 3.0 * smoothstep(0.86, 1.0, along));
    PlacePiece(meshPosition + axis * meshUV0.w + meshUV1.xyz * meshUV0.z, normal, meshUV1.w);
}

@pass 0 Forward
@fragment
void main() { result = ShadePiece(); }
