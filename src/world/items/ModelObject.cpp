#include "world/items/ModelObject.h"
#include "core/EngineObjects.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/IGroundPart.h"
#include "world/dressing/DressingObject.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelDrop.h"
#include "world/manager/WorldManager.h"
#include <climits>

namespace game {

using namespace engine;

namespace {

constexpr int FramesBetweenSizeChecks = 60;
/// The width of a dive site. Nothing larger is built, whatever is asked for.
constexpr float LargestSize = 1000;

}

std::size_t IndexForVariant(int variant, std::size_t count) {
    // The smallest integer has no absolute value, so it takes its positive remainder.
    if (variant == INT_MIN) return (count - std::size_t(-std::int64_t(variant)) % count) % count;
    return std::size_t(std::abs(variant)) % count;
}

float SoundFirstSize(float size, const ModelDefinition& definition, const Ref<SceneHost>& holder) {
    auto isInTank = holder && holder->GetKind() != HostKind::DiveSite;
    if (size > 0 && size <= LargestSize && !isInTank) return size;
    return std::isnan(size) ? definition.minSize : Mathf::Clamp(size, definition.minSize, definition.maxSize);
}

ModelObject::ModelObject(const Ref<SceneHost>& owner, Ref<RigidModelDefinition> definition, ModelSpec spec)
    : definition_(std::move(definition)), hadOwner_(owner), variant_(spec.variant), dressingSource_(std::move(spec.dressing)) {
    SetHost(owner);
    built_ = false;
    size_ = spec.size;
    if (variant_ == INT_MIN) Debug::LogWarning("The variant number of " + definition_->name + " is out of range.");
}

void ModelObject::Await(AssetHandle<Object> load) {
    load_ = std::move(load);
    load_.OnCompleted(Bind<&ModelObject::OnAssetLoaded>(this));
}

void ModelObject::OnAssetLoaded(const AssetHandle<Object>& load) {
    // Another object may keep the load going after this one has released it.
    if (IsDestroyed() || !(load == load_)) return;
    auto host = GetHost();
    if (hadOwner_ && !Alive(host)) return EngineObjects::DeactivateAndDestroy(&GetGameObject());
    if (auto asset = load.Result()) {
        CheckFirstSize();
        Build(Alive(host) ? *host : *WorldManager::Instance()->GetDefaultSceneHost(), asset);
    }
    NotifyReady();
}

void ModelObject::CheckFirstSize() {
    auto sound = SoundFirstSize(size_, *definition_, holder_.Lock());
    if (sound == size_) return;
    ReportBadSize(size_);
    size_ = sound;
}

void ModelObject::ReportBadSize(float size) {
    if (badSizeReported_) return;
    badSizeReported_ = true;
    Debug::LogWarning(definition_->name + " can't have the size " + std::to_string(size) + ".");
}

void ModelObject::ApplyModel(SceneHost& owner, Ref<Mesh> mesh, std::span<const Ref<Mesh>> colliderMeshes, float mass) {
    RestoreAnchors(std::exchange(dressingSource_, {}));
    Initialize(owner, PartMotion::Dynamic);
    mass_ = mass;
    body_->SetMass(mass);
    ShowMesh(std::move(mesh));
    SetColliderMeshes(colliderMeshes);
    Rebuild();
    meshRenderer_->sharedMaterials = materials_;
    paintAllowed_ = definition_->paintAllowed;
    overlayForced_ = definition_->overlayForced;
    ShowOverlayLevel();
    built_ = true;
}

void ModelObject::ShowMesh(Ref<Mesh> mesh) {
    generatedMesh_ = std::move(mesh);
    meshFilter_->sharedMesh = generatedMesh_;
}

Ref<Material> ModelObject::CopyMaterial(const Material& original, const Ref<Texture>& colours, const Ref<Texture>& normals) const {
    auto material = New<Material>(original);
    material->SetTexture(ShaderProperties::MainTexture, colours);
    material->SetTexture(ShaderProperties::NormalTexture, normals);
    material->SetFloat(ShaderProperties::SurfaceValue, IsCoral() ? 1 : 0);
    return material;
}

void ModelObject::SetScatterSet(std::optional<ScatterSet> set) {
    scatterSet_ = set && set->settings ? std::move(set) : std::nullopt;
    if (scatterSet_) scatterSet_->parent = &GetTransform();
}

void ModelObject::SetSize(float size) {
    if (std::isnan(size)) return ReportBadSize(size);
    if (!built_ || !Alive(body_)) return;
    auto former = std::exchange(size_, ClampSize(size));
    if (Mathf::Approximately(former, size_)) return;
    const float foot = FootHeight();
    Resize();
    // The model is scaled about its middle, so it would hover or sink. What lay below the ground is as deep in proportion.
    const float buried = std::max(GroundHeight(GetPosition()) - foot, 0.0f);
    MoveTo(GetPosition() + Vector3::up * (foot + buried * (1 - size_ / former) - FootHeight()), GetRotation());
    ClearAnchors();
    dressing_.ClearObjects();
    dressing_.InvalidateSurface();
}

void ModelObject::PutDownAt(const Vector3& point) {
    if (built_ && Alive(body_) && GetHost()) ModelDrop(*this).LandAt(point);
}

float ModelObject::FootHeight() const {
    Physics::SyncTransforms();
    float lowest = Mathf::Infinity;
    for (auto& collider : colliders_) lowest = std::min(lowest, collider->GetBounds().Min().y);
    return colliders_.empty() ? GetPosition().y : lowest;
}

float ModelObject::GroundHeight(const Vector3& place) const {
    auto host = GetHost();
    auto hit = host && Alive(host->GetGround())
                   ? host->GetGround()->RaycastGround({{place.x, host->GetTopHeight(), place.z}, Vector3::down})
                   : std::nullopt;
    return hit ? hit->point.y : -Mathf::Infinity;
}

void ModelObject::SetOverlayLevel(float level) {
    overlayLevel_ = Mathf::Clamp01(level);
    ShowOverlayLevel();
}

void ModelObject::ShowOverlayLevel() {
    SetScatterHidden(IsScatterHidden());
    for (auto& material : materials_) {
        material->SetKeyword(ShaderKeywords::Weak, overlayLevel_ > 0.01f);
        material->SetFloat(ShaderProperties::Weakness, overlayLevel_);
    }
}

void ModelObject::SetScatterHidden(bool hidden) {
    if (auto& pieces = dressing_.OwnObject(); Alive(pieces)) pieces->GetGameObject().SetActive(!hidden);
}

void ModelObject::OnHostCleared() {
    DressablePart::OnHostCleared();
    dressingSuspended_ = true;
}

void ModelObject::OnHostRebuilt() {
    dressingSuspended_ = false;
    BuildDressing();
}

void ModelObject::BuildDressing() {
    if (!built_ || !Alive(generatedMesh_) || dressing_.IsBuilt()) return;
    dressing_.Build(*generatedMesh_, scatterSet_ ? &*scatterSet_ : nullptr);
    ModelObject::SetScatterHidden(IsScatterHidden());
}

/// The dressing stands still in the world, so it goes while the model moves, and comes back when the model and its scene are at rest.
void ModelObject::FollowWithDressing() {
    auto& pose = GetTransform().LocalToWorldMatrix();
    // A falling body keeps its pose in the frames between two fixed steps.
    auto isFalling = Alive(body_) && !body_->IsKinematic() && !body_->IsSleeping();
    const bool isStill = lastPose_ == pose && !isFalling;
    lastPose_ = pose;
    if (dressing_.HasMoved()) dressing_.ClearObjects();
    auto host = GetHost();
    if (isStill && !held_ && !dressingSuspended_ && host && host->AllPartsReady()) BuildDressing();
}

void ModelObject::Update() {
    FollowWithDressing();
    if (!built_ || Time::FrameCount() % FramesBetweenSizeChecks != 0) return;
    auto record = Record();
    auto host = GetHost();
    if (record && host && host->IsMemberActive()) SetSize(record->GetSize());
}

void ModelObject::Release() {
    built_ = false;
    DressablePart::Release();
    Addressables::Release(std::exchange(load_, {}));
}

}
