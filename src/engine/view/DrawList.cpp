/*
 * Turns the renderers that a camera sees into draw calls. `Cull` collects them with their bounds,
 * then `Build` makes a shape for each and an item for each of its materials, sorts the items and
 * expands them into calls: opaque ones, projectors, transparent ones. Items name their shape by
 * index, because the shapes may move in memory while they are collected. The calls hold pointers
 * into the shapes and projector values, so neither may grow once calls are being made.
 */
#include "engine/view/DrawList.h"
#include "engine/view/Frustum.h"
#include "engine/view/Projector.h"
#include "engine/view/ViewSystem.h"
#include "engine/view/ViewUniforms.h"
#include <tuple>

namespace engine {

void AddEnabledPasses(std::vector<DrawCall>& calls, DrawCall call, const Material& material) {
    call.material = &material;
    call.shader = material.GetShader().Get();
    for (auto& pass : call.shader->Passes()) {
        call.pass = &pass;
        if (material.IsPassEnabled(pass)) calls.push_back(call);
    }
}

/// Returns null for a material that the replacement doesn't draw.
static const Shader::Pass* ReplacementPass(const ReplacementShader& replacement, const Material& material) {
    if (replacement.tag.empty()) return replacement.shader->FindPass(0);
    auto name = material.GetShader()->Tag(replacement.tag);
    return name.empty() ? nullptr : replacement.shader->FindPass(name);
}

/// Returns the matrix that maps the seen part of the image to the whole of it.
static Matrix4x4 EnlargeSeenPart(const Rect& part) {
    // For the right half of the image, with x and width both 0.5, the centre is 0.75, the scale 2
    // and the offset (1 - 1.5) / 0.5 = -1. The middle of the image, 0, then maps to -1, and the
    // right edge stays at 1. The offsets stand in the last column, where they are multiplied by w,
    // and so hold after the perspective division.
    Matrix4x4 matrix;
    matrix.m[0][0] = 1 / part.width;
    matrix.m[1][1] = 1 / part.height;
    matrix.m[0][3] = (1 - 2 * part.Center().x) / part.width;
    matrix.m[1][3] = (1 - 2 * part.Center().y) / part.height;
    return matrix;
}

void DrawList::Cull(const Camera& camera, std::span<Renderer* const> renderers) {
    visible_.clear();
    Frustum frustum(EnlargeSeenPart(camera.seenPart) * camera.ProjectionMatrix() * camera.WorldToCameraMatrix());
    auto frame = Time::FrameCount();
    for (auto renderer : renderers) {
        if (!camera.cullingMask.Contains(renderer->GetGameObject().Layer()) || renderer->IsDestroyed()) continue;
        auto bounds = renderer->WorldBounds();
        if (!frustum.Intersects(bounds)) continue;
        renderer->lastVisibleFrame_ = frame;
        visible_.push_back({renderer, bounds});
    }
}

// Any of these calls may disable or destroy renderers further on in the list, so each is checked
// just before its turn. `Build` checks again for the same reason.
void DrawList::NotifyVisible() const {
    for (auto& [renderer, bounds] : visible_)
        if (IsRunning(*renderer))
            renderer->GetGameObject().Notify(Component::WillRenderObjectCall, [](Component& component) { component.OnWillRenderObject(); });
}

void DrawList::Build(const Camera& camera, const ReplacementShader& replacement, Lighting& lighting,
                     std::span<Projector* const> projectors) {
    shapes_.clear();
    items_.clear();
    calls_.clear();
    auto view = camera.WorldToCameraMatrix();
    LevelChoice levels(camera);
    for (auto& visible : visible_) {
        if (!IsRunning(*visible.renderer)) continue;
        auto center = view.MultiplyPoint3x4(visible.bounds.center);
        // Camera space looks along negative z. A centre at (3, 0, -4) is at distance 4 in an
        // orthographic view, which counts depth alone, and at 5 in perspective.
        auto distance = camera.orthographic ? -center.z : center.Magnitude();
        Debug::Contain(typeid(*visible.renderer), [&] { AddItems(visible, camera, levels, distance, lighting); });
    }
    SortItems();

    // The search halves the range at each step, which is valid only because the items are sorted
    // by queue first.
    auto firstTransparent =
        std::partition_point(items_.begin(), items_.end(), [](auto& item) { return item.queue <= RenderQueue::LastOpaque; });
    std::span<const Item> opaque(items_.begin(), firstTransparent);
    AddCalls(opaque, replacement);
    // All room is made before the loop, as the calls point at these elements and a later resize
    // would leave them dangling. The vector never shrinks, so its elements are reused.
    if (projectorValues_.size() < projectors.size()) projectorValues_.resize(projectors.size());
    for (std::size_t i = 0; i < projectors.size() && !Alive(replacement.shader); ++i)
        if (camera.cullingMask.Contains(projectors[i]->GetGameObject().Layer()))
            AddProjectorCalls(opaque, *projectors[i], projectorValues_[i]);
    opaqueCallCount_ = calls_.size();
    AddCalls({firstTransparent, items_.end()}, replacement);
}

void DrawList::AddItems(const Visible& visible, const Camera& camera, const LevelChoice& levels, float distance, Lighting& lighting) {
    auto& renderer = *visible.renderer;
    auto geometry = renderer.GeometryFor(camera);
    if (!geometry.mesh || geometry.mesh->SubMeshCount() == 0) return;
    shapes_.push_back({geometry, levels.LevelFor(geometry, visible.bounds), visible.bounds, renderer.GetGameObject().Layer()});

    auto& values = lighting.ValuesFor(renderer, visible.bounds);
    // Materials beyond the last sub-mesh are drawn over that one again. With 2 sub-meshes and 3
    // materials, the third has index 2, gets sub-mesh 1 and is an overlay. With fewer materials
    // than sub-meshes, the remaining sub-meshes aren't drawn.
    auto lastSubMesh = geometry.mesh->SubMeshCount() - 1;
    for (int i = 0; i < int(renderer.sharedMaterials.size()); ++i) {
        auto material = renderer.sharedMaterials[std::size_t(i)].Get();
        if (!Alive(material)) continue;
        // A distance that is not a number becomes 0, since it would break the strict order that
        // sorting relies on. Opaque items all have 0, so within a queue they keep the order of
        // collection.
        items_.push_back({.queue = material->renderQueue,
                          .distance = material->renderQueue > RenderQueue::LastOpaque && !std::isnan(distance) ? distance : 0,
                          .order = std::uint32_t(items_.size()),
                          .shape = std::uint32_t(shapes_.size() - 1),
                          .subMesh = std::min(i, lastSubMesh),
                          .isOverlay = i > lastSubMesh,
                          .material = material,
                          .lighting = &values});
    }
}

void DrawList::SortItems() {
    // `order` makes the sort stable; std::stable_sort would allocate.
    auto isEarlier = [](const Item& a, const Item& b) {
        // Negating the distance puts the far item first: 10 comes before 2, as -10 is less than
        // -2.
        return std::tuple(a.queue, -a.distance, a.order) < std::tuple(b.queue, -b.distance, b.order);
    };
    if (!std::is_sorted(items_.begin(), items_.end(), isEarlier)) std::sort(items_.begin(), items_.end(), isEarlier);
}

DrawCall DrawList::CallFor(const Item& item) const {
    // These names refer to the stored shape and don't copy it, so the model pointer stays good
    // until `shapes_` changes.
    auto& [geometry, level, bounds, layer] = shapes_[item.shape];
    return {.mesh = geometry.mesh,
            .subMesh = item.subMesh,
            .level = level,
            .material = item.material,
            .model = &geometry.model,
            .bones = geometry.bones,
            .values = item.lighting};
}

void DrawList::AddCalls(std::span<const Item> items, const ReplacementShader& replacement) {
    if (!Alive(replacement.shader)) {
        for (auto& item : items) AddEnabledPasses(calls_, CallFor(item), *item.material);
        return;
    }
    for (auto& item : items) {
        auto call = CallFor(item);
        call.shader = replacement.shader.Get();
        call.pass = ReplacementPass(replacement, *item.material);
        if (call.pass) calls_.push_back(call);
    }
}

void DrawList::AddProjectorCalls(std::span<const Item> items, const Projector& projector, ShaderValues& values) {
    if (projector.IsDestroyed() || !Alive(projector.material)) return;
    auto worldToBox = projector.WorldToBoxMatrix();
    // The values go to every call of this projector, in place of the lighting that `CallFor`
    // filled in.
    values.SetMatrix(ViewUniforms::WorldToProjector, worldToBox);
    Frustum box(worldToBox);
    for (auto& item : items) {
        auto& shape = shapes_[item.shape];
        // Overlays are left out, or a sub-mesh with several materials would receive the projection
        // once for each.
        if (item.isOverlay || projector.ignoreLayers.Contains(shape.layer) || !box.Intersects(shape.bounds)) continue;
        auto call = CallFor(item);
        call.values = &values;
        AddEnabledPasses(calls_, call, *projector.material);
    }
}

bool DrawList::Uses(PropertyId id) const {
    const Shader* asked = nullptr;
    for (auto& call : calls_) {
        // Neighbouring calls often share a shader, so a run of them is asked only once.
        if (call.shader == asked) continue;
        asked = call.shader;
        if (asked->Uses(id)) return true;
    }
    return false;
}

}
