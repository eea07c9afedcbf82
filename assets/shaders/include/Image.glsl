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

// The mean of the source's cell under the fragment, of so many across and upwards.
vec4 SourceCell(vec2 cells) {
    vec2 corner = floor(uv * cells);
    vec4 sum = vec4(0);
    for (int i = 0; i < 16; ++i) sum += texture(mainTexture, (corner + (vec2(i & 3, i >> 2) + 0.5) / 4.0) / cells);
    return sum / 16.0;
}
#endif
