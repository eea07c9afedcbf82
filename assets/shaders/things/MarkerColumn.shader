// A column of light that marks what the player holds. It is brightest along its outline.
@queue 3000
@property vec4 highlightColour 1 1 1 1
@include Mesh.glsl

@pass 0 Forward
@blend One OneMinusSrcAlpha
@depth nowrite
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    float outline = 1.0 - min(abs(dot(SurfaceNormal(), ToViewer(worldPosition))), 1.0);
    result = vec4(highlightColour.rgb, 1) * highlightColour.a * (0.15 + 0.6 * outline);
}
