/*
 * Draws a single mesh or a batch through the rig into a texture. Each use of the rig is wrapped in
 * a `Drawing`: it is made first, then the mesh and materials are put on the rig, `Render` sets up
 * the camera and draws, and the destructor empties the rig again. A batch is merged into one mesh
 * by `AssembleBatch` before that. The functions that return a texture create it, let
 * `RenderMeshInto` or `RenderBatchInto` fill it, and add the blit, copy or sampling that their
 * result needs.
 */
#include "rendering/baking/OffscreenRender.h"
#include "core/EngineObjects.h"
#include "engine/graphics/Graphics.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/RenderStateScope.h"
#include "rendering/baking/GeneratedMaterials.h"

namespace game::OffscreenRender {

using namespace engine;

namespace {

/// The texture coordinate channels that hold the steps of the offset pass.
constexpr int LeftOffsetChannel = 2;
constexpr int UpOffsetChannel = 3;

/// One use of the rig. When it ends, however it ends, the rig is idle again.
class Drawing {
public:
    // Keeps references into the rig, so the rig and its parts must exist for as long as this does.
    // `cameraObject_` is read through `camera_`, which must therefore stay declared before it.
    explicit Drawing(OffscreenRenderRig& rig)
        : camera_(*rig.camera), cameraObject_(camera_.GetGameObject()), filter_(*rig.meshFilter), renderer_(*rig.meshRenderer) {}
    // A copy would empty the rig when it ends, while the first one may still be drawing.
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;
    ~Drawing() {
        filter_.sharedMesh = nullptr;
        renderer_.sharedMaterials.clear();
        camera_.targetTexture = nullptr;
        cameraObject_.SetActive(false);
    }

    // The mesh and its materials must already be on the rig.
    void Render(const Ref<RenderTexture>& target, int layer, const Color& background) {
        // Checked before the camera is touched. When a batch is being drawn, this exception also
        // leads to its disposal in `RenderBatchInto`.
        if (!Alive(target)) throw NullReferenceError("Drawing off screen needs a texture to draw into.");
        renderer_.GetGameObject().SetLayer(layer);
        cameraObject_.SetActive(true);
        // The renderer was just put on this layer, and the camera sees no other, so objects on
        // other layers stay out of the texture.
        camera_.cullingMask = LayerMask::Of({layer});
        camera_.targetTexture = target;
        camera_.backgroundColor = background;
        camera_.rect = {0, 0, 1, 1};
        // The aspect stays 1 whatever the target's sides are, so the unit square also fills a
        // target of 512 by 256, stretched to fit.
        camera_.SetAspect(1);
        camera_.Render();
    }

private:
    Camera& camera_;
    GameObject& cameraObject_;
    MeshFilter& filter_;
    MeshRenderer& renderer_;
};

// The layer and the background aren't part of the texture. They go to `Render` separately.
RenderTextureDescriptor DescriptorOf(const BakeTarget& canvas) {
    return {.width = canvas.width, .height = canvas.height, .format = canvas.format};
}

// With the default settings, a primary batch for a fish of 25 cm gets 2 * 1024 = 2048 pixels a
// side, and a secondary one for a fish of 5 cm gets 512 / 2 = 256.
BakeTarget CanvasFor(const MarkingTextureSettings& settings, const RenderBatch& batch, float fishSize) {
    auto size = settings.GetSize(batch.pass, fishSize);
    return {.width = size, .height = size, .format = settings.renderFormat, .layer = settings.layer, .background = batch.background};
}

void SetSampling(Texture& texture) {
    texture.anisoLevel = 5;
    texture.filterMode = FilterMode::Bilinear;
    texture.wrapMode = TextureWrapMode::Clamp;
}

/// Appends a mesh's channel, or `count` times the fallback when the mesh lacks it.
template <class T> void Append(std::vector<T>& merged, const std::vector<T>& channel, int count, const T& fallback) {
    // Keeps the channel level with the merged vertices: a mesh of 4 vertices without colours adds
    // 4 fallbacks. A channel that is present is taken as it is, so it must hold one value for each
    // vertex.
    if (channel.empty()) merged.insert(merged.end(), std::size_t(count), fallback);
    else merged.insert(merged.end(), channel.begin(), channel.end());
}

// Builds one offset channel for the whole batch. Only items whose shader reads the offsets
// contribute theirs; the others get default vectors in their place.
std::vector<Vector4> MergeOffsets(const RenderBatch& batch, int channel) {
    std::vector<Vector4> merged;
    merged.reserve(std::size_t(batch.VertexCount()));
    for (auto& [mesh, material] : batch.Items()) {
        auto end = merged.size() + std::size_t(mesh->VertexCount());
        if (GeneratedMaterials::UsesOffsetChannels(*material)) {
            auto& offsets = mesh->UVs(channel);
            merged.insert(merged.end(), offsets.begin(), offsets.end());
            // A shortfall is only logged, since the resize below fills the gap.
            if (merged.size() < end)
                Debug::Log("A relief layer lacks texture coordinates " + std::to_string(channel) + ", in a batch of " +
                           std::to_string(batch.VertexCount()) + " vertices.");
        }
        // Brings the list to exactly the end of this item's vertices, so that the next item's
        // offsets start at its own first vertex.
        merged.resize(end);
    }
    return merged;
}

void MergeVertices(const RenderBatch& batch, Mesh& merged) {
    std::vector<Vector3> vertices;
    std::vector<Vector4> uvs;
    std::vector<Color32> colours;
    for (auto& item : batch.Items()) {
        auto& mesh = *item.mesh;
        vertices.insert(vertices.end(), mesh.Vertices().begin(), mesh.Vertices().end());
        // The third coordinate is 1 because the texture coordinates are projective: dividing by it
        // leaves the first two as they are.
        Append(uvs, mesh.UVs(0), mesh.VertexCount(), {1, 1, 1, 0});
        Append(colours, mesh.Colors(), mesh.VertexCount(), Color32(Color::white));
    }
    merged.SetVertices(vertices);
    merged.SetUVs(0, uvs);
    merged.SetColors(colours);
    // The other passes do without the two offset channels, which saves merging them.
    if (batch.pass != BakePass::Offset) return;
    for (auto channel : {LeftOffsetChannel, UpOffsetChannel}) merged.SetUVs(channel, MergeOffsets(batch, channel));
}

void MergeTriangles(const RenderBatch& batch, Mesh& merged) {
    // The number of sub-meshes is set first, as the loop then fills them by index.
    merged.SetSubMeshCount(int(batch.Items().size()));
    int subMesh = 0;
    int firstVertex = 0;
    for (auto& item : batch.Items()) {
        auto indices = item.mesh->Triangles();
        // Indices count from the start of their own mesh. If the first item has 4 vertices, the
        // second one's triangle 0, 2, 1 becomes 4, 6, 5. `indices` is a copy, so the item's mesh
        // keeps its own.
        for (auto& index : indices) index += firstVertex;
        merged.SetTriangles(indices, subMesh++, false);
        firstVertex += item.mesh->VertexCount();
    }
    // Done once here, when the triangles of all items are in place.
    merged.RecalculateBounds();
}

}

Ref<Texture> RenderMeshToTexture(OffscreenRenderRig& rig, const BakeTarget& canvas, const MeshMaterialPair& item,
                                 const MeshOutput& output) {
    // Declared before the temporaries, so it is the last to be undone, after they are gone.
    RenderStateScope state;
    TemporaryTexture picture(DescriptorOf(canvas));
    RenderMeshInto(rig, picture.Get(), canvas.layer, canvas.background, item);
    if (output.applyBlit) {
        TemporaryTexture processed(DescriptorOf(canvas));
        Graphics::Blit(picture.Get(), processed.Get(), rig.previewBlitMaterial);
        // From here on `picture` is the image to hand out, whether or not it went through the
        // blit.
        picture = std::move(processed);
    }
    Ref<Texture> result;
    if (output.readBackAs) {
        result = EngineObjects::ReadRenderTexture(picture.Get(), *output.readBackAs);
    } else {
        // The picture is a temporary that ends with this function, so the caller gets a copy in a
        // texture of its own.
        result = New<RenderTexture>(DescriptorOf(canvas));
        Graphics::CopyTexture(picture.Get(), result);
    }
    SetSampling(*result);
    return result;
}

void RenderMeshInto(OffscreenRenderRig& rig, const Ref<RenderTexture>& target, int layer, const Color& background,
                    const MeshMaterialPair& item) {
    // Made before the rig is filled, so that the rig is emptied even if a later line throws.
    Drawing drawing(rig);
    rig.meshFilter->sharedMesh = item.mesh;
    rig.meshRenderer->SetSharedMaterial(item.material);
    drawing.Render(target, layer, background);
}

// A texture can't be read and written in the same blit. When both are the same, nothing happens,
// and the material isn't applied either.
void BlitUnlessSame(const Ref<Texture>& source, const Ref<RenderTexture>& destination, const Ref<Material>& material) {
    if (source.Get() != destination.Get()) Graphics::Blit(source, destination, material);
}

// Leaves the batch unchanged. Only the rig's filter keeps the merged mesh, until a `Drawing` ends
// and clears it; a caller that uses this without one has to empty the rig itself.
void AssembleBatch(OffscreenRenderRig& rig, const RenderBatch& batch) {
    auto merged = New<Mesh>();
    MergeVertices(batch, *merged);
    MergeTriangles(batch, *merged);
    rig.meshFilter->sharedMesh = merged;
    auto& materials = rig.meshRenderer->sharedMaterials;
    materials.clear();
    // The materials follow the order of the sub-meshes, since each sub-mesh is drawn with the
    // material at its index.
    for (auto& item : batch.Items()) materials.push_back(item.material);
}

void RenderBatchInto(OffscreenRenderRig& rig, const Ref<RenderTexture>& target, int layer, const Color& background, RenderBatch& batch) {
    try {
        // Lives inside the `try`, so it ends before either call of `Dispose`. The rig has then let
        // go of the materials that the batch destroys.
        Drawing drawing(rig);
        AssembleBatch(rig, batch);
        drawing.Render(target, layer, background);
    } catch (...) {
        // The batch is used up on failure too, so callers need no clean-up of their own and must
        // not draw it again.
        batch.Dispose();
        throw;
    }
    batch.Dispose();
}

// Outside the offset pass the drawing is already the result. In the offset pass it is an
// intermediate image, which the blit turns into the one that is returned.
Ref<RenderTexture> RenderBatchToTemporary(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch) {
    if (batch.pass != BakePass::Offset) return RenderBatchToNewTemporary(rig, canvas, batch);
    RenderStateScope state;
    TemporaryTexture slopes(DescriptorOf(canvas));
    RenderBatchInto(rig, slopes.Get(), canvas.layer, canvas.background, batch);
    // Fetched only after the batch is drawn, so a drawing that throws leaves no second temporary
    // behind.
    auto normals = RenderTexture::GetTemporary(DescriptorOf(canvas));
    Graphics::Blit(slopes.Get(), normals, rig.offsetPassBlitMaterial);
    return normals;
}

// The texture is made with `New` and not taken from the pool, so it must not go back through
// `ReleaseTemporary`.
Ref<RenderTexture> RenderBatchToNewTexture(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch) {
    auto descriptor = DescriptorOf(canvas);
    descriptor.useMipMap = true;   // without them the scales of a distant fish would flicker
    auto texture = New<RenderTexture>(descriptor);
    RenderBatchInto(rig, texture, canvas.layer, canvas.background, batch);
    SetSampling(*texture);
    return texture;
}

Ref<RenderTexture> RenderBatchToNewTemporary(OffscreenRenderRig& rig, const BakeTarget& canvas, RenderBatch& batch) {
    auto texture = RenderTexture::GetTemporary(DescriptorOf(canvas));
    RenderBatchInto(rig, texture, canvas.layer, canvas.background, batch);
    return texture;
}

Ref<RenderTexture> RenderBatchSizedTemporary(OffscreenRenderRig& rig, const MarkingTextureSettings& settings, RenderBatch& batch,
                                             float fishSize) {
    // The batch supplies the pass, which decides the size, and the background. It is empty
    // afterwards.
    return RenderBatchToNewTemporary(rig, CanvasFor(settings, batch, fishSize), batch);
}

Ref<RenderTexture> RenderBatchSizedNew(OffscreenRenderRig& rig, const MarkingTextureSettings& settings, RenderBatch& batch,
                                       float fishSize) {
    return RenderBatchToNewTexture(rig, CanvasFor(settings, batch, fishSize), batch);
}

}
