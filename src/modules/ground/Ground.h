#pragma once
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

    /// Both return the sum over the materials, in the smallest kind of money. The coating doesn't count.
    Amount Price() const override;
    Amount RefundValue() const override;
    void CollectIdentified(IdentifiedSet& found) override;

    /// Returns a seed for creating a copy of this ground.
    Seed ToSeed() const;
    GroundSnapshot ToSnapshot() const;
    /// Reports an error and returns null if the ground has no materials or an unknown one. An unknown coating is reported and skipped.
    static Ref<Ground> Restore(const Ref<IGameState>& owner, const GroundSnapshot& saved);

private:
    /// Creates the slot's coatings, and notifies the ground's service of its changes.
    class CoatingRule final : public IRecordSlotRule<GroundCoatingModule> {
    public:
        CoatingRule(Ground& ground, GroundCoating::Seed initial) : ground_(ground), initial_(std::move(initial)) {}
        Item CreateInitial() override;
        Item CreateReplacement() override;
        void OnAdded(const Item& coating, const Ref<Shared>&) override { OnReplaced({}, coating); }
        void OnRemoved(const Item& old, const Item& replacement) override { OnReplaced(old, replacement); }
        void OnReplaced(const Item& old, const Item& coating) override;

    private:
        Ground& ground_;
        GroundCoating::Seed initial_;   ///< empty once it was used
    };

    void OnItemReplaced(std::size_t index, const Part& old, const Part& material) override;

    CoatingRule coatingRule_;
    GroundCoatingSlot coatingSlot_;
};

using GroundSlot = KeyedRecordSlot<GroundModule>;

}
