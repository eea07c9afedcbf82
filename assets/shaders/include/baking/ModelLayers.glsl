// What the two bakes of a generated model share. The mesh is drawn at its texture coordinates, and two layers of repeating textures
// are projected onto its positions along the three axes. A shader that includes this has `@vertex` with `void main() { Unwrap(); }`.
uniform mat4 model;
uniform mat4 viewProjection;

uniform sampler2D firstColours;
uniform float firstTiling;
uniform vec4 firstOffsets[3];
uniform vec4 firstRange;
uniform vec4 firstRotation;

uniform sampler2D secondColours;
uniform float secondTiling;
uniform vec4 secondOffsets[3];
uniform vec4 secondRange;
uniform vec4 secondRotation;

VARYING vec3 place;
VARYING vec3 placeNormal;
VARYING vec4 placeTangent;
VARYING vec3 firstTint;
VARYING vec3 secondTint;
VARYING float firstShare;
VARYING vec4 dirt;

#ifdef VERTEX
layout(location = 0) in vec3 meshPosition;
layout(location = 1) in vec3 meshNormal;
layout(location = 2) in vec4 meshTangent;
layout(location = 3) in vec4 meshColor;
layout(location = 6) in vec4 meshUV0;
layout(location = 7) in vec4 meshUV1;
layout(location = 8) in vec4 meshUV2;

void Unwrap() {
    place = meshPosition;
    placeNormal = meshNormal;
    placeTangent = meshTangent;
    firstTint = meshColor.rgb;
    secondTint = meshUV1.xyz;
    firstShare = meshColor.a;
    dirt = meshUV2;
    gl_Position = viewProjection * model * vec4(meshUV0.xy, 0, 1);
}
#endif

#ifdef FRAGMENT
struct Layer {
    float tiling;
    vec4 offsets[3];
    vec2 range;
    vec2 rotation;
};
Layer FirstLayer() { return Layer(firstTiling, firstOffsets, firstRange.xy, firstRotation.xy); }
Layer SecondLayer() { return Layer(secondTiling, secondOffsets, secondRange.xy, secondRotation.xy); }

vec3 Unit(vec3 direction) { return direction * inversesqrt(max(dot(direction, direction), 1e-12)); }

// The directions of a texture's u and v in the projection along an axis. Unturned, v points up on the sides, and u along x on top.
mat2x3 TileAxes(Layer layer, int axis) {
    vec3 across = axis == 0 ? vec3(0, 0, 1) : vec3(1, 0, 0);
    vec3 up = axis == 1 ? vec3(0, 0, 1) : vec3(0, 1, 0);
    float sine = layer.rotation.x;
    float cosine = layer.rotation.y;
    return mat2x3(across * cosine - up * sine, across * sine + up * cosine);
}

vec4 Tile(sampler2D tiles, Layer layer, int axis) {
    return texture(tiles, place * TileAxes(layer, axis) * layer.tiling + layer.offsets[axis].xy);
}

// The shares of the three projections. A high power keeps the zones narrow in which two of them blur each other.
vec3 ProjectionShares() {
    vec3 shares = pow(abs(Unit(placeNormal)) + 0.001, vec3(8));
    return shares / (shares.x + shares.y + shares.z);
}

// The layer's colour, and in alpha its height within its range.
vec4 LayerColour(sampler2D colours, Layer layer) {
    vec3 shares = ProjectionShares();
    vec4 sum = vec4(0);
    for (int axis = 0; axis < 3; ++axis) sum += Tile(colours, layer, axis) * shares[axis];
    return vec4(sum.rgb, layer.range.x + layer.range.y * sum.a);
}

// How much of the first layer shows: all of it at a vertex alpha of 1, none at 0, and at one half wherever it is the higher one.
float FirstCover(float firstHeight, float secondHeight) {
    const float Softness = 0.12;
    float lead = clamp(firstHeight - secondHeight, -1.0, 1.0) + (firstShare * 2.0 - 1.0) * (1.0 + Softness);
    return smoothstep(-Softness, Softness, lead);
}
#endif
