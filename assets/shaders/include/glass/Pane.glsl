// The outside of a pane of glass.
@include Surroundings.glsl
uniform sampler2D glassTexture;

// The room that a pane reflects towards the viewer.
vec3 RoomIn(vec3 normal, vec3 toViewer) { return Surroundings(glassTexture, worldPosition, reflect(-toViewer, normal), 0.0); }

// The share of the light that a pane reflects.
float PaneReflectance(vec3 normal, vec3 toViewer) { return 0.06 + 0.7 * pow(1.0 - min(abs(dot(normal, toViewer)), 1.0), 4.0); }
