// For blits and image effects: passes without a vertex stage, which cover their target.
// A file that also draws meshes includes this and Mesh.glsl within their passes: both declare `uv`.
VARYING vec2 uv;
uniform sampler2D mainTexture;
uniform vec4 mainTextureTexelSize;   // 1 / width, 1 / height, width, height

float Luminance(vec3 color) { return dot(color, vec3(0.299, 0.587, 0.114)); }

#ifdef FRAGMENT
// The source under the fragment.
vec4 Source() { return texture(mainTexture, uv); }

// The source a number of its own pixels to the right and above.
vec4 Source(vec2 offset) { return texture(mainTexture, uv + offset * mainTextureTexelSize.xy); }
#endif
