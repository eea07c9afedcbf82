// The net of light that a tank's ripples throw on the room, within the pool of light that `places/Room` gives it.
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
const float NetWidth = 40.0;   // of one repeat of the caustics

void main() {
    vec3 place = ProjectorPoint(worldPosition);
    if (!IsInProjector(place) || normalize(worldNormal).y < 0.5) discard;   // it falls from above
    vec3 net = textureLod(causticsTexture, worldPosition.xz / NetWidth + 0.15 * RippleSlope(place.xy), 2.0).rgb;
    vec3 inside = smoothstep(vec3(0), projectorEdges.xyz, 2.0 * min(place, 1.0 - place));
    result = vec4(0.3 * tint.rgb * min(tint.a, 2.0) * net * inside.x * inside.y * inside.z, 0);
}
