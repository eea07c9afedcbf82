#include "engine/ui/canvas/Canvas.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/InterfaceSystem.h"

namespace engine {

static constexpr float Far = 1e6f;

/// How many pixels a unit of the transformed space covers.
static float ScaleOf(const Matrix4x4& matrix) { return std::hypot(matrix.m[0][0], matrix.m[1][0]); }

static Vector2 Transformed(const Matrix4x4& matrix, const Vector2& point) {
    return {matrix.m[0][0] * point.x + matrix.m[0][1] * point.y + matrix.m[0][3],
            matrix.m[1][0] * point.x + matrix.m[1][1] * point.y + matrix.m[1][3]};
}

/// Returns the smallest rectangle along the screen's edges that holds the other one.
static Rect ScreenBounds(const RectTransform& rect) {
    auto corners = rect.GetWorldCorners();
    auto min = corners[0], max = corners[0];
    for (auto& corner : corners) {
        min = Vector3::Min(min, corner);
        max = Vector3::Max(max, corner);
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

float Canvas::ScaleFor(float width, float height) { return std::min(std::max(height / 1080, 0.8f), width / MinWidth); }

void Canvas::OnEnable() {
    InterfaceSystem::Current().Add(*this);
    Fit();
}

void Canvas::OnDisable() {
    if (auto system = World::Current().FindSystem<InterfaceSystem>()) system->Remove(*this);
}

void Canvas::SetOverrideSorting(bool overrides) {
    if (overridesSorting_ == overrides) return;
    overridesSorting_ = overrides;
    treeVersion_ = 0;
}

void Canvas::Fit() {
    auto& screen = *GraphicsSystem::Current().ScreenTexture();
    Vector2 size(float(screen.Width()), float(screen.Height()));
    auto scale = ScaleFor(size.x, size.y);
    auto& rect = *GetGameObject().GetComponent<RectTransform>();
    if (scale == scale_ && rect.GetRect().Size() * scale == size) return;
    scale_ = scale;
    GetTransform().SetLocalScale({scale, scale, 1});
    GetTransform().SetLocalPosition(Vector3(Vector2::Scale(size, rect.Pivot())));
    rect.SetSize(size / scale);
    // Texts have other proportions when their pixels are counted anew.
    for (auto& stack : GetGameObject().GetComponentsInChildren<Stack>(true)) stack->isChanged_ = true;
}

void Canvas::Collect() {
    treeVersion_ = GetTransform().TreeVersion();
    stacks_.clear();
    entries_.clear();
    scopes_.assign(1, {.clip = {-Far, -Far, Far, Far}});
    Collect(GetGameObject(), 0);
}

void Canvas::Collect(GameObject& object, std::size_t scope) {
    if (!object.IsActiveSelf() || object.IsDestroyed()) return;
    if (auto rect = object.GetComponent<RectTransform>()) {
        if (auto stack = object.GetComponent<Stack>()) stacks_.push_back(stack);
        if (auto group = object.GetComponent<CanvasGroup>()) scope = AddScope({.parent = int(scope), .group = group});
        for (auto& graphic : object.GetComponents<Graphic>())
            if (graphic->IsActiveAndEnabled()) entries_.push_back({graphic, scope});
        if (auto mask = object.GetComponent<RectMask>()) scope = AddScope({.parent = int(scope), .mask = mask});
    }
    for (int i = 0; i < object.GetTransform().ChildCount(); ++i) Collect(object.GetTransform().GetChild(i).GetGameObject(), scope);
}

std::size_t Canvas::AddScope(const Scope& scope) {
    scopes_.push_back(scope);
    return scopes_.size() - 1;
}

bool Canvas::UpdateScopes() {
    bool changed = false;
    for (std::size_t i = 1; i < scopes_.size(); ++i) {
        auto& scope = scopes_[i];
        auto& parent = scopes_[std::size_t(scope.parent)];
        auto alpha = parent.alpha;
        auto clip = parent.clip;
        auto fade = parent.fade;
        scope.blocksRaycasts = parent.blocksRaycasts;
        if (scope.group) {
            alpha *= Mathf::Clamp01(scope.group->alpha);
            scope.blocksRaycasts &= scope.group->blocksRaycasts;
        } else {
            auto area = ScreenBounds(*scope.mask->GetGameObject().GetComponent<RectTransform>());
            clip = {std::max(clip.x, area.x), std::max(clip.y, area.y), std::min(clip.z, area.XMax()), std::min(clip.w, area.YMax())};
            fade = scope.mask->fade * ScaleOf(scope.mask->GetTransform().LocalToWorldMatrix());
        }
        if (alpha == scope.alpha && clip == scope.clip && fade == scope.fade) continue;
        scope.alpha = alpha;
        scope.clip = clip;
        scope.fade = fade;
        changed = true;
    }
    return changed;
}

bool Canvas::UpdateGraphic(Entry& entry) {
    auto& graphic = *entry.graphic;
    auto& rect = graphic.GetRectTransform();
    auto size = rect.GetRect().Size();
    graphic.AdvanceTint(Time::UnscaledDeltaTime());
    auto populates = graphic.isDirty_ || graphic.meshSize_ != size || graphic.meshScale_ != scale_;
    if (populates) {
        graphic.isDirty_ = false;
        graphic.meshSize_ = size;
        graphic.meshScale_ = scale_;
        graphic.mesh_.Clear();
        Debug::Contain(typeid(graphic), [&] { graphic.OnPopulateMesh(graphic.mesh_); });
    }
    auto version = graphic.GetTransform().Version();
    if (!populates && version == entry.poseVersion) return false;
    entry.poseVersion = version;
    entry.bounds = ScreenBounds(rect);
    return true;
}

void Canvas::Refresh() {
    auto changed = GetTransform().TreeVersion() != treeVersion_;
    if (changed) Collect();
    for (auto& stack : stacks_)
        if (stack->NeedsArranging()) stack->Place();
    changed |= UpdateScopes();
    for (auto& entry : entries_) changed |= UpdateGraphic(entry);
    if (changed) Rebuild();
}

void Canvas::MarkGlyphsChanged() {
    for (auto& entry : entries_)
        if (std::ranges::any_of(entry.graphic->mesh_.pieces, [](auto& piece) { return piece.box.fill == UiFill::Glyph; }))
            entry.graphic->SetDirty();
}

void Canvas::Vertices::Clear() {
    positions.clear();
    colors.clear();
    for (auto& channel : channels) channel.clear();
}

void Canvas::Rebuild() {
    ++rebuildCount_;
    vertices_.Clear();
    batchCount_ = 0;
    showsGlass_ = false;
    for (auto& entry : entries_) Append(entry);

    mesh_->SetVertices(vertices_.positions);
    mesh_->SetColors(std::span<const Color32>(vertices_.colors));
    for (std::size_t i = 0; i < vertices_.channels.size(); ++i) mesh_->SetUVs(int(i), std::span<const Vector4>(vertices_.channels[i]));
    mesh_->SetSubMeshCount(int(batchCount_));
    for (std::size_t i = 0; i < batchCount_; ++i) mesh_->SetTriangles(batches_[i].indices, int(i), false);
}

Canvas::Batch& Canvas::BatchFor(const Graphic& graphic) {
    auto texture = graphic.GetTexture();
    if (batchCount_ > 0) {
        auto& last = batches_[batchCount_ - 1];
        if (last.material == graphic.GetMaterial() && (!texture || !last.texture || last.texture == texture)) {
            if (texture) last.texture = texture;
            return last;
        }
    }
    if (batchCount_ == batches_.size()) batches_.emplace_back();
    auto& batch = batches_[batchCount_++];
    batch.material = graphic.GetMaterial();
    batch.texture = texture;
    batch.indices.clear();
    return batch;
}

void Canvas::Append(const Entry& entry) {
    auto& graphic = *entry.graphic;
    auto& mesh = graphic.mesh_;
    auto& scope = scopes_[entry.scope];
    if (scope.alpha <= 0 || mesh.pieces.empty()) return;

    auto matrix = graphic.GetTransform().LocalToWorldMatrix();
    auto scale = ScaleOf(matrix);
    if (mesh.pixelPoint) {
        auto point = Transformed(matrix, *mesh.pixelPoint);
        matrix.m[0][3] += std::round(point.x) - point.x;
        matrix.m[1][3] += std::round(point.y) - point.y;
    }

    auto first = std::int32_t(vertices_.positions.size());
    for (auto& piece : mesh.pieces) {
        auto& box = piece.box;
        showsGlass_ |= box.fill == UiFill::Glass;
        auto half = box.halfSize * scale;
        Vector4 shape(half.x, half.y, box.radius * scale, box.softness * scale);
        Color border = box.borderColor;
        for (int i = piece.firstVertex; i < piece.firstVertex + piece.vertexCount; ++i) {
            auto& vertex = mesh.vertices[std::size_t(i)];
            auto position = Transformed(matrix, vertex.position);
            vertices_.positions.push_back({position.x, position.y, float(box.fill)});
            vertices_.colors.push_back(vertex.color);
            vertices_.channels[0].push_back({vertex.uv.x, vertex.uv.y, vertex.inBox.x * scale, vertex.inBox.y * scale});
            vertices_.channels[1].push_back(shape);
            vertices_.channels[2].push_back({border.r, border.g, border.b, border.a});
            vertices_.channels[3].push_back(scope.clip);
            vertices_.channels[4].push_back({box.borderWidth * scale, scope.alpha, scope.fade, 0});
        }
    }
    auto& indices = BatchFor(graphic).indices;
    for (auto index : mesh.indices) indices.push_back(first + index);
}

void Canvas::Draw(const Ref<Texture>& atlas, const Ref<Texture>& backdrop) {
    static const PropertyId atlasId = "atlas", backdropId = "backdrop", textureId = "mainTexture";
    if (!material_) material_ = New<Material>(Shader::Find("interface/Canvas"));
    drawCalls_.clear();
    for (std::size_t i = 0; i < batchCount_; ++i) {
        auto& batch = batches_[i];
        auto& material = Alive(batch.material) ? *batch.material : *material_;
        batch.values.SetTexture(atlasId, atlas);
        batch.values.SetTexture(backdropId, backdrop);
        batch.values.SetTexture(textureId, batch.texture);
        auto& shader = *material.GetShader();
        drawCalls_.push_back({.mesh = mesh_.Get(),
                              .subMesh = int(i),
                              .material = &material,
                              .shader = &shader,
                              .pass = &shader.Passes()[0],
                              .values = &batch.values});
    }
    GraphicsSystem::Current().Draw(drawCalls_);
}

GameObject* Canvas::FindObjectAt(const Vector2& screenPoint) const {
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        auto& graphic = *entry->graphic;
        auto& scope = scopes_[entry->scope];
        auto& clip = scope.clip;
        if (!entry->bounds.Contains(screenPoint) || !graphic.raycastTarget || !scope.blocksRaycasts) continue;
        if (!Rect{clip.x, clip.y, clip.z - clip.x, clip.w - clip.y}.Contains(screenPoint)) continue;
        // It may have been switched off since it was drawn.
        if (graphic.IsActiveAndEnabled() && !graphic.IsDestroyed() && graphic.GetRectTransform().Contains(screenPoint))
            return &graphic.GetGameObject();
    }
    return nullptr;
}

}
