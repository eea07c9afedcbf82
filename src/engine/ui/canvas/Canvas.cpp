/*
 * Turns the tree below a canvas into flat lists of stacks, fitters, scopes and graphics, and keeps
 * one joined mesh up to date from them. The lists are collected again only when the tree's version
 * differs from the noted one. Each refresh then does the least that is needed: it leaves the mesh
 * alone, places single graphics again, replaces a graphic's part, or joins all parts anew. Hit
 * tests walk the same list of graphics backwards, with the bounds and clips that the last refresh
 * left.
 */
#include "engine/ui/canvas/Canvas.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/MeshEffect.h"

namespace engine {

static constexpr float Far = 1e6f;

/// How many pixels a unit of the transformed space covers.
static float ScaleOf(const Matrix4x4& matrix) { return std::hypot(matrix.m[0][0], matrix.m[1][0]); }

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

// At 2560 x 1440 the height gives 1.33 and the width would allow 1.6, so the scale is 1.33. At 800
// x 600 the height gives 0.8, but the width allows only 0.5, and the width wins.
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
    if (size == screenSize_) return;
    screenSize_ = size;
    scale_ = ScaleFor(size.x, size.y);
    auto& rect = *GetGameObject().GetComponent<RectTransform>();
    GetTransform().SetLocalScale({scale_, scale_, 1});
    // With the pivot at its own share of the screen the rectangle covers the screen exactly. At
    // 2560 x 1440 and a pivot of (0.5, 0.5) the position is (1280, 720) and the size 1920 x 1080
    // units.
    GetTransform().SetLocalPosition(Vector3(Vector2::Scale(size, rect.Pivot())));
    rect.SetSize(size / scale_);
    // Texts have other proportions when they are drawn with more or fewer pixels.
    for (auto& stack : GetGameObject().GetComponentsInChildren<Stack>(true)) stack->isChanged_ = true;
}

/// Returns the object's component of the type if it is enabled, or an empty reference.
template <class T> static Ref<T> FindRunning(const GameObject& object) {
    auto component = object.GetComponent<T>();
    return component && component->IsActiveAndEnabled() ? component : nullptr;
}

void Canvas::Collect() {
    treeVersion_ = GetTransform().TreeVersion();
    stacks_.clear();
    fitters_.clear();
    entries_.clear();
    scopes_.assign(1, {.clip = {-Far, -Far, Far, Far}});
    Collect(GetGameObject(), 0);
}

// Walks depth first, a parent before its children, which gives the drawing order. A group is
// entered before the object's own graphics and so fades them too; a mask is entered after them and
// cuts off only what lies below. An object without a `RectTransform` adds nothing itself but
// passes the scope on to its children.
void Canvas::Collect(const GameObject& object, std::size_t scope) {
    if (!object.IsActiveSelf() || object.IsDestroyed()) return;
    if (auto rect = object.GetComponent<RectTransform>()) {
        if (auto stack = FindRunning<Stack>(object)) stacks_.push_back(stack);
        if (auto fitter = FindRunning<AspectRatioFitter>(object)) fitters_.push_back(fitter);
        if (auto group = FindRunning<CanvasGroup>(object)) scope = AddScope({.outer = scope, .group = group});
        for (auto& graphic : object.GetComponents<Graphic>())
            if (graphic->IsActiveAndEnabled()) entries_.push_back({graphic, scope});
        if (auto mask = FindRunning<RectMask>(object)) scope = AddScope({.outer = scope, .mask = mask, .maskRect = rect});
    }
    auto& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i) Collect(transform.GetChild(i).GetGameObject(), scope);
}

std::size_t Canvas::AddScope(const Scope& scope) {
    scopes_.push_back(scope);
    return scopes_.size() - 1;
}

// One pass is enough, since a scope is added after the one around it and so finds that one already
// updated. The first scope is its own outer one, hence the local copies, which are compared with
// the old values before they are stored. `blocksRaycasts` doesn't count as a change because the
// mesh doesn't contain it.
void Canvas::UpdateScopes() {
    for (auto& scope : scopes_) {
        auto& outer = scopes_[scope.outer];
        auto alpha = outer.alpha;
        auto clip = outer.clip;
        auto fade = outer.fade;
        scope.blocksRaycasts = outer.blocksRaycasts;
        if (scope.group) {
            alpha *= scope.group->alpha > 0 ? std::min(scope.group->alpha, 1.0f) : 0;   // also when it is no number
            scope.blocksRaycasts &= scope.group->blocksRaycasts;
        }
        if (scope.mask) {
            auto area = ScreenBounds(*scope.maskRect);
            // The clip is the overlap with the masks further out, but the fade is that of the
            // innermost mask alone.
            clip = {std::max(clip.x, area.x), std::max(clip.y, area.y), std::min(clip.z, area.XMax()), std::min(clip.w, area.YMax())};
            fade = std::max(0.0f, scope.mask->fade * ScaleOf(scope.mask->GetTransform().LocalToWorldMatrix()));
        }
        scope.isChanged = alpha != scope.alpha || clip != scope.clip || fade != scope.fade;
        scope.alpha = alpha;
        scope.clip = clip;
        scope.fade = fade;
    }
}

// The size and the scale are noted before the filling, so the next frame compares with them
// however the filling ends. The effects run last because they alter the finished mesh.
bool Canvas::UpdateMesh(Graphic& graphic) {
    graphic.AdvanceTint(Time::UnscaledDeltaTime());
    auto size = graphic.GetRectTransform().GetRect().Size();
    if (!graphic.isDirty_ && graphic.meshSize_ == size && graphic.meshScale_ == scale_) return false;
    graphic.isDirty_ = false;
    graphic.meshSize_ = size;
    graphic.meshScale_ = scale_;
    graphic.mesh_.Clear();
    Debug::Contain(typeid(graphic), [&] { graphic.OnPopulateMesh(graphic.mesh_); });
    for (auto& effect : graphic.GetGameObject().GetComponents<MeshEffect>())
        if (effect->IsActiveAndEnabled()) Debug::Contain(typeid(MeshEffect), [&] { effect->ModifyMesh(graphic.mesh_); });
    return true;
}

// The order matters: stacks and fitters set the sizes that the masks' clips and the graphics'
// meshes are made from.
void Canvas::Refresh() {
    auto fits = GetTransform().TreeVersion() == treeVersion_;   // whether the joined mesh has a range for each graphic's mesh
    if (!fits) Collect();
    for (auto& stack : stacks_)
        if (stack->NeedsArranging()) stack->Place();
    for (auto& fitter : fitters_) fitter->Fit();
    UpdateScopes();

    auto changed = !fits;
    for (auto& entry : entries_) {
        auto& graphic = *entry.graphic;
        auto meshChanged = UpdateMesh(graphic);
        // After the first mesh that doesn't fit its range the others are no longer written, as
        // joining will write them all. The loop still goes on, because every graphic's own mesh
        // must be up to date by then.
        if (meshChanged && fits) fits = mesh_.Replace(entry.range, graphic.mesh_, graphic.GetMaterial(), graphic.GetTexture());
        auto poseVersion = graphic.GetTransform().Version();
        entry.needsPlacing = meshChanged || scopes_[entry.scope].isChanged || entry.poseVersion != poseVersion;
        entry.poseVersion = poseVersion;
        changed |= entry.needsPlacing;
    }
    if (!changed) return;

    ++rebuildCount_;
    if (!fits) JoinMeshes();
    for (auto& entry : entries_)
        if (entry.needsPlacing) Place(entry);
}

void Canvas::JoinMeshes() {
    mesh_.Clear();
    for (auto& entry : entries_) {
        entry.range = mesh_.Append(entry.graphic->mesh_, entry.graphic->GetMaterial(), entry.graphic->GetTexture());
        // Clearing has dropped all pieces, so even a graphic that hasn't changed has to be placed.
        entry.needsPlacing = true;
    }
}

void Canvas::Place(Entry& entry) {
    auto& scope = scopes_[entry.scope];
    auto& toScreen = entry.graphic->GetTransform().LocalToWorldMatrix();
    entry.bounds = ScreenBounds(entry.graphic->GetRectTransform());
    mesh_.Place(entry.range, entry.graphic->mesh_, {toScreen, scope.alpha, scope.clip, scope.fade});
}

void Canvas::MarkTextsChanged() {
    for (auto& entry : entries_)
        if (std::ranges::any_of(entry.graphic->mesh_.pieces, [](auto& piece) { return piece.box.fill == UiFill::Glyph; }))
            entry.graphic->SetDirty();
}

GameObject* Canvas::FindObjectAt(const Vector2& screenPoint) const {
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        auto& graphic = *entry->graphic;
        auto& scope = scopes_[entry->scope];
        auto& clip = scope.clip;
        // The bounds are a quick first test. A square of 100 pixels turned by 45 degrees has
        // bounds about 141 wide, so the exact test of the rectangle below is still needed for
        // their corners.
        if (!entry->bounds.Contains(screenPoint) || !graphic.raycastTarget || !scope.blocksRaycasts) continue;
        if (!Rect{clip.x, clip.y, clip.z - clip.x, clip.w - clip.y}.Contains(screenPoint)) continue;
        // It may have been switched off since it was drawn.
        if (graphic.IsActiveAndEnabled() && !graphic.IsDestroyed() && graphic.GetRectTransform().Contains(screenPoint))
            return &graphic.GetGameObject();
    }
    return nullptr;
}

}
