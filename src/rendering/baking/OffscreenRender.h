#pragma once
#include "engine/assets/Texture2D.h"
#include "rendering/baking/MarkingTextureSettings.h"
#include "rendering/baking/OffscreenRenderRig.h"
#include "rendering/baking/RenderBatch.h"

/// Draws what lies in the unit square of the xy plane into textures. Every drawing, also one that throws, leaves the rig idle and the
/// active render target as it was. A batch is disposed of by its drawing; a single mesh and its material stay the caller's.
/// The caller owns the results: temporaries go back through `RenderTexture::ReleaseTemporary`.
namespace game::OffscreenRender {

/// The texture that a drawing makes for itself.
struct BakeTarget {
    int width = 1;
    int height = 1;
    engine::RenderTextureFormat format = engine::RenderTextureFormat::ARGB32;
    int layer = 0;
    engine::Color background = engine::Color::clear;
};

/// What becomes of the image of a single mesh.
struct MeshOutput {
    bool applyBlit = false;   ///< passes it through the rig's `previewBlitMaterial`
    /// With a format it is read into a `Texture2D`; without one it stays a `RenderTexture`.
    std::optional<engine::TextureFormat> readBackAs = {};
};

/// Returns a new texture that is filtered and clamped.
Ref<engine::Texture> RenderMeshToTexture(OffscreenRenderRig& rig, const BakeTarget& canvas, const MeshMaterialPair& item,
                                         const MeshOutput& output = {});
void RenderMeshInto(OffscreenRenderRig& rig, const Ref<engine::RenderTexture>& target, int layer, const engine::Color& background,
                    const MeshMaterialPair& item);
void BlitUnlessSame(const Ref<engine::Texture>& source, const Ref<engine::RenderTexture>& destination,
                    const Ref<engine::Material>& material);

/// Puts the batch on the rig as one mesh, with a sub-mesh and a material for each item. Missing texture coordinates become (1, 1, 1),
/// and missing colours white.
void AssembleBatch(OffscreenRenderRig& rig, const RenderBatch& batch);
void RenderBatchInto(OffscreenRenderRig& rig, const Ref<engine::RenderTexture>& target, int layer, const engine::Color& background,
                     RenderBatch& batch);
/// Draws one part of a fish into a temporary. In the offset pass the image then goes through the rig's `offsetPassBlitMaterial`.
Ref<engine::RenderTexture> RenderBatchToTemporary(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch);
/// Returns a new texture that is filtered and clamped.
Ref<engine::RenderTexture> RenderBatchToNewTexture(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch);
Ref<engine::RenderTexture> RenderBatchToNewTemporary(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch);

// These draw on the batch's background, into a square of its pass's size for a design whose `BodySize` is `fishSize`.
Ref<engine::RenderTexture> RenderBatchSizedTemporary(OffscreenRenderRig& rig, const MarkingTextureSettings& settings, RenderBatch& batch,
                                                     float fishSize);
Ref<engine::RenderTexture> RenderBatchSizedNew(OffscreenRenderRig& rig, const MarkingTextureSettings& settings, RenderBatch& batch,
                                               float fishSize);

}
