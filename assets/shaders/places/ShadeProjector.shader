// The shade on what a tank or its base stands on: soft all around, and dark in the gap along the edge.
@property vec4 tint 0 0 0 0.25
@property vec4 projectorEdges 0.1 0.1 0.1 0   // the shares of the box over which it fades
@property int sourceBlend 0
@property int destinationBlend 10
@include Mesh.glsl
@include Projector.glsl

@pass 0 Forward
@blend sourceBlend destinationBlend
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 place = ProjectorPoint(worldPosition);
    if (!IsInProjector(place) || normalize(worldNormal).y < 0.5) discard;
    // 0 at the glass, and 1 where the shade ends.
    float away = length(max(1.0 - min(place.xy, 1.0 - place.xy) / projectorEdges.xy, 0.0));
    float soft = 1.0 - smoothstep(0.0, 1.0, away);
    float shade = tint.a * max(soft, 3.0 * exp(-6.0 * away)) * smoothstep(0.0, projectorEdges.z, place.z);
    result = vec4(tint.rgb, shade);
}
