// A mesh's channels, and its way into the world. The plainest vertex stage is `void main() { PlaceVertex(); }`.
@include Camera.glsl
uniform mat4 model;

// With tessellation, the vertex and control stages pass on values of their own, and the evaluation stage sets these.
#ifndef CONTROL
VARYING vec3 worldPosition;
VARYING vec3 worldNormal;    // not normalised
VARYING vec4 worldTangent;   // w is the sign of the bitangent
VARYING vec4 vertexColor;
VARYING vec2 uv;
#endif

// Further passes and projectors must land on exactly the same depth.
#if defined(VERTEX) || defined(EVALUATE)
invariant gl_Position;
#endif

#ifdef VERTEX
// A channel that the mesh lacks reads as zero; colours read as white.
layout(location = 0) in vec3 meshPosition;
layout(location = 1) in vec3 meshNormal;
layout(location = 2) in vec4 meshTangent;
layout(location = 3) in vec4 meshColor;
layout(location = 4) in ivec4 boneIndices;
layout(location = 5) in vec4 boneWeights;
layout(location = 6) in vec4 meshUV0;
layout(location = 7) in vec4 meshUV1;
layout(location = 8) in vec4 meshUV2;
layout(location = 9) in vec4 meshUV3;
layout(location = 10) in vec4 meshUV4;
layout(location = 11) in vec4 meshUV5;
layout(location = 12) in vec4 meshUV6;
layout(location = 13) in vec4 meshUV7;

#ifdef SKINNED
layout(std430, row_major, binding = 0) readonly buffer Bones { mat4 bones[]; };

mat4 MeshToWorld() {
    return bones[boneIndices.x] * boneWeights.x + bones[boneIndices.y] * boneWeights.y +
           bones[boneIndices.z] * boneWeights.z + bones[boneIndices.w] * boneWeights.w;
}
#else
mat4 MeshToWorld() { return model; }
#endif

// Keeps a normal upright on its surface under any scale. The cofactors are the inverse transpose, but for their length and sign.
vec3 TransformNormal(mat3 matrix, vec3 normal) {
    mat3 cofactors = mat3(cross(matrix[1], matrix[2]), cross(matrix[2], matrix[0]), cross(matrix[0], matrix[1]));
    vec3 turned = cofactors * normal;
    float side = dot(matrix[0], cofactors[0]) < 0.0 ? -1.0 : 1.0;
    return turned * side * inversesqrt(max(dot(turned, turned), 1e-30));
}

// Sets the position and all varyings, for a vertex that the shader has moved within the mesh's space.
void PlaceVertex(vec3 position, vec3 normal) {
    mat4 toWorld = MeshToWorld();
    worldPosition = (toWorld * vec4(position, 1)).xyz;
    worldNormal = TransformNormal(mat3(toWorld), normal);
    worldTangent = vec4(mat3(toWorld) * meshTangent.xyz, determinant(mat3(toWorld)) < 0.0 ? -meshTangent.w : meshTangent.w);
    vertexColor = meshColor;
    uv = meshUV0.xy;
    gl_Position = viewProjection * vec4(worldPosition, 1);
}

void PlaceVertex() { PlaceVertex(meshPosition, meshNormal); }
#endif

#ifdef FRAGMENT
// The unit normal of the side that is seen. A mesh without normals faces the viewer.
vec3 SurfaceNormal() {
    if (dot(worldNormal, worldNormal) < 1e-12) return ToViewer(worldPosition);
    return normalize(gl_FrontFacing ? worldNormal : -worldNormal);
}
#endif
