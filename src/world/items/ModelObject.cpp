#include "world/items/ModelObject.h"
#include "base/ScopeExit.h"
#include "core/EngineObjects.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/IGroundPart.h"
#include "world/dressing/DressingObject.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <climits>

namespace game {

using namespace engine;

namespace {

constexpr int FramesBetweenSizeChecks = 60;
/// The width of a dive site. Nothing larger is built, whatever is asked for.
constexpr float LargestSize = 1000;
/// The part of a stone's size by which it may overlap others: stones lean against each other, and colliders are a little larger than they look.
constexpr float TouchDepth = 1 / 16.0f;

/// For a way out of others: what is below the model is the ground.
Vector3 WithoutFall(Vector3 way) {
    way.y = std::max(way.y, 0.0f);
    return way;
}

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
    constexpr int MaxPushes = 20, MaxSlides = 100, MaxLifts = 100;
    constexpr float SteepestRest = 0.7f;   // the y of the face's normal
    auto host = GetHost();
    if (!built_ || !Alive(body_) || !host) return;
    Physics::SyncTransforms();
    auto bounds = colliders_.front()->GetBounds();
    for (auto& collider : colliders_) bounds.Encapsulate(collider->GetBounds());
    const Vector3 foot(bounds.center.x, bounds.Min().y, bounds.center.z);
    // A model that doesn't fit between two panes is centred between them.
    const auto margin = Vector3::Min(bounds.extents, host->GetVolumeBounds().extents);
    auto wayTo = [&](Vector3 target) {
        host->ClampInside(target, {margin.x, 0, margin.z});
        target.y = std::max({target.y, GroundHeight(target), host->GetFloorHeight()});
        return target - foot;
    };

    auto way = wayTo(point);
    const bool isOnGround = point.y < GroundHeight(point) + size_ / 10;
    if (auto free = isOnGround ? FindFreeWay(point, wayTo) : std::nullopt) way = *free;
    else {
        for (int count = 0; count < MaxPushes; ++count) way = wayTo(foot + way + WithoutFall(WayOutOfOthers(way)));
        // Between others, or between one and the glass, only the way up is left.
        const float lift = host->GetVolumeBounds().Size().y / MaxLifts;
        for (int count = 0; count < MaxLifts && !IsClearAfter(way); ++count) way.y += lift;
    }
    // Plants and fish carry nothing.
    const auto& layers = host->GetWorld().Layers();
    body_->SetExcludeLayers(LayerMask::Of({layers.plantLayer, layers.creatureLayer}));
    ScopeExit restore([&] { body_->SetExcludeLayers({}); });
    const auto start = GetPosition();
    SetPose(start + way, GetRotation());
    for (int slide = 0; slide < MaxSlides; ++slide) {
        const auto below = SweepDown();
        if (!below) return;
        way.y -= below->distance;
        SetPose(start + way, GetRotation());
        if (below->normal.y > SteepestRest || As<TerrainCollider>(below->collider)) return;
        // A steep face carries nothing, so the model slides on along it.
        const auto outwards = Vector3(below->normal.x, 0, below->normal.z).Normalized();
        const auto further = wayTo(foot + way + outwards * (size_ / 5));
        if (!IsClearAfter(further - way)) return;   // something on the other side holds it
        way = further;
        SetPose(start + way, GetRotation());
    }
}

std::optional<Vector3> ModelObject::FindFreeWay(const Vector3& point, FunctionRef<Vector3(Vector3 target)> wayTo) const {
    constexpr int Rings = 15, Directions = 16;
    for (int ring = 0; ring <= Rings; ++ring) {
        for (int direction = 0; direction < (ring == 0 ? 1 : Directions); ++direction) {
            const auto turn = Quaternion::Euler(0, 360.0f * float(direction) / Directions, 0);
            auto target = point + turn * Vector3::back * (2 * size_ * float(ring) / Rings);
            target.y = GroundHeight(target);
            const auto way = wayTo(target);
            // A branch that spreads above the place may reach into the model's top.
            const auto wayOut = WayOutOfOthers(way, size_ / 4);
            if (wayOut.Magnitude() < size_ / 4 && WithoutFall(wayOut).Magnitude() < size_ * TouchDepth) return way;
        }
    }
    return {};
}

bool ModelObject::IsClearAfter(const Vector3& move) const {
    return WayOutOfOthers(move, size_ * TouchDepth).Magnitude() < size_ * TouchDepth;
}

Vector3 ModelObject::WayOutOfOthers(const Vector3& move, float enough) const {
    Vector3 longest;
    const QueryFilter items{LayerMask::Of({GetHost()->GetWorld().Layers().itemLayer}), QueryTriggerInteraction::Ignore};
    for (auto& collider : colliders_) {
        auto& pose = collider->GetTransform();
        const auto bounds = collider->GetBounds();
        for (auto& other : Physics::OverlapBox({bounds.center + move, bounds.extents}, items)) {
            if (As<TerrainCollider>(other) || std::ranges::find(colliders_, other) != colliders_.end()) continue;
            auto& otherPose = other->GetTransform();
            auto overlap = Physics::ComputePenetration(*collider, pose.Position() + move, pose.Rotation(), *other, otherPose.Position(),
                                                       otherPose.Rotation());
            if (overlap && overlap->distance > longest.Magnitude()) longest = overlap->direction * overlap->distance;
            if (longest.Magnitude() >= enough) return longest;
        }
    }
    return longest;
}

float ModelObject::FootHeight() const {
    Physics::SyncTransforms();
    float lowest = Mathf::Infinity;
    for (auto& collider : colliders_) lowest = std::min(lowest, collider->GetBounds().Min().y);
    return colliders_.empty() ? GetPosition().y : lowest;
}

float ModelObject::GroundHeight(const Vector3& place) const {
    auto host = GetHost();
    auto ground = host && Alive(host->GetGround()) ? host->GetGround()->GetFirstItemIfReady() : nullptr;
    if (!ground) return -Mathf::Infinity;
    auto hit = ground->Raycast({{place.x, host->GetTopHeight(), place.z}, Vector3::down}, 2 * host->GetVolumeBounds().Size().y);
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
