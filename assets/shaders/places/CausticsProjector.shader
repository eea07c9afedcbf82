// The patch of restless light that a tank throws on the room.
@property vec4 tint 1 1 1 1
@include Mesh.glsl
@include Projector.glsl
@include Ripples.glsl

@pass 0 Forward
@blend One One
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 place = ProjectorPoint(worldPosition);
    vec3 net = texture(causticsTexture, place.xy + 0.15 * RippleSlope(place.xy)).rgb;
    float fade = smoothstep(0.5, 0.15, distance(place.xy, vec2(0.5))) * (1.0 - place.z);
    result = vec4(IsInProjector(place) ? 0.2 * tint.rgb * (0.3 + net) * fade : vec3(0), 0);
}
