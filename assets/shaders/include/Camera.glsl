// The camera that is rendering. Its own space looks along -z.
uniform mat4 view;
uniform mat4 projection;
uniform mat4 viewProjection;
uniform mat4 inverseProjection;
uniform vec4 eye;            // in the world; mirrored in a mirror's picture
uniform vec4 viewportRect;   // x, y, width and height of the area that is drawn into, in pixels
uniform float sceneTime;     // game time in seconds

bool IsOrthographic() { return projection[3][3] == 1.0; }

// The unit vector from a point in the world towards the viewer.
vec3 ToViewer(vec3 point) { return normalize(IsOrthographic() ? vec3(view[0][2], view[1][2], view[2][2]) : eye.xyz - point); }

// How far a point in the world lies in front of the camera.
float EyeDepthOf(vec3 point) { return -(view * vec4(point, 1)).z; }

#ifdef FRAGMENT
// Where the fragment lies in the camera's picture, from 0 to 1: the coordinates for the copies of the scene.
vec2 ScreenUV() { return (gl_FragCoord.xy - viewportRect.xy) / viewportRect.zw; }
#endif
