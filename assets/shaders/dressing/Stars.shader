// Stalks with a crown, stored half open. UV0: the texture's, the full radius, the height. UV1: the axis. UV2: the way outwards, and
// 0 on the stalk, 1 at the mouth, 2 at the tips. UV3: the root.
@include Dressing.glsl
@vertex
void main() {
    vec3 root = meshUV3.xyz;
    float phase = dot(root, vec3(7.1, 3.3, 5.7));
    float crown = meshUV2.w / 2.0;
    // Now and then a crown closes a little.
    float opening = 1.0 - crown * smoothstep(0.6, 1.0, sin(0.5 * worldTime.y * swaySpeed + phase));
    vec3 lean = 0.2 * vec3(sin(3.0 * phase), 0, cos(2.0 * phase)) + Sway(root, phase);
    vec3 position = meshPosition + meshUV2.xyz * meshUV0.z / 2.0 * opening + lean * meshUV0.w * (0.5 + 0.5 * crown);
    PlacePiece(position, mix(meshUV2.xyz, meshUV1.xyz + lean, 0.4 + 0.6 * crown), min(0.3 + 1.2 * crown, 1.0));
}

@pass 0 Forward
@cull off
@fragment
void main() { result = ShadePiece(); }
