#include "creatures/prefabs/ModelHolder.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Time.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "rendering/RenderManager.h"
#include "rendering/RenderStateScope.h"
#include "world/ICreatureHolder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr int FramesPerGrowthRefresh = 60;

void ModelHolder::Adopt(GameObject& model, SkinnedMeshRenderer& skin) {
    auto& own = GetTransform();
    model.GetTransform().SetParent(&own);
    model_ = &model;
    skin_ = &skin;
    SetRotation(own.Rotation());
    SetPosition(own.Position());

    ApplyRest(paused_, suspended_);
    RefreshGrowth();
    RefreshLook();
    RefreshColours();
    if (Alive(host_)) host_->Contents().AddCollidersOf(this);
    OnSceneSettled();
}

SkinnedMeshRenderer* ModelHolder::Skin() const { return Alive(skin_) ? skin_.Get() : nullptr; }
Transform& ModelHolder::GetTransform() const { return Alive(model_) ? model_->GetTransform() : Component::GetTransform(); }
int ModelHolder::VertexCount() const { return Skin() ? skin_->sharedMesh->VertexCount() : 0; }
Ref<ICreatureHolder> ModelHolder::GetHolder() const { return holder_.Lock(); }
void ModelHolder::SetHolder(const Ref<ICreatureHolder>& holder) { holder_ = holder; }
void ModelHolder::SetHost(const Ref<SceneHost>& host) { host_ = host; }

void ModelHolder::SetSuspended(bool suspended) {
    suspended_ = suspended;
    if (Skin()) ApplyRest(paused_, suspended_);
}

void ModelHolder::SetPaused(bool paused) {
    paused_ = paused;
    if (Skin()) ApplyRest(paused_, suspended_);
    if (auto holder = GetHolder()) holder->SetFrozen(paused);
}

void ModelHolder::SetHighlighted(bool highlighted) {
    highlighted_ = highlighted;
    RefreshLook();
}

void ModelHolder::SetLayer(int layer) {
    layer_ = layer;
    RefreshLook();
}

void ModelHolder::ApplyPalette(const ColorRemapPalette& palette) {
    palette_ = palette.IsDefault() ? std::nullopt : std::optional(palette);
    RefreshColours();
}

void ModelHolder::OnSceneSettled() {
    if (!Skin() || !Alive(host_)) return;
    auto host = host_.Lock();
    const auto water = host->GetVolumeBounds();
    const auto point = std::exchange(wantedPlace_, {});
    auto pose = point ? FindPlaceNear(*host, *point) : std::nullopt;
    if (!pose) pose = FindPlace(*host, water).value_or(ScenePose{water.center, {}});
    SetRotation(pose->rotation);
    SetPosition(pose->position);
}

/// `FindPlace` takes the highest ground, which may be a branch far above the point. So the search begins close by, and widens until it
/// can find nothing nearer any more.
std::optional<ScenePose> ModelHolder::FindPlaceNear(const SceneHost& host, const Vector3& point) {
    const auto water = host.GetVolumeBounds();
    std::optional<ScenePose> nearest;
    float distance = water.Size().Magnitude();
    for (float reach = Reach(); reach < distance; reach *= 1.1f) {
        const auto part = Vector3::Min({reach, water.extents.y, reach}, water.extents);
        const Bounds centres{water.center, water.extents - part};
        const auto pose = FindPlace(host, {centres.ClosestPoint(point), part});
        const float itsDistance = pose ? reach + std::abs(pose->position.y - point.y) : distance;
        if (itsDistance >= distance) continue;
        nearest = pose;
        distance = itsDistance;
    }
    return nearest;
}

void ModelHolder::PlaceNear(const Vector3& point) {
    wantedPlace_ = point;
    OnSceneSettled();
}

void ModelHolder::PrepareForPortrait() {
    SetPaused(true);
    if (Skin()) skin_->SharedMaterial()->SetKeyword(ShaderKeywords::FixedPose, true);
}

void ModelHolder::Update() {
    if (!paused_ && !suspended_ && Time::FrameCount() % FramesPerGrowthRefresh == 0) RefreshGrowth();
}

void ModelHolder::RefreshGrowth() {
    auto holder = GetHolder();
    if (holder && Skin()) ApplyGrowth(std::min(holder->GetCapacity() / entry_->maxSize, 1.f));
}

void ModelHolder::RefreshLook() {
    if (!Skin()) return;
    skin_->SharedMaterial()->SetShaderPassEnabled(ShaderPasses::Highlight, highlighted_);
    if (layer_) skin_->GetGameObject().SetLayer(*layer_);
}

void ModelHolder::RefreshColours() {
    if (!Skin()) return;
    ShowRecoloured({});
    if (!palette_) return;

    auto original = skin_->SharedMaterial()->MainTexture();
    auto recoloured =
        New<RenderTexture>(RenderTextureDescriptor{.width = original->Width(), .height = original->Height(), .useMipMap = true});
    auto material = RenderManager::Instance()->blitMaterial;
    palette_->ApplyTo(*material);
    RenderStateScope state;
    Graphics::Blit(original, recoloured, material);
    ShowRecoloured(recoloured);
}

void ModelHolder::OnDestroy() {
    if (quitting_) return;
    auto holder = std::exchange(holder_, {}).Lock();
    if (holder) holder->SetOccupant({});
    // A portrait may have taken the model from below this object.
    Destroy(std::exchange(model_, {}));
    skin_ = {};
}

}
