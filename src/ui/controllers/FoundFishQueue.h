#pragma once
#include "base/ObservableList.h"
#include "modules/fish/FishSeed.h"

namespace game {

/// The fish that the player has found on a dive and was not asked about yet. It may hold more than its capacity after that was lowered.
class FoundFishQueue {
public:
    const ObservableList<FishSeed>& Items() const { return items_; }
    int Capacity() const { return capacity_; }
    void SetCapacity(int capacity) { capacity_ = capacity; }

    bool Holds(const SpeciesLink& species) const {
        return std::ranges::any_of(items_.ToArray(), [&](auto& fish) { return fish.link->GetIdentity() == species.GetIdentity(); });
    }
    bool HasRoom() const { return items_.Count() < capacity_; }
    /// Returns false if the queue is full.
    bool TryAdd(const FishSeed& fish) {
        if (!HasRoom()) return false;
        items_.Add(fish);
        return true;
    }
    void RemoveAt(int index) { items_.RemoveAt(index, Notify::Yes); }
    void Clear() { items_.Clear(); }

private:
    ObservableList<FishSeed> items_;
    int capacity_ = 0;
};

}
