#include "creatures/fish/Creature.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/look/CreaturePartsView.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "rendering/RenderManager.h"
#include "world/ICreatureHolder.h"
#include "world/hosts/InterestPoint.h"
#include "world/hosts/SceneHost.h"
#include "world/hosts/tank/TankPlacement.h"

namespace game {

using namespace engine;

static constexpr int FramesPerWeaknessRefresh = 60;
static constexpr float MinScaleChange = 0.01f;

Ref<Creature> Creature::Create(const Ref<FishDesign>& design, const Ref<RenderProfile>& profile, float size, int seed) {
    design->Rebuild();
    auto object = New<GameObject>("Fish " + design->name);
    try {
        object->SetLayer(profile->creatureLayer);
        auto creature = object->AddComponent<Creature>(design, profile, size, seed);
        creature->Assemble();
        return creature;
    } catch (...) {
        DestroyImmediate(object);
        throw;
    }
}

Creature::Creature(Ref<FishDesign> design, Ref<RenderProfile> profile, float size, int seed)
    : design_(std::move(design)),
      profile_(std::move(profile)),
      seed_(profile_->variationEnabled ? seed : 0),
      random_(seed_),
      measures_(*design_, size),
      textureKey_(RenderManager::KeyFor(design_->name, seed_)),
      meshKey_(RenderManager::SizedKeyFor(design_->name, seed_, measures_.BaseSize())) {}

Creature::~Creature() = default;

void Creature::Assemble() {
    CreatureBuildData build(*design_, *profile_, measures_.BaseSize());
    body_ = std::make_unique<CreatureBody>(*this, build);
    look_ = std::make_unique<CreatureLook>(*this, build);
    brain_ = std::make_unique<CreatureBrain>(*this);
}

CreatureBody& Creature::Body() const {
    if (!body_) throw NullReferenceError("The fish has no body.");
    return *body_;
}

Transform& Creature::MidTransform() const { return Body().Chain().MidTransform(); }

CreatureLook& Creature::Look() const {
    if (!look_) throw NullReferenceError("The fish has no look.");
    return *look_;
}

CreatureBrain& Creature::Brain() const {
    if (!brain_) throw NullReferenceError("The fish has no brain.");
    return *brain_;
}

bool Creature::IsOutclassedBy(const Creature& other) const {
    return other.design_->temperament.comparisonTrait > design_->temperament.comparisonTrait &&
           other.measures_.CurrentSize() >= measures_.CurrentSize();
}

void Creature::SetPosition(const Vector3& position) {
    Body().TeleportTo(position);
    SyncFins();
}

void Creature::SetRotation(const Quaternion& rotation) {
    Body().RotateTo(rotation);
    SyncFins();
}

void Creature::PlaceInHost() {
    auto host = GetHost();
    auto pose = (host ? host->FindFreePose(measures_.GetLocalBounds()) : std::nullopt).value_or(ScenePose());
    if (auto& zone = Brain().Wandering().GetInterestPoint(); host && zone)
        pose = {zone->GetPosition(), Quaternion::Euler(0, Random::Value() * 360, 0)};
    Body().TeleportTo(pose.position);
    Body().RotateTo(pose.rotation);
    if (frozen_) {
        SetFrozen(false);
        SetFrozen(true);
    }
    ResetState();
    SyncFins();
}

void Creature::PlaceNear(const Vector3& point) {
    auto host = GetHost();
    auto pose = host ? TankPlacement::FindFreePoseNear(*host, measures_.GetLocalBounds(), point) : std::nullopt;
    if (!pose) return;
    SetPosition(pose->position);
    SetRotation(pose->rotation);
}

void Creature::EnterZone(const Ref<InterestPoint>& zone) {
    Brain().Wandering().SetInterestPoint(zone);
    PlaceInHost();
}

/// Without this a moved fish drags its fins from the old place, and a frozen one leaves them there.
void Creature::SyncFins() {
    if (auto* fins = Look().PartsView()) fins->SyncWithBones();
}

Ref<SceneHost> Creature::GetHost() const { return Alive(host_) ? host_.Lock() : Ref<SceneHost>(); }
void Creature::SetHost(const Ref<SceneHost>& host) { host_ = host; }
Ref<ICreatureHolder> Creature::GetHolder() const { return holder_.Lock(); }
void Creature::SetHolder(const Ref<ICreatureHolder>& holder) { holder_ = holder; }

void Creature::SetScale(float scale) {
    if (!std::isfinite(scale) || scale <= 0) throw ArgumentRangeError("A fish's scale must be positive.");
    if (std::abs(measures_.Scale() - scale) <= MinScaleChange) return;
    measures_.SetScale(scale);
    Body().Resize();
    if (auto* fins = Look().PartsView()) fins->ApplyScale();
}

void Creature::SetFrozen(bool frozen) {
    frozen_ = frozen;
    Body().SetFrozen(frozen);
    if (auto holder = GetHolder()) holder->SetFrozen(frozen);
}

void Creature::SetHeld(bool held) {
    if (held == held_) return;
    held_ = held;
    // A fish that is let go while it is frozen stays where it is.
    Body().SetFrozen(frozen_);
    Body().SetCollisionsOff(held);
}

void Creature::SetGrabbed(bool grabbed) {
    grabbed_ = grabbed;
    if (grabbed) Brain().Reset();
}

// A host notifies all of its creatures, also one that was destroyed without being removed.
void Creature::ResetState() {
    if (brain_) brain_->Reset();
    senses_.ClearNearby();
}

void Creature::Signal() {
    if (brain_) brain_->TryStartle();
}

void Creature::TurnAwayFrom(const Vector3& point) { Brain().TurnAwayFrom(point); }

void Creature::Startle() { Brain().Startle(); }

void Creature::SetHidden(bool hidden) {
    Look().SetHidden(hidden);
    Body().SetCollisionsOff(hidden);
    Body().SetFrozen(hidden || frozen_);
}

void Creature::SetWeakness(float weakness) {
    weakness_ = Mathf::Clamp01(weakness);
    Look().ShowWeakness(weakness_);
}

bool Creature::CanInteract() const {
    auto holder = GetHolder();
    return weakness_ < SpentWeakness && holder && holder->CanInteract(0);
}

void Creature::ApplyFixedPose() {
    Look().ApplyFixedPose();
    Body().Face().UpdateMouth(0.5f);
}

void Creature::SetCamera(Camera& camera) { Look().SetViewer(camera.GetTransform()); }

void Creature::FixedUpdate() {
    if (frozen_) return;
    if (!held_) Brain().FixedTick();
    auto intent = Brain().Intent();
    if (auto* host = host_.Peek(); !held_ && Alive(host)) Body().Steer(intent, *host);
    if (auto* fins = Look().PartsView()) fins->FixedStep(intent.speed);
}

void Creature::Update() {
    if (held_) return;
    if (!frozen_) animation_.Update(Brain().Intent());
    Body().UpdateFace();
    if (!frozen_ && Time::FrameCount() % FramesPerWeaknessRefresh == 0) RefreshWeakness();
}

void Creature::RefreshWeakness() {
    auto holder = GetHolder();
    auto host = GetHost();
    if (holder && host && host->IsMemberActive()) SetWeakness(holder->GetWeakness());
}

void Creature::LateUpdate() {
    if (auto* fins = Look().PartsView()) fins->LateStep();
}

void Creature::OnDestroy() {
    if (quitting_) return;
    // The holder is notified first, while it can still read the fish.
    auto holder = std::exchange(holder_, {}).Lock();
    if (holder) holder->SetOccupant({});
    // Ending the tasks frees a prey that it has grabbed.
    if (brain_) brain_->Tasks().ClearAboveBottom();
    brain_.reset();
    if (look_) look_->Release();
    look_.reset();
    body_.reset();
}

}
