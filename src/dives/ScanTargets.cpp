#include "dives/ScanTargets.h"
#include "dives/DiveLooks.h"
#include "dives/DiveSiteSceneHost.h"
#include "dives/IDiveSiteDriver.h"
#include "engine/physics/Collider.h"
#include "world/items/PlacedItem.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static constexpr float WeakestFocus = 0.01f;

ScanTargets::ScanTargets(DiveSiteSceneHost& host) : host_(host) {}

ScanTargets::~ScanTargets() = default;

void ScanTargets::ResetTargets() {
    targets_.clear();
    targetByCollider_.Clear();
    focusedTarget_ = {};
}

void ScanTargets::RegisterTarget(const Ref<PlacedItem>& target) {
    if (!target || std::ranges::find(targets_, target) != targets_.end()) return;
    targets_.push_back(target);
    for (auto& collider : target->Colliders()) targetByCollider_.Add(collider.Get(), target);
}

Ref<PlacedItem> ScanTargets::FindTarget(const Collider& collider) const {
    auto target = targetByCollider_.TryGetValue(&collider);
    return target ? *target : nullptr;
}

bool ScanTargets::GetTargetPositions(std::span<Vector3> buffer, int& count) const {
    auto written = std::min(buffer.size(), targets_.size());
    for (std::size_t index = 0; index < written; ++index) buffer[index] = host_.NormalizePosition(targets_[index]->GetPosition());
    count = int(written);
    return written == buffer.size();
}

void ScanTargets::SetFocus(Ref<PlacedItem> target, float weight) {
    if (weight <= WeakestFocus) target = {};
    if (Alive(focusedTarget_) && focusedTarget_ != target) focusedTarget_->SetHighlightLevel(0);
    focusedTarget_ = std::move(target);
    if (focusedTarget_) focusedTarget_->SetHighlightLevel(weight);
    if (auto& driver = host_.Driver()) driver->OnFocusChanged(bool(focusedTarget_));
}

void ScanTargets::Remove(const Ref<PlacedItem>& target) {
    std::erase(targets_, target);
    if (focusedTarget_ == target) focusedTarget_ = {};
    for (auto& collider : target->Colliders()) targetByCollider_.Remove(collider.Get());
    host_.RemoveSceneObject(target);
}

void ScanTargets::RemoveFirst(int count) {
    for (; count > 0 && !targets_.empty(); --count) Remove(Ref(targets_.front()));
}

void ScanTargets::CompleteScan(Ref<PlacedItem> target) {
    if (std::ranges::find(targets_, target) != targets_.end()) {
        Remove(target);
        host_.GetWorld().Audio().PlaySound(SoundId::Scan);
        if (auto& driver = host_.Driver()) driver->OnTargetScanned();
    }
    if (!targets_.empty()) return;
    targetByCollider_.Clear();
    host_.Looks().SetLook(DiveLook::Normal);
}

}
