#pragma once
#include "base/Map.h"
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <span>

namespace engine {
class Collider;
}

namespace game {

class DiveSiteSceneHost;
class PlacedItem;

/// The items of a dive site that the diver has yet to find, and the one that is in focus.
class ScanTargets {
public:
    explicit ScanTargets(DiveSiteSceneHost& host);
    ~ScanTargets();

    void ResetTargets();
    /// Does nothing for an empty reference, or an item that is a target already.
    void RegisterTarget(const Ref<PlacedItem>& target);

    /// Empty for a collider that belongs to no target.
    Ref<PlacedItem> FindTarget(const engine::Collider& collider) const;
    int GetTargetCount() const { return int(targets_.size()); }
    /// Writes the targets' places, as `DiveSiteSceneHost::NormalizePosition` gives them, and their number.
    /// Returns whether the buffer is full.
    bool GetTargetPositions(std::span<engine::Vector3> buffer, int& count) const;

    const Ref<PlacedItem>& FocusedTarget() const { return focusedTarget_; }
    /// Highlights the target by the weight, and notifies the driver whether one is in focus. A weight up to 0.01 focuses nothing.
    void SetFocus(Ref<PlacedItem> target, float weight);
    /// Removes so many targets from the site, which were found on an earlier dive.
    void RemoveFirst(int count);
    /// Removes the target from the site, and notifies the driver. When none is left, the site returns to its normal look.
    void CompleteScan(Ref<PlacedItem> target);

private:
    void Remove(const Ref<PlacedItem>& target);

    DiveSiteSceneHost& host_;
    std::vector<Ref<PlacedItem>> targets_;
    Map<const engine::Collider*, Ref<PlacedItem>> targetByCollider_;
    Ref<PlacedItem> focusedTarget_;
};

}
