#pragma once
#include "base/Map.h"
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <span>
#include <vector>

namespace engine {
class Collider;
}

namespace game {

class DiveSiteSceneHost;
class PlacedItem;

/// The items of a dive site that the diver has yet to find, and the one that is in focus. When none is left, the site returns to its
/// normal look.
class ScanTargets {
public:
    explicit ScanTargets(DiveSiteSceneHost& host);
    ~ScanTargets();

    void ResetTargets();
    /// Does nothing for an empty reference, or an item that is a target already.
    void RegisterTarget(const Ref<PlacedItem>& target);

    /// Empty for a collider that belongs to no target.
    Ref<PlacedItem> FindTarget(const engine::Collider& collider) const;
    /// How many are left.
    int GetTargetCount() const { return int(targets_.size()) - int(scanned_.size()); }
    /// Writes the targets' places, as `DiveSiteSceneHost::NormalizePosition` gives them, and their number.
    /// Returns whether the buffer is full.
    bool GetTargetPositions(std::span<engine::Vector3> buffer, int& count) const;

    const Ref<PlacedItem>& FocusedTarget() const { return focusedTarget_; }
    /// Highlights the target by the weight, and notifies the driver whether one is in focus. A weight up to 0.01 focuses nothing.
    void SetFocus(Ref<PlacedItem> target, float weight);
    /// The numbers of those that were scanned. A site registers its targets in the same order each time that it is built.
    const std::vector<int>& Scanned() const { return scanned_; }
    /// Removes what was scanned on an earlier dive. Ignores unknown numbers.
    void RestoreScanned(std::span<const int> numbers);
    /// Removes the target from the site, and notifies the driver.
    void CompleteScan(const Ref<PlacedItem>& target);

private:
    void Remove(int number);
    void EndWhenAllAreScanned();

    DiveSiteSceneHost& host_;
    std::vector<Ref<PlacedItem>> targets_;   ///< by their numbers; empty for those that were scanned
    std::vector<int> scanned_;
    Map<const engine::Collider*, Ref<PlacedItem>> targetByCollider_;
    Ref<PlacedItem> focusedTarget_;
};

}
