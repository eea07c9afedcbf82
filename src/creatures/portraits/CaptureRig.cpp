#include "creatures/portraits/CaptureRig.h"
#include "core/EngineObjects.h"
#include "creatures/fins/FinCloth.h"
#include "creatures/fish/Creature.h"
#include "creatures/portraits/PortraitCamera.h"
#include "creatures/portraits/PortraitMarks.h"
#include "creatures/portraits/WithoutWater.h"
#include "engine/view/RenderSettings.h"

namespace game {

using namespace engine;

namespace {

constexpr Color AmbientLight{0.35f, 0.35f, 0.35f, 1};
constexpr Color Background{0.121f, 0.24f, 0.349f, 0};

/// The box around a portrait's subject. It always reaches to the origin.
struct CaptureBounds {
    Vector3 min{0.001f, 0.001f, 0.001f};
    Vector3 max{-0.001f, -0.001f, -0.001f};
    bool hasLiveMesh = false;
    bool fromBones = false;

    void Include(const Vector3& point) {
        min = Vector3::Min(min, point);
        max = Vector3::Max(max, point);
    }
    Vector3 Centre() const { return (min + max) / 2; }
};

/// `holder` is the mesh's filter or skinned renderer.
void AccumulateBounds(const Ref<Mesh>& mesh, const Component& holder, CaptureBounds& bounds) {
    constexpr float RoomAroundBones = 1.4f;
    const auto& object = holder.GetGameObject();
    if (object.GetComponent<LiveMesh>()) {
        if (!Alive(mesh) || !dynamic_cast<const MeshFilter*>(&holder)) return;
        bounds.Include(mesh->bounds.Min());
        bounds.Include(mesh->bounds.Max());
        bounds.hasLiveMesh = true;
    } else if (auto chain = object.GetComponent<BoneChain>()) {
        for (const auto& bone : chain->bones) bounds.Include(bone->Position() * RoomAroundBones);
        bounds.fromBones = true;
    } else if (Alive(mesh)) {
        for (const auto& vertex : mesh->Vertices()) bounds.Include(holder.GetTransform().TransformPoint(vertex));
    }
}

template <class Holder> void Gather(const GameObject& root, int layer, CaptureBounds& bounds) {
    for (const auto& holder : root.GetComponentsInChildren<Holder>()) {
        holder->GetGameObject().SetLayer(layer);
        AccumulateBounds(holder->sharedMesh, *holder, bounds);
    }
}

/// Moves each mesh filter, and the parent of each skinned renderer, along its own axes. None moves twice.
void ShiftMeshes(const GameObject& root, const Vector3& shift) {
    std::vector<Transform*> moved;
    auto move = [&](Transform* transform) {
        if (!transform || std::ranges::count(moved, transform) > 0) return;
        moved.push_back(transform);
        transform->SetPosition(transform->Position() + transform->Rotation() * shift);
    };
    for (const auto& filter : root.GetComponentsInChildren<MeshFilter>()) move(&filter->GetTransform());
    for (const auto& renderer : root.GetComponentsInChildren<SkinnedMeshRenderer>()) move(renderer->GetTransform().Parent());
}

float LargestFaceDiagonal(const Vector3& size) {
    return std::max({std::hypot(size.x, size.z), std::hypot(size.x, size.y), std::hypot(size.y, size.z)});
}

}

Ref<CaptureRig> CaptureRig::Create(GameObject& host, Options options, const Ref<ISceneCreature>& target,
                                   const Ref<RenderTexture>& texture) {
    auto rig = host.AddComponent<CaptureRig>(options, target, texture);
    if (target) target->SetPaused(true);
    rig->PrepareCapture();
    if (rig->continuous_) {
        rig->StartCoroutine([&self = *rig] {
            self.Render();
            return Wait::NextFrame();
        });
    } else {
        rig->Render();
    }
    return rig;
}

CaptureRig::CaptureRig(Options options, const Ref<ISceneCreature>& target, const Ref<RenderTexture>& texture)
    : options_(options),
      target_(target),
      ownsTexture_(!Alive(texture)),
      texture_(ownsTexture_ ? RenderTexture::GetTemporary(DefaultSize, DefaultSize, 16) : texture) {}

Ref<FinCloth> CaptureRig::GetTargetSource() const {
    auto fish = As<Creature>(target_.Lock());
    return Alive(fish) ? fish->Look().GetPartsModel() : nullptr;
}

void CaptureRig::PrepareCapture() {
    auto layer = RenderManager::Instance()->Profile().thumbnails.layer;
    auto target = target_.Lock();
    CaptureBounds bounds;
    if (target) target->PrepareForPortrait();
    if (auto fins = GetTargetSource()) {
        fins->SyncParticles();
        fins->FitBounds();
        Gather<MeshFilter>(fins->GetGameObject(), layer, bounds);
    }
    Gather<MeshFilter>(GetGameObject(), layer, bounds);
    Gather<SkinnedMeshRenderer>(GetGameObject(), layer, bounds);
    continuous_ = bounds.hasLiveMesh;

    auto size = bounds.max - bounds.min;
    if (bounds.fromBones) {
        ShiftMeshes(GetGameObject(), -bounds.Centre());
        framingSize_ = LargestFaceDiagonal(size) / 2;
    } else if (!target) {
        framingSize_ = LargestFaceDiagonal(Vector3::Max(bounds.max, -bounds.min));
    } else {
        target->GetTransform().SetPosition(-bounds.Centre());
        framingSize_ = 0.55f * std::max({size.x, size.y, size.z});
    }
}

void CaptureRig::RenderCapture() {
    auto manager = RenderManager::Instance();
    WithoutWater scope{manager->surfaceDetailKeyword, manager->lightEffectsKeyword, manager->simpleShadingKeyword,
                       manager->fineShadingKeyword,   manager->diveSiteKeyword,     manager->diveWaterKeyword,
                       manager->outsideCaptureKeyword};
    RenderSettings::Current().ambientLight = AmbientLight;
    PortraitCamera camera(*manager, manager->Profile().thumbnails.layer,
                          {.halfHeight = framingSize_, .distance = framingSize_ + 1, .far = 2 * framingSize_ + 1, .rotation = rotation_});
    if (auto fins = GetTargetSource()) {
        fins->frozen = true;
        fins->GetTransform().SetPositionAndRotation(Vector3::zero, Quaternion::identity);
        fins->SetViewer(&camera.GetTransform());
        fins->SyncParticles();
        fins->FitBounds();
    }
    camera.Render(texture_, Background);
}

void CaptureRig::SetSubjectActive(bool active) {
    if (continuous_) return;
    GetGameObject().SetActive(active);
    // A fish's fins are no children of it. Left active, they would hang in every other portrait.
    if (auto fins = GetTargetSource()) fins->GetGameObject().SetActive(active);
}

void CaptureRig::Render() {
    SetSubjectActive(true);
    try {
        RenderCapture();
    } catch (...) {
        SetSubjectActive(false);
        throw;
    }
    SetSubjectActive(false);
}

void CaptureRig::Refresh() {
    if (!continuous_) Render();
}

void CaptureRig::Rotate(const Vector3& angles) {
    rotation_ = rotation_ * Quaternion::Inverse(Quaternion::Euler(angles));
    Refresh();
}

void CaptureRig::OnDestroy() {
    StopAllCoroutines();
    if (ownsTexture_) RenderTexture::ReleaseTemporary(texture_);
    ownsTexture_ = false;
    EngineObjects::DeactivateAndDestroy(&GetGameObject());
}

}
