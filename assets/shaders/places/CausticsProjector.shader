// The patch of restless light that a tank throws on the room.
@property vec4 tint 1 1 1 1   // alpha is the light's intensity
@property vec4 projectorEdges 0.3 0.3 0.5 0   // the shares of half the box over which it fades
@property int sourceBlend 1
@property int destinationBlend 1
@include Mesh.glsl
@include Projector.glsl
@include Ripples.glsl

@pass 0 Forward
@blend sourceBlend destinationBlend
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 place = ProjectorPoint(worldPosition);
    vec3 net = texture(causticsTexture, place.xy + 0.15 * RippleSlope(place.xy)).rgb;
    vec3 inside = smoothstep(vec3(0), projectorEdges.xyz, 2.0 * min(place, 1.0 - place));
    result = vec4(0.25 * tint.rgb * min(tint.a, 2.0) * (0.3 + net) * inside.x * inside.y * inside.z, 0);
}
