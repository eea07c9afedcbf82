// The outside and the edges of a pane that has a background: a dull film under glass.
@property vec4 glassColour 0.42 0.42 0.42 1
@include Mesh.glsl
@include glass/Pane.glsl

@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 normal = SurfaceNormal();
    vec3 toViewer = ToViewer(worldPosition);
    vec3 film = glassColour.rgb * vec3(0.42, 0.72, 0.68) * (0.6 + 0.6 * max(normal.y, 0.0));
    result = vec4(mix(film, RoomIn(normal, toViewer), PaneReflectance(normal, toViewer)), 1);
}
