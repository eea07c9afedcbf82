// The outside of a pane: nothing but the room's reflection. It fades out before the pane turns to the camera and is hidden.
@queue 3005
@property float glassFacingLimit 0.5
@include Mesh.glsl
@include glass/Pane.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec3 normal = SurfaceNormal();
    vec3 toViewer = ToViewer(worldPosition);
    float shown = smoothstep(glassFacingLimit, 0.5 * glassFacingLimit, (mat3(view) * normal).z);
    result = vec4(RoomIn(normal, toViewer) * vec3(0.85, 1.0, 0.97), 1) * PaneReflectance(normal, toViewer) * shown;
}
