/*
 * Keeps the unscanned items of a site by number, finds them by collider, and tracks the one in
 * focus. A scan or a restored save goes through the same removal, which empties the item's slot
 * but never shifts the others, so a number stays valid until the reset. Once the count of items
 * left reaches zero, the look goes back to normal.
 */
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
    scanned_.clear();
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

// Emptied slots are skipped, so the written places are contiguous and their index is not the
// target's number.
bool ScanTargets::GetTargetPositions(std::span<Vector3> buffer, int& count) const {
    count = 0;
    for (auto& target : targets_) {
        if (std::size_t(count) == buffer.size()) break;
        if (target) buffer[std::size_t(count++)] = host_.NormalizePosition(target->GetPosition());
    }
    return std::size_t(count) == buffer.size();
}

// The old target is dimmed only while it is alive and differs from the new one. The driver is
// notified on each call.
void ScanTargets::SetFocus(Ref<PlacedItem> target, float weight) {
    if (weight <= WeakestFocus) target = {};
    if (Alive(focusedTarget_) && focusedTarget_ != target) focusedTarget_->SetHighlightLevel(0);
    focusedTarget_ = std::move(target);
    if (focusedTarget_) focusedTarget_->SetHighlightLevel(weight);
    if (auto& driver = host_.Driver()) driver->OnFocusChanged(bool(focusedTarget_));
}

void ScanTargets::Remove(int number) {
    // The local reference keeps the item usable for the steps below, after its slot has been
    // emptied.
    auto target = std::exchange(targets_[std::size_t(number)], {});
    scanned_.push_back(number);
    if (focusedTarget_ == target) focusedTarget_ = {};
    for (auto& collider : target->Colliders()) targetByCollider_.Remove(collider.Get());
    host_.RemoveSceneObject(target);
}

void ScanTargets::RestoreScanned(std::span<const int> numbers) {
    // The check for an empty slot also skips a number that occurs twice, which would otherwise be
    // counted twice.
    for (int number : numbers)
        if (number >= 0 && number < int(targets_.size()) && targets_[std::size_t(number)]) Remove(number);
    // Without this check, a site that has no targets would count as finished and lose its look
    // here.
    if (!scanned_.empty()) EndWhenAllAreScanned();
}

void ScanTargets::CompleteScan(const Ref<PlacedItem>& target) {
    const auto place = std::ranges::find(targets_, target);
    if (target && place != targets_.end()) {
        Remove(int(place - targets_.begin()));
        host_.GetWorld().Audio().PlaySound(SoundId::Scan);
        if (auto& driver = host_.Driver()) driver->OnTargetScanned();
    }
    EndWhenAllAreScanned();
}

void ScanTargets::EndWhenAllAreScanned() {
    if (GetTargetCount() > 0) return;
    targetByCollider_.Clear();
    host_.Looks().SetLook(DiveLook::Normal);
}

}
