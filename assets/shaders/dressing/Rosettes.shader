// Discs whose vertices all lie at the middle. UV1: a spoke's direction, and its length. UV2: the direction that it waves to.
@property vec4 baseColour 1 1 1 1
@include Dressing.glsl
@vertex
void main() {
    float wave = 0.5 + sqrt(swayReach) * 0.7 * sin(worldTime.y * swaySpeed + dot(meshPosition + meshUV1.xyz, vec3(1.3, 0.7, 1.1)));
    vec3 spoke = mix(meshUV1.xyz, meshUV2.xyz, wave);
    vec3 normal = normalize(meshNormal);
    // Neighbours never overlap, so each may spread a little beyond the room that it has claimed.
    PlacePiece(meshPosition + 1.35 * spoke * meshUV1.w, normal - spoke * dot(spoke, normal), 1.0);
    vertexColor *= baseColour;
}

@pass 0 Forward
@fragment
void main() { result = ShadePiece(); }
