// For the material of a projector, which is drawn over the meshes that reach into its box.
uniform mat4 worldToProjector;

// Where a point in the world lies in the box, from 0 to 1 on every axis; z grows away from the projector.
vec3 ProjectorPoint(vec3 point) { return (worldToProjector * vec4(point, 1)).xyz * 0.5 + 0.5; }

// A mesh is drawn whole, so the shader leaves out what lies outside.
bool IsInProjector(vec3 projectorPoint) { return projectorPoint == clamp(projectorPoint, 0.0, 1.0); }
