// What every layer of a bake has: a mesh in the unit square, drawn over what is there, whichever way it faces.
// A shader that includes this has `@vertex` with `void main() { PlaceLayer(); }`.
uniform mat4 model;
uniform mat4 viewProjection;

VARYING vec2 place;         // in the texture that is being drawn, from 0 to 1
VARYING vec3 layerUV;       // a mask that is shown once divides it by z
VARYING vec4 vertexColor;
VARYING float reliefStep;   // over which the offset pass measures a slope, in coordinates of the mask's texture

#ifdef VERTEX
layout(location = 0) in vec3 meshPosition;
layout(location = 3) in vec4 meshColor;
layout(location = 6) in vec4 meshUV0;
layout(location = 8) in vec4 meshUV2;
layout(location = 9) in vec4 meshUV3;

void PlaceLayer() {
    place = meshPosition.xy;
    layerUV = meshUV0.xyz;
    vertexColor = meshColor;
    reliefStep = max(length(meshUV2.xy), length(meshUV3.xy));
    gl_Position = viewProjection * model * vec4(meshPosition, 1);
}
#endif

// The blend modes expect colours that are multiplied by their alpha.
vec4 Premultiplied(vec3 color, float alpha) { return vec4(color, 1) * clamp(alpha, 0.0, 1.0); }
