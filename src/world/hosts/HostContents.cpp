#include "world/hosts/HostContents.h"
#include "core/EngineObjects.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "rendering/RenderManager.h"
#include "world/ICreatureFactory.h"
#include "world/ICreatureHolder.h"
#include "world/IGroundPart.h"
#include "world/cameras/CameraRig.h"
#include "world/dressing/DressingObject.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr std::size_t FramesBetweenDetailUpdates = 10;

template <class T> bool Holds(const std::vector<Ref<T>>& members, const Ref<T>& member) {
    return std::ranges::find(members, member) != members.end();
}

template <class T> void DestroyMember(const Ref<T>& member) {
    if (Alive(member)) EngineObjects::DeactivateAndDestroy(&member->GetGameObject());
}

template <class T> Ref<T> OwnerOf(const Map<Ref<Collider>, Ref<T>>& owners, const Ref<Collider>& collider) {
    auto owner = owners.TryGetValue(collider);
    return owner ? *owner : nullptr;
}

/// Goes by the map, since the owner may have exchanged or destroyed its colliders.
template <class T> void RemoveCollidersOf(Map<Ref<Collider>, Ref<T>>& owners, const Ref<T>& owner) {
    std::vector<Ref<Collider>> colliders;
    for (auto [collider, itsOwner] : owners)
        if (itsOwner == owner) colliders.push_back(collider);
    for (auto& collider : colliders) owners.Remove(collider);
}

}

HostContents::HostContents(SceneHost& host) : host_(host) {}

HostContents::~HostContents() = default;

// Creatures

void HostContents::AddCreature(const Ref<ISceneCreature>& creature) {
    if (Holds(creatures_, creature)) return;
    auto& rig = host_.GetWorld().GetCameraRig();
    rig.SetTarget({});
    AddCreature(creature, rig.GetCamera());
}

void HostContents::AddCreature(const Ref<ISceneCreature>& creature, Camera& camera) {
    if (Holds(creatures_, creature)) return;
    creature->SetHost(&host_);
    creature->SetHolder({});
    creatures_.push_back(creature);
    creatureVertexCount_ += countedVertices_.Add(creature.Get(), creature->IsPlaceholder() ? 0 : creature->VertexCount());
    creature->SetCamera(camera);
    AddCollidersOf(creature);
}

void HostContents::AddCollidersOf(const Ref<ISceneCreature>& creature) {
    for (auto& collider : creature->GetGameObject().GetComponentsInChildren<Collider>())
        if (!collider->IsTrigger()) creatureByCollider_.Set(collider, creature);
}

void HostContents::RemoveCreature(Ref<ISceneCreature> creature) {
    if (std::erase(creatures_, creature) == 0) return;
    if (creature == host_.Selection().GetHighlighted()) host_.Selection().SetHighlighted({});
    host_.GetWorld().GetCameraRig().SetTarget({});
    creatureVertexCount_ -= TakeCountedVertices(creature.Get()).value_or(0);
    RemoveCollidersOf(creatureByCollider_, creature);
    if (auto holder = creature->GetHolder()) {
        holder->SetOccupant({});
        creature->SetHolder({});
    }
    DestroyMember(creature);
    NotifyCreatures();
}

Ref<ISceneCreature> HostContents::ResizeCreature(Ref<ISceneCreature> creature, float size, const Ref<ICreatureHolder>& holder) {
    if (!creature) return {};
    auto roundedSize = RenderManager::RoundSize(size);
    auto& factory = host_.GetWorld().GetCreatureFactory();
    if (Mathf::Approximately(creature->GetSize(), roundedSize) || creature->IsPlaceholder() || !factory) return creature;
    auto resized = factory->CreateResized(*creature, roundedSize);
    if (!resized) return creature;

    resized->SetPosition(creature->GetTransform().Position());
    resized->SetRotation(creature->GetTransform().Rotation());
    if (host_.GetMode() == HostMode::EditFish) resized->SetPaused(true);
    host_.AddCreature(resized);
    if (creature == host_.Selection().GetHighlighted()) host_.Selection().SetHighlighted(resized);
    // The removal empties the old creature's holder, which is usually the same one.
    host_.RemoveCreature(creature);
    resized->SetHolder(holder);
    holder->SetOccupant(resized);
    return resized;
}

Ref<ISceneCreature> HostContents::FindCreatureByCollider(const Ref<Collider>& collider) const {
    return OwnerOf(creatureByCollider_, collider);
}

bool HostContents::HasCreatureWithIdentity(std::string_view identity) const {
    return std::ranges::any_of(creatures_, [&](auto& member) { return member->GetIdentity() == identity; });
}

bool HostContents::HasOtherCreatureWithIdentity(const ISceneCreature& creature) const {
    return std::ranges::any_of(creatures_,
                               [&](auto& member) { return member.Get() != &creature && member->GetIdentity() == creature.GetIdentity(); });
}

Ref<ISceneCreature> HostContents::RandomCreature() const {
    if (creatures_.empty()) return {};
    return creatures_[std::size_t(Random::Range(0, int(creatures_.size())))];
}

void HostContents::SettleCreatures() {
    ForEachCreature([](ISceneCreature& creature) { creature.OnSceneSettled(); });
}

void HostContents::NotifyCreatures() {
    ForEachCreature([](ISceneCreature& creature) { creature.OnSceneChanged(); });
}

void HostContents::SignalCreatures() {
    ForEachCreature([](ISceneCreature& creature) { creature.Signal(); });
}

void HostContents::SetCreatureModes(bool suspended, bool settle) {
    ForEachCreature([&](ISceneCreature& creature) {
        if (settle) creature.OnSceneSettled();
        creature.SetSuspended(suspended);
    });
}

void HostContents::UpdateCreaturesStaggered(const Camera& camera) {
    for (auto i = std::size_t(Time::FrameCount()) % FramesBetweenDetailUpdates; i < creatures_.size(); i += FramesBetweenDetailUpdates)
        if (Alive(creatures_[i])) creatures_[i]->UpdateDetail(camera);
}

void HostContents::ForEachCreature(FunctionRef<void(ISceneCreature&)> call) const {
    for (auto& creature : std::vector(creatures_))
        if (Alive(creature)) call(*creature);
}

// Objects

bool HostContents::HasSceneObject(const Ref<PlacedItem>& object) const { return Holds(sceneObjects_, object); }

bool HostContents::AnyObjectHasAudio() const {
    return std::ranges::any_of(sceneObjects_, [](auto& object) { return object->PlaysAudio(); });
}

void HostContents::AddSceneObject(const Ref<PlacedItem>& object) {
    if (Holds(sceneObjects_, object)) return;
    auto mode = host_.GetMode();
    if (auto selected = host_.Selection().GetSelected(); selected && mode == HostMode::EditDecorations) {
        host_.Selection().SetSelected({});
        selected->SettleDown();
    }
    object->SetHost(&host_);
    object->SetEditing(mode != HostMode::Normal && mode != HostMode::Watch);
    sceneObjects_.push_back(object);
    if (auto vertices = object->VertexCount()) {
        ++objectCount_;
        objectVertexCount_ += countedVertices_.Add(object.Get(), *vertices);
    }
    for (auto& collider : object->Colliders()) AddColliderMapping(object, collider);
    if (object->PlaysAudio()) host_.GetWorld().Audio().ApplyAudioLevels();
    host_.GetWorld().RequestRefresh();
}

void HostContents::RemoveSceneObject(Ref<PlacedItem> object) {
    if (std::erase(sceneObjects_, object) == 0) {
        Debug::LogWarning("The host doesn't hold the object " + (Alive(object) ? object->GetGameObject().name : "that was destroyed") +
                          ".");
        return;
    }
    if (auto vertices = TakeCountedVertices(object.Get())) {
        --objectCount_;
        objectVertexCount_ -= *vertices;
    }
    if (auto selected = host_.Selection().GetSelected(); !selected || selected == object) host_.Selection().SetSelected({});
    // Its dressing leaves the host while the object still knows the host.
    object->OnHostCleared();
    object->SetHost({});
    if (auto record = object->Record()) record->Bind({});
    object->SetRecord({});
    RemoveCollidersOf<ScenePart>(partByCollider_, object);
    if (object->PlaysAudio()) host_.GetWorld().Audio().ApplyAudioLevels();
    DestroyMember(object);
    host_.GetWorld().RequestRefresh();
    EvaluateProbes();
}

void HostContents::EvaluateProbes() {
    for (auto& object : sceneObjects_) object->FollowGround();
}

void HostContents::SettleAll() {
    for (auto& object : sceneObjects_) object->SettleDown();
}

Ref<ScenePart> HostContents::FindPartByCollider(const Ref<Collider>& collider) const { return OwnerOf(partByCollider_, collider); }

void HostContents::AddColliderMapping(const Ref<ScenePart>& part, const Ref<Collider>& collider) { partByCollider_.Add(collider, part); }

void HostContents::RemoveColliderMapping(const Ref<Collider>& collider) { partByCollider_.Remove(collider); }

void HostContents::SetObjectsEditing(bool editing) {
    for (auto& object : sceneObjects_) object->SetEditing(editing);
}

void HostContents::SetObjectsHidden(bool hidden) {
    for (auto& object : sceneObjects_) object->SetVisualHidden(hidden);
}

void HostContents::ClearBrushHighlights() {
    for (auto& object : sceneObjects_) object->HideMark();
    if (auto& wall = host_.GetBackgroundWall(); Alive(wall)) wall->DisableFirstMaterialPass();
}

void HostContents::SetLowDetail(bool lowDetail) {
    if (lowDetail == lowDetail_) return;
    if (auto& ground = host_.GetGround(); Alive(ground)) ground->SetMaterialOverride(lowDetail);
    if (auto& wall = host_.GetBackgroundWall(); Alive(wall)) wall->SetMaterialOverride(lowDetail);
    for (auto& object : sceneObjects_) object->SetMaterialOverride(lowDetail);
    lowDetail_ = lowDetail;
}

// Dressing

void HostContents::AddDressing(const Ref<DressingObject>& element) {
    dressing_.push_back(element);
    CountDressing(*element);
}

void HostContents::RemoveDressing(Ref<DressingObject> element) {
    if (std::erase(dressing_, element) > 0) UncountDressing(*element);
}

void HostContents::CountDressing(const ScenePart& element) { dressingVertexCount_ += element.VertexCount().value_or(0); }

void HostContents::UncountDressing(const ScenePart& element) { dressingVertexCount_ -= element.VertexCount().value_or(0); }

void HostContents::SetDressingHidden(bool hidden) {
    for (auto& element : dressing_) element->SetVisualHidden(hidden);
    host_.GetWorld().RequestRefresh();
}

void HostContents::ClearDressing() {
    host_.Interests().ClearInterestPoints();
    for (auto& object : sceneObjects_) object->OnHostCleared();
    if (auto& ground = host_.GetGround(); Alive(ground)) ground->ClearScatterMeshes();
    if (auto wall = As<StrewnPart>(host_.GetBackgroundWall()); Alive(wall)) wall->ClearScatterMeshes();
    dressingSpheres_.Clear();
    NotifyDressingChanged();
}

void HostContents::RegenerateDressing() {
    if (HidesDressing(host_.GetMode())) return;
    for (auto& object : sceneObjects_)
        if (Alive(object)) object->OnHostRebuilt();
    if (auto& ground = host_.GetGround(); Alive(ground)) ground->BuildScatterMeshes();
    if (auto wall = As<StrewnPart>(host_.GetBackgroundWall()); Alive(wall)) wall->BuildScatterMeshes();
    NotifyDressingChanged();
}

void HostContents::NotifyDressingChanged() {
    if (auto& source = host_.GetSource()) source->NotifyChanged();
    host_.GetWorld().RequestRefresh();
}

// All members

void HostContents::SetPaused(bool paused) {
    if (paused_ && !paused) changed_ = true;
    paused_ = paused;
    ForEachCreature([&](ISceneCreature& creature) { creature.SetPaused(paused); });
    for (auto& object : sceneObjects_) object->SetHostPaused(paused);
}

void HostContents::Release() {
    for (auto& object : std::exchange(sceneObjects_, {})) DestroyMember(object);
    for (auto& creature : std::exchange(creatures_, {})) DestroyMember(creature);
    creatureByCollider_.Clear();
    partByCollider_.Clear();
    countedVertices_.Clear();
    creatureVertexCount_ = 0;
}

std::optional<int> HostContents::TakeCountedVertices(const Shared* member) {
    auto counted = countedVertices_.TryGetValue(member);
    if (!counted) return {};
    auto vertices = *counted;
    countedVertices_.Remove(member);
    return vertices;
}

}
