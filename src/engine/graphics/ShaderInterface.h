#pragma once

/// What the device gives every shader, and what the includes in `assets/shaders/include` declare.
namespace engine::ShaderInterface {

/// Vertex attribute locations. A channel that the mesh lacks reads as zero, except that colours read as white.
inline constexpr int PositionChannel = 0;     ///< vec3
inline constexpr int NormalChannel = 1;       ///< vec3
inline constexpr int TangentChannel = 2;      ///< vec4
inline constexpr int ColorChannel = 3;        ///< vec4
inline constexpr int BoneIndexChannel = 4;    ///< ivec4
inline constexpr int BoneWeightChannel = 5;   ///< vec4
inline constexpr int FirstUVChannel = 6;      ///< vec4, eight in a row

/// Matrices, from `DrawCall::model` and from the `DrawState`.
inline constexpr auto Model = "model";
inline constexpr auto View = "view";
inline constexpr auto Projection = "projection";
inline constexpr auto ViewProjection = "viewProjection";

/// Defined for a draw with bones, without being listed in `@keywords`. The bones are in
/// `layout(std430, row_major, binding = 0) readonly buffer Bones { mat4 bones[]; }`.
inline constexpr auto SkinnedKeyword = "SKINNED";
inline constexpr int BonesBinding = 0;

/// The source of a blit. For a sampler `x`, a `vec4 xTexelSize` gets (1 / width, 1 / height, width, height).
inline constexpr auto MainTexture = "mainTexture";
inline constexpr auto TexelSizeSuffix = "TexelSize";

}
