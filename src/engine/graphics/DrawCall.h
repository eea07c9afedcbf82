#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"

namespace engine {

/// What a draw writes.
enum class DrawOutput : std::uint8_t { ColorAndDepth, Depth };

/// One pass over one sub-mesh. It owns nothing: what it points to stays alive and unchanged during `GraphicsSystem::Draw`.
/// A uniform gets the first value found in `values`, the material, the shader's defaults and the globals, or else zero.
/// A keyword is on if it is on in `values`, in the material or globally.
struct DrawCall {
    const Mesh* mesh = nullptr;
    int subMesh = 0;
    int level = 0;   ///< 0 draws all triangles, 1 the first of the mesh's `Levels`
    const Material* material = nullptr;
    const Shader* shader = nullptr;                  ///< the material's, or a replacement
    const Shader::Pass* pass = nullptr;              ///< one of the shader's
    const Matrix4x4* model = &Matrix4x4::identity;   ///< a negative determinant swaps front and back faces
    std::span<const Matrix4x4> bones = {};           ///< from the mesh's bind pose to the world; empty without skinning
    const ShaderValues* values = nullptr;            ///< optional: eye, light, fog, probe, projector. Shared between calls where equal
};

}
