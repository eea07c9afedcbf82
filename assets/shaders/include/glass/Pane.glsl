// The outside of a pane of glass.
uniform sampler2D glassTexture;

// The room that a pane reflects towards the viewer.
vec3 RoomIn(vec3 normal, vec3 toViewer) {
    vec3 direction = reflect(-toViewer, normal);
    float bearing = atan(abs(direction.x) + 1e-5, direction.z) / 3.14159;
    return textureLod(glassTexture, vec2(bearing + 0.1 * direction.y, 0.5 + 0.5 * direction.y), 0.0).rgb;
}

// The share of the light that a pane reflects.
float PaneReflectance(vec3 normal, vec3 toViewer) { return 0.06 + 0.7 * pow(1.0 - min(abs(dot(normal, toViewer)), 1.0), 4.0); }
