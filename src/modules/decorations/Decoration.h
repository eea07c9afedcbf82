#pragma once
#include "modules/CoatingRule.h"
#include "modules/decorations/DecorationSeed.h"
#include "modules/decorations/DecorationSnapshot.h"
#include "records/living/RequirementTracker.h"
#include "water/life/StressAccumulator.h"

namespace game {

class DecorationGroup;

/// The result of a decoration's own action.
struct DecorationActionOutcome {
    PricedCode code{};
    float size = 0;   ///< the size that the action yields; valid only if it was done
};

/// A plant, coral, stone or ornament, or a group of them that is handled as one.
class Decoration final : public LinkedRecord<DecorationModule>, public IFlaggedRecord, public IStressedRecord {
    StatusValue<float, NumberStatus> CheckSize(float value, const VesselSize& vessel) const;
    void ApplySize(float value, const VesselSize&) { GetService().SetSize(value); }
    AdjustStatus CheckAdjustment(std::optional<float> step) const;
    AdjustStatus ApplyAdjustment(std::optional<float> step) { return GetService().Adjust(step); }

public:
    using Seed = DecorationSeed;
    using Snapshot = DecorationSnapshot;

    static constexpr PaidOperation SizeChange{PricedChange::DecorationLevel, &Decoration::CheckSize, &Decoration::ApplySize};
    /// Adjusts the model by the player's input: `Decoration::Adjustment.Run(decoration, step)`.
    static constexpr PaidOperation Adjustment{PricedChange::DecorationCount, &Decoration::CheckAdjustment, &Decoration::ApplyAdjustment};

    /// Clamps the seed's size to the range for this tank. A new decoration of a group gets its own copy of that group.
    Decoration(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& vessel);
    /// For duplicates and the members of groups, which have no tank: a size that depends on the tank is kept.
    Decoration(const Ref<IGameState>& owner, const Seed& seed);

    /// Returns null for a model from the catalogue.
    Ref<DecorationGroup> Group() const;
    /// The price of a group is that of its members.
    Amount Price() const override;
    DecorationCoatingSlot& CoatingSlot() { return coating_; }
    const DecorationCoatingSlot& CoatingSlot() const { return coating_; }
    DecorationCoating::Seed DefaultCoating() const { return DefaultCoatingOf<DecorationCoatingModule>(*GetLink()); }
    const std::string& Tag() const { return tag_; }

    IObservableProperty<ItemState>& Flag() override { return state_; }
    void SetFlag(ItemState state) override { state_.Set(state); }
    /// A locked decoration refuses changes of its size, adjustments and its action.
    bool IsLocked() const { return state_.Value() != ItemState::Normal; }

    // Stress and growth
    RequirementTracker& Requirements() override { return requirements_; }
    float Stress() const { return requirements_.Level(); }
    bool CanGrow() const override { return GetData().HasNeeds(); }
    float Size() const override { return size.Get(); }
    /// Changes the size without checking or paying: for growth.
    void SetSize(float value) override;
    float GrownSize(std::uint32_t seconds, const WaterBody& water) const override;
    FloatRange SizeRange(const VesselSize& vessel) const { return GetData().size.RangeFor(vessel.Litres()); }

    // The decoration's own action, such as trimming a plant
    Amount ActionCost() const;
    /// Returns whether the action applies, regardless of its cost.
    PricedCode CheckAction() const;
    PricedCode CheckPaidAction() const;
    DecorationActionOutcome RunPaidAction();

    bool Test(ItemKind kind) const override;
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override;
    void CollectIdentified(IdentifiedSet& found) override;

    DecorationValues GetValues() const { return {size.Get(), state_.Value(), Stress(), tag_}; }
    /// Returns a seed for creating a copy of this decoration and its coating.
    Seed ToSeed() const;
    /// Returns a copy with the same name and new identities. Its service is copied from this one's on first use.
    Ref<Decoration> Duplicate();

    Snapshot ToSnapshot() const;
    /// Return null if the model is unknown. Without a vessel they restore the member of a group.
    static Ref<Decoration> Restore(const Ref<IGameState>& owner, const Snapshot& saved, const VesselSize& vessel);
    static Ref<Decoration> Restore(const Ref<IGameState>& owner, const Snapshot& saved);

    PaidSetting<SizeChange> size;

private:
    ObservableValue<ItemState> state_;
    std::string tag_;
    RequirementTracker requirements_;
    CoatingRule<Decoration, DecorationCoatingModule> coatingRule_;
    DecorationCoatingSlot coating_;
};

}
