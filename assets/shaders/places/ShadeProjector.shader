// The soft shade under a tank and its base.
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
    vec2 inside = smoothstep(vec2(0), projectorEdges.xy, min(place.xy, 1.0 - place.xy));
    float depth = smoothstep(0.0, projectorEdges.z, place.z);
    result = vec4(tint.rgb, IsInProjector(place) ? tint.a * inside.x * inside.y * depth : 0.0);
}
