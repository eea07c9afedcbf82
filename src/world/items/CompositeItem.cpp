/*
 * Builds one item from several library models and passes later operations on to them. `Create`
 * prepares a frozen body and requests the parts; each answer goes through `OnPartReady`, which
 * hands the member's colliders and mass to the composite. The counter `pendingParts_` ties this
 * together: whoever takes it to zero, `Start` or an answer, sets the mass and reports the item
 * ready.
 */
#include "world/items/CompositeItem.h"
#include "core/EngineObjects.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "world/hosts/SceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

// Host, size and body are set before the parts are requested: `RequestParts` reads the first two,
// and `CountReady` sets the mass of the body.
Ref<CompositeItem> CompositeItem::Create(SceneHost& host, const CompositeDefinition& definition, float size) {
    auto object = New<GameObject>("Composite " + definition.name);
    object->SetLayer(host.GetWorld().Layers().itemLayer);
    auto item = object->AddComponent<CompositeItem>();
    item->SetHost(&host);
    item->size_ = size;
    item->built_ = false;
    item->AddBody();
    item->Freeze();
    item->RequestParts(definition);
    return item;
}

// Scales sizes and offsets alike: at size 5 with a reference size of 10, a part of size 2 at
// offset 4 becomes one of size 1 at offset 2. Without a positive reference size nothing is
// requested, so `Start` alone ends the count and reports an unbuilt composite.
void CompositeItem::RequestParts(const CompositeDefinition& definition) {
    if (!(definition.referenceSize > 0)) return Debug::LogWarning(GetGameObject().name + " has no reference size.");
    auto scale = size_ / definition.referenceSize;
    for (auto& part : definition.parts) {
        // Counted before the request; an answer from within the call would otherwise use up the
        // count held for `Start`.
        ++pendingParts_;
        auto member = ModelLibrary::GetInstance()->GenerateModel({
            .variant = part.variant,
            .size = part.size * scale,
            .key = part.key,
            .position = part.offset * scale,
            .rotation = Quaternion::Euler(part.angles),
            .ready =
                [self = WeakRef(this)](const Ref<ScenePart>& ready) {
                    // The weak reference lets an answer that comes after the composite's end go
                    // unheeded.
                    if (Alive(self)) self->OnPartReady(ready);
                },
        });
        if (!Alive(member)) {
            // No answer will come for this part, so its count is taken back here.
            --pendingParts_;
            Debug::LogWarning(GetGameObject().name + " lacks its part " + part.key + ".");
            continue;
        }
        member->SetHost(GetHost());
        members_.push_back(member);
    }
}

void CompositeItem::OnPartReady(const Ref<ScenePart>& part) {
    auto member = As<DressablePart>(part);
    if (member->IsBuilt()) {
        member->ApplyPlacement();
        colliders_.insert(colliders_.end(), member->Colliders().begin(), member->Colliders().end());
        member->GetTransform().SetParent(&GetTransform(), false);
        // The mass has to be read before the member's body is removed. From then on the
        // composite's body stands for all of them.
        if (Alive(member->Body())) mass_ += member->Body()->Mass();
        member->RemoveBody();
    } else {
        // Leaves the list before it is destroyed, so that the forwarding loops don't meet it.
        std::erase(members_, member);
        EngineObjects::DeactivateAndDestroy(&member->GetGameObject());
    }
    CountReady();
}

// With three parts the counter starts at 4 in effect, and three answers and `Start` bring it to 0
// in whatever order they come. Failed parts count too, or the item would never be reported.
void CompositeItem::CountReady() {
    if (--pendingParts_ != 0) return;
    built_ = !members_.empty();
    if (mass_ > 0) body_->SetMass(mass_);
    if (built_) OnBuilt();
    NotifyReady();
}

void CompositeItem::Release() {
    built_ = false;
    // The members destroy their own colliders.
    colliders_.clear();
    // The list is emptied before the first member is destroyed, so nothing that runs meanwhile
    // finds a half-destroyed one in it.
    for (auto& member : std::exchange(members_, {}))
        if (Alive(member)) EngineObjects::DeactivateAndDestroy(&member->GetGameObject());
    PlacedItem::Release();
}

void CompositeItem::Freeze() {
    PlacedItem::Freeze();
    for (auto& member : members_) member->Freeze();
}

void CompositeItem::Unfreeze() {
    PlacedItem::Unfreeze();
    for (auto& member : members_) member->Unfreeze();
}

void CompositeItem::SetPose(const Vector3& position, const Quaternion& rotation) {
    if (!built_) return;
    PlacedItem::SetPose(position, rotation);
    // The members have moved along as children; each is given its own new pose so that its
    // `SetPose` runs too.
    for (auto& member : members_) member->SetPose(member->GetPosition(), member->GetRotation());
    Physics::SyncTransforms();
}

void CompositeItem::SetVisualHidden(bool hidden) {
    for (auto& member : members_) member->SetVisualHidden(hidden);
}

void CompositeItem::ApplyAppearance() {
    for (auto& member : members_) member->ApplyAppearance();
}

void CompositeItem::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                     float secondAmount) {
    for (auto& member : members_) member->SetBlendTextures(first, firstAmount, second, secondAmount);
}

// One random sequence runs through the members in turn, so their order affects the result.
void CompositeItem::SeedAnchors(const SeedingRequest& request, SeededRandom& random) {
    for (auto& member : members_) member->SeedAnchors(request, random);
}

void CompositeItem::OnHostRebuilt() {
    for (auto& member : members_) member->OnHostRebuilt();
}

void CompositeItem::OnHostCleared() {
    for (auto& member : members_) member->OnHostCleared();
}

void CompositeItem::ExportMembers(DressingGroups groups) {
    for (auto& member : members_) member->RemoveDressingKinds(groups);
}

}
