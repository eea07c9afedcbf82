/*
 * Grows a clump of plants once its textures have loaded, and keeps it standing, apart from its
 * neighbours and swaying. Moves change the object's transform first; the rig then settles on the
 * ground, and if that shifts it, the plants are freed for a moment to bend. Whether they sway
 * depends on two things: a pin, kept in `kinematic_`, and the passing reasons gathered in
 * `StandsStill`. A new size replaces the whole rig, so whatever must outlast it is kept in the
 * object's own fields.
 */
#include "world/items/RiggedModelObject.h"
#include "core/EngineObjects.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "plants/clumps/PlantClump.h"
#include "plants/clumps/PlantRenderer.h"
#include "world/AppearanceEntry.h"
#include "world/IGroundPart.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/items/ModelObject.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

constexpr int FramesBetweenReads = 60;
constexpr int MaxPlacementAttempts = 100;
constexpr int MaxPushPasses = 10;
constexpr float SecondsToBend = 1.5f;
/// So many may sway in the smallest tank.
constexpr float MinSwayingSegments = 1000;
/// Keeps the room that a clump needs from touching the level ground on which it stands.
constexpr float GroundClearance = 0.05f;

float SeparationRadiusOf(const PlantClumpSettings& settings) {
    auto kind = settings.plantSettings.front()->kind;
    return settings.maxSpread * (kind == PlantKind::SplitStem ? 3 : kind == PlantKind::EvenStem ? 2 : 1.5f);
}

}

Ref<RiggedModelObject> RiggedModelObject::Create(const Ref<SceneHost>& owner, const Ref<RigModelDefinition>& definition, float size,
                                                 int variant) {
    auto object = New<GameObject>("Clump " + definition->name)->AddComponent<RiggedModelObject>(owner, definition, size, variant);
    object->load_ = Addressables::LoadAssetAsync<PlantTextureSet>(definition->assetAddress);
    object->load_.OnCompleted(Bind<&RiggedModelObject::OnAssetLoaded>(object.Get()));
    return object;
}

RiggedModelObject::RiggedModelObject(const Ref<SceneHost>& owner, const Ref<RigModelDefinition>& definition, float size, int variant)
    : definition_(definition), variant_(variant) {
    SetHost(owner ? owner : WorldManager::Instance()->GetDefaultSceneHost());
    built_ = false;
    size_ = size;
}

std::int32_t RiggedModelObject::GetGroups() const { return definition_->groups; }

bool RiggedModelObject::IsLightingOptionOn() { return WorldManager::Instance()->Options().Values().continuousReflections; }

// The rig

void RiggedModelObject::OnAssetLoaded(const AssetHandle<PlantTextureSet>& load) {
    // Another object may keep the load going after this one has released it.
    if (IsDestroyed() || !(load == load_)) return;
    if (!Alive(GetHost())) return EngineObjects::DeactivateAndDestroy(&GetGameObject());
    asset_ = load.Result();
    if (asset_) {
        size_ = SoundFirstSize(size_, *definition_, holder_.Lock());
        overlayForced_ = true;
        buildValue_ = 1;
        BuildRig();
    }
    if (built_) OnBuilt();
    NotifyReady();
}

void RiggedModelObject::BuildRig() {
    // The rig is built with the object at the origin and unrotated. The pose is read beforehand
    // and put back even if the build fails.
    auto position = GetPosition();
    auto rotation = GetRotation();
    GetTransform().SetPositionAndRotation(Vector3::zero, Quaternion::identity);
    rig_ = GetGameObject().AddComponent<PlantClump>();
    rig_->Build(definition_->rigSettings, variant_, size_, *asset_);
    GetTransform().SetPositionAndRotation(position, rotation);
    built_ = rig_->IsBuilt();
    if (!built_) return DestroyRig();

    visual_ = rig_->RendererObject();
    skinnedRenderer_ = rig_->GetMeshRenderer();
    separationRadius_ = SeparationRadiusOf(*definition_->rigSettings);
    capsuleHeight_ = size_ * 0.25f;
    // A new rig knows nothing of the state set on the former one, or before the textures came, so
    // it is applied again here.
    rig_->SetWilt(overlayLevel_);
    rig_->SetHighlighted(held_);
    ShowCoating(coating_, coatingAmount_);
    // Needs the finished rig, whose bodies it counts. The answer holds until the next build, even
    // if other clumps leave in the meantime.
    isInCrowd_ = FindsCrowd();
    if (isInCrowd_) rig_->TouchOnlyCreatures();
    if (StandsStill()) SetKinematicUnlessHeld(true);
}

void RiggedModelObject::DestroyRig() {
    // The field is emptied first. The rig goes immediately rather than at the end of the frame,
    // since `SetSize` adds the next one right away.
    auto rig = std::exchange(rig_, {});
    if (!Alive(rig)) return;
    DestroyImmediate(rig->RootBody());
    DestroyImmediate(rig);
    auto& transform = GetTransform();
    // Backwards, so that a removed child can't shift the indices still to come.
    for (auto index = transform.ChildCount() - 1; index >= 0; --index)
        EngineObjects::DeactivateAndDestroy(&transform.GetChild(index).GetGameObject());
}

void RiggedModelObject::SetSize(float size) {
    // NaN would pass through the clamp and the comparison below.
    if (!rig_ || std::isnan(size)) return;
    auto former = std::exchange(size_, Mathf::Clamp(size, definition_->minSize, definition_->maxSize));
    // Compares clamped sizes: with a maximum of 5, asking a clump of size 5 for 7 doesn't build it
    // again.
    if (Mathf::Approximately(former, size_)) return;
    auto isHidden = !visual_->IsActiveSelf();
    DestroyRig();
    BuildRig();
    SetVisualHidden(isHidden);
    MoveConstrained(GetPosition());
    // Must follow `MoveConstrained`, which may free the plants to bend. Pinning also ends that
    // bending.
    SetKinematic(true);
    RefreshRigBones();
}

void RiggedModelObject::Update() {
    if (!built_ || Time::FrameCount() % FramesBetweenReads != 0) return;
    auto host = GetHost();
    if (host) rig_->ApplyFlow([&](const Vector3& place) { return host->Flow().GetCurrentAt(place); });
    auto record = Record();
    if (kinematic_ || !record || !host || !host->IsMemberActive()) return;
    // Returns early if the size is nearly the same. Otherwise it leaves the clump pinned, which is
    // how the next step knows that it has grown.
    SetSize(record->GetSize());
    // A plant that has grown by itself goes on swaying and growing.
    if (!kinematic_) return;
    // The pin has to go first, because `SetKinematicUnlessHeld` does nothing while it is set.
    kinematic_ = false;
    SetKinematicUnlessHeld(StandsStill());
}

void RiggedModelObject::Release() {
    built_ = false;
    auto rig = std::exchange(rig_, {});
    if (rig) rig->ReleaseResources();
    asset_ = {};
    SkinnedScenePart::Release();
    // The load is let go last, after the rig and the reference to its textures.
    Addressables::Release(std::exchange(load_, {}));
}

// The pose

void RiggedModelObject::SetPose(const Vector3& position, const Quaternion& rotation) {
    // Also works before the rig exists, as `BuildRig` keeps the pose that it finds in the
    // transform. With a single pass, giving way to one clump may still lead into another.
    auto free = position;
    PushApart(free);
    GetTransform().SetPositionAndRotation(free, rotation);
    if (!rig_) return;
    rig_->RootBody()->SetPosition(free);
    rig_->RootBody()->SetRotation(rotation);
}

void RiggedModelObject::SetPoseAndSync(const Vector3& position, const Quaternion& rotation) {
    GetTransform().SetPositionAndRotation(position, rotation);
    baseHeight_ = position.y;
    // Lets physics queries see the new pose before the next simulation step.
    Physics::SyncTransforms();
}

void RiggedModelObject::MoveConstrained(const Vector3& target) {
    auto position = target;
    auto host = GetHost();
    // Giving way may lead out of the host, and clamping may lead back into a clump, so both repeat
    // until neither changes anything. After 10 passes clumps may still overlap, but the clamp has
    // had the last word. Without a host the target is taken as it is.
    for (int pass = 0; host && pass < MaxPushPasses; ++pass) {
        auto pushed = PushApart(position);
        auto corrected = host->ClampInside(position, {separationRadius_, 0, separationRadius_});
        if (!pushed && !corrected) break;
    }
    GetTransform().SetPosition(position);
    EvaluateRig();
}

void RiggedModelObject::RotateBy(const Vector3& eulerAngles) {
    GetTransform().SetRotation(GetRotation() * Quaternion::Euler(0, eulerAngles.y, 0));
    EvaluateRig();
}

void RiggedModelObject::SetRotation(const Quaternion& rotation) {
    GetTransform().SetRotation(rotation);
    EvaluateRig();
    PlacedItem::SetRotation(rotation);
}

bool RiggedModelObject::PushApart(Vector3& position) const {
    auto host = GetHost();
    if (!host) return false;
    auto pushed = false;
    for (auto& item : host->Contents().SceneObjects()) {
        auto other = As<RiggedModelObject>(item);
        if (!Alive(other) || other.Get() == this) continue;
        auto away = position - other->GetPosition();
        away.y = 0;
        // With radii of 1.2 and 0.8 and centres 1.5 apart, the overlap is 0.5, and the position
        // moves that far away. Height doesn't count, so clumps at different levels push each other
        // too.
        auto overlap = other->separationRadius_ + separationRadius_ - away.Magnitude();
        if (overlap <= 0) continue;
        position += away.Normalized() * overlap;
        pushed = true;
    }
    return pushed;
}

bool RiggedModelObject::TryDropPlace(const PhysicsScene& scene, const DropRequest& request, SeededRandom& random) {
    if (!rig_) return false;
    // `HasRoom` looks for solid things, among which the clump itself mustn't count. Only success
    // makes it solid again.
    SetCollidersSolid(false);
    for (int attempt = 0; attempt < MaxPlacementAttempts; ++attempt) {
        SetPose(RandomDropPoint(request.area, size_, random), GetRotation());
        // Settles the plants before `AllOnTerrain` asks what they stand on.
        EvaluateRig();
        if (!(rig_->AllOnTerrain() || request.belowTopOnly) || !HasRoom(scene)) continue;
        SetCollidersSolid(true);
        return true;
    }
    return false;
}

bool RiggedModelObject::HasRoom(const PhysicsScene& scene) const {
    // The capsule is given by the centres of its end spheres. At height 0, with radius 0.6 and
    // size 4, they lie at 0.65 and 1.65, so the room tested reaches from 0.05 to 2.25.
    auto bottom = GetPosition() + Vector3::up * (separationRadius_ + GroundClearance);
    return !scene.Check(CapsuleVolume{bottom, bottom + Vector3::up * capsuleHeight_, separationRadius_},
                        {WorldManager::Instance()->Layers().SolidMask(), QueryTriggerInteraction::Ignore});
}

void RiggedModelObject::EvaluateRig() {
    auto host = GetHost();
    if (!rig_ || !host) return;
    auto hasMoved = rig_->SettleOnGround({
        .probeTop = host->GetTopHeight(),
        .fallbackHeight = host->GetFloorHeight(),
        .groundLayer = host->GetWorld().Layers().itemLayer,   // the terrain's too
    });
    // `FollowGround` also comes when something elsewhere has changed; a clump that hasn't shifted
    // keeps its pin.
    if (hasMoved) BendIn();
}

void RiggedModelObject::BendIn() {
    auto host = GetHost();
    if (!rig_ || !host || host->Contents().IsPaused() || isInCrowd_) return;
    SetKinematic(false);
    // Set after `SetKinematic`, which resets it to zero.
    bendingSeconds_ = SecondsToBend;
}

void RiggedModelObject::RefreshRigPose() {
    if (rig_) rig_->AlignPlants();
}

void RiggedModelObject::RefreshRigBones() {
    if (rig_) rig_->RestorePoses();
}

// Physics

void RiggedModelObject::FixedUpdate() {
    auto host = GetHost();
    if (!rig_ || !host) return;
    rig_->Swing(host->Flow().WobbleSpeed(), Time::FixedDeltaTime());
    if (bendingSeconds_ <= 0) return;
    bendingSeconds_ -= Time::FixedDeltaTime();
    // Runs once, in the step that uses up the time. The pin was lifted by `BendIn`, so the plants
    // go on swaying unless the host or the crowd holds them still.
    if (bendingSeconds_ <= 0) SetKinematicUnlessHeld(StandsStill());
}

void RiggedModelObject::SetCollidersSolid(bool solid) {
    if (rig_) rig_->SetSolid(solid);
}

void RiggedModelObject::SetKinematic(bool on) {
    if (!rig_) return;
    // Remembers the pin, which later calls of `SetKinematicUnlessHeld` respect.
    kinematic_ = on;
    bendingSeconds_ = 0;
    rig_->SetKinematic(on);
}

void RiggedModelObject::SetKinematicUnlessHeld(bool on) {
    // "Held" means pinned here, not held by the player. The pin itself isn't changed, so the end
    // of a pause doesn't free a pinned clump.
    if (rig_ && !kinematic_) rig_->SetKinematic(on);
}

void RiggedModelObject::SetEditing(bool editing) {
    if (editing_ == editing) return;
    editing_ = editing;
    // `StandsStill` reads `editing_`, so the field is set before. A clump stays still after
    // editing if the host is paused.
    SetKinematicUnlessHeld(StandsStill());
}

bool RiggedModelObject::StandsStill() const {
    auto host = GetHost();
    return editing_ || isInCrowd_ || (host && host->Contents().IsPaused());
}

bool RiggedModelObject::FindsCrowd() const {
    auto host = GetHost();
    if (!host) return false;
    std::size_t swaying = 0;
    for (auto& item : host->Contents().SceneObjects()) {
        auto other = As<RiggedModelObject>(item);
        // Clumps that already stand still because of the crowd cost nothing here, and unbuilt ones
        // have no bodies to count.
        if (Alive(other) && other.Get() != this && other->rig_ && !other->isInCrowd_) swaying += other->rig_->Bodies().size();
    }
    auto size = host->GetVolumeBounds().Size();
    // A floor of 10 by 10 allows 1000 segments, one of 50 by 40 allows 2000, and one of 200 by 100
    // is cut to `maxSwayingSegments`, 12000 by default.
    auto limit = std::min(std::max(size.x * size.z, MinSwayingSegments), float(maxSwayingSegments));
    return float(swaying + rig_->Bodies().size()) > limit;
}

// The look

void RiggedModelObject::SetHeld(bool held) {
    // Replaces the base behaviour: the highlight changes, but the body is neither frozen nor
    // dropped.
    held_ = held;
    if (rig_) rig_->SetHighlighted(held);
}

void RiggedModelObject::SetOverlayLevel(float level) {
    overlayLevel_ = Mathf::Clamp01(level);
    if (rig_) rig_->SetWilt(overlayLevel_);
}

void RiggedModelObject::ApplyAppearance() {
    auto record = Record();
    if (!rig_ || !record) return;
    auto key = record->AppearanceKey();
    // An empty key leaves the present coating as it is.
    if (!key.empty()) ShowCoating(ModelLibrary::GetInstance()->TryGetObject(key), record->AppearanceAmount());
}

void RiggedModelObject::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                         float secondAmount) {
    // Amounts of 0.3 and 0.5 show the second coating at 0.8. In a tie the first one wins.
    ShowCoating(firstAmount >= secondAmount ? first : second, firstAmount + secondAmount);
}

void RiggedModelObject::ShowCoating(const Ref<AppearanceEntry>& coating, float amount) {
    // Kept even without a rig, so that `BuildRig` can show it later.
    coating_ = coating;
    coatingAmount_ = amount;
    if (!rig_) return;
    if (coating) rig_->SetOverlayTexture(coating->texture);
    // Without a coating the former texture stays set, but an amount of 0 hides it.
    rig_->SetOverlay(coating ? amount : 0);
}

}
