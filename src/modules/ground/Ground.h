#pragma once
#include "modules/CoatingRule.h"
#include "modules/ground/GroundModule.h"
#include "modules/ground/GroundSnapshot.h"
#include "records/ArrayRecord.h"

namespace game {

/// The input for creating a ground.
struct GroundSeed {
    std::vector<Ref<GroundMaterialLink>> materials;
    GroundCoating::Seed coating{};   ///< has no link if the ground starts without a coating
    int choice = 0;
    TypedValue identity{};   ///< set for a saved ground; a new one gets its own
};

/// The floor of a tank: its materials (`Items`, exchanged by `Replace`) and a slot for a coating.
class Ground final : public ArrayRecord<GroundModule> {
public:
    using Seed = GroundSeed;

    /// Throws ArgumentError if the seed has no materials.
    Ground(const Ref<IGameState>& owner, const Seed& seed);

    /// Removing the coating puts the service's default coating in its place.
    GroundCoatingSlot& GetGroundCoatingSlot() { return coatingSlot_; }
    const GroundCoatingSlot& GetGroundCoatingSlot() const { return coatingSlot_; }

    /// Returns the seed of that default coating. It has no link if the ground can't be coated.
    GroundCoating::Seed DefaultCoating() const;

    /// `Price` and `RefundValue` return the sum over the materials, in the smallest kind of money. The coating doesn't count.
    Amount Price() const override;
    Amount RefundValue() const override;
    void CollectIdentified(IdentifiedSet& found) override;

    /// Returns a seed for creating a copy of this ground.
    Seed ToSeed() const;
    GroundSnapshot ToSnapshot() const;
    /// Reports an error and returns null if the ground has no materials or an unknown one. An unknown coating is reported and skipped.
    static Ref<Ground> Restore(const Ref<IGameState>& owner, const GroundSnapshot& saved);

private:
    void OnItemReplaced(std::size_t index, const Part& old, const Part& material) override;

    CoatingRule<Ground, GroundCoatingModule> coatingRule_;
    GroundCoatingSlot coatingSlot_;
};

using GroundSlot = KeyedRecordSlot<GroundModule>;

}
