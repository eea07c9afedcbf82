#pragma once
#include "engine/graphics/device/GlMesh.h"
#include "engine/graphics/device/GlProgram.h"
#include "engine/graphics/device/RasterState.h"

namespace engine {

/// The objects that all draws share.
struct DrawResources {
    TextureUnits units;
    GlObject bones = GlObject::NewBuffer();
    GlObject noVertices = GlObject::NewVertexArray();   ///< for passes that cover the target
};

/// Issues consecutive draw calls into the bound target. Nothing that they point to changes in the meantime,
/// so equal pointers mean equal content, and only what differs from the previous call is sent.
class DrawSequence {
public:
    DrawSequence(const DrawResources& resources, const DrawState& state, const ShaderValues& globals, DrawOutput output);

    void Draw(const DrawCall& call);

private:
    /// Whether the call takes part in a draw of the depth alone.
    static bool HidesWhatIsBehind(const DrawCall& call);
    bool SharesMaterial(const DrawCall& call) const;
    void SetMaterial(const DrawCall& call);
    void SetModel(const Matrix4x4& model);
    void SetBones(std::span<const Matrix4x4> bones);
    void DrawMesh(const DrawCall& call);

    const DrawResources& resources_;
    const DrawState& state_;
    const ShaderValues& globals_;
    const DrawOutput output_;
    const Matrix4x4 viewProjection_;

    // What the device holds at the moment; empty where that is not known.
    const DrawCall* materialCall_ = nullptr;
    GlProgram* program_ = nullptr;
    std::optional<RasterState> raster_;
    const Matrix4x4* model_ = nullptr;
    GLenum frontFace_ = 0;
    std::span<const Matrix4x4> bones_;
    const Mesh* mesh_ = nullptr;
    const GlMesh* meshCopy_ = nullptr;
};

}
