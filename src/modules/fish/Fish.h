#pragma once
#include "modules/fish/FishActions.h"
#include "modules/fish/FishSeed.h"
#include "records/LinkedRecord.h"
#include "records/money/PaidSetting.h"
#include "records/money/StagedChange.h"
#include "water/life/StressAccumulator.h"

namespace game {

/// One fish: it belongs to a species, grows in good water, and can be recoloured and bred.
class Fish final : public LinkedRecord<FishModule>, public IFlaggedRecord, public IStressedRecord {
    StatusValue<float, NumberStatus> CheckSize(float value, const VesselSize& vessel) const;
    void ApplySize(float value, const VesselSize&) { GetService().SetSize(value); }

public:
    using Seed = FishSeed;
    static constexpr PaidOperation SizeChange{PricedChange::FishSize, &Fish::CheckSize, &Fish::ApplySize};

    /// The seed's size is clamped to the species' range for a tank of this size.
    Fish(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& vessel);

    /// Returns null if the species is unknown.
    static Ref<SpeciesLink> FindLink(IGameState& owner, const TypedValue& species) { return FindFishLink(owner, species); }
    FishValues GetValues() const;
    /// Returns a seed for a copy of this fish, which starts at the first stage.
    Seed ToSeed() const;
    /// Returns an equal fish that is in no tank yet: with this one's name, colours, length, stage and stress. Its owner may be another game,
    /// where the species must be known.
    Ref<Fish> Duplicate(const Ref<IGameState>& owner, const VesselSize& vessel) const;

    Amount Price() const override { return PriceOf(*GetLink()); }
    FishActions Actions() const { return FishActions(this); }

    const std::string& Tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }

    /// A locked fish keeps its length, except by growth, and is not sold in bulk.
    bool IsLocked() const { return state_.Value() != ItemState::Normal; }
    IObservableProperty<ItemState>& Flag() override { return state_; }
    void SetFlag(ItemState state) override { state_.Set(state); }

    /// Test stress and the tag, and pass everything else to the service.
    bool Test(ItemKind kind) const override;
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override;

    // Stress and growth
    /// From 0 (none) to 1 (worst).
    float Stress() const { return requirements_.Level(); }
    RequirementTracker& Requirements() override { return requirements_; }
    FloatRange SizeRange(const VesselSize& vessel) const { return GetData().SizeRange(vessel); }
    bool CanGrow() const override { return true; }
    float Size() const override { return size.Get(); }
    /// For growth: neither checks nor pays. Players change the length through `size`.
    void SetSize(float value) override;
    /// A fish that has no room to grow keeps its length.
    float GrownSize(std::uint32_t seconds, const WaterBody& water) const override;

    // Colours
    int SlotCount() const { return GetService().SlotCount(); }
    /// Returns one entry for each slot; those beyond ColourSlotEntry::MaxCount are empty.
    std::vector<ColourSlotEntry> Slots() const;
    Amount SlotsCost() const { return CostOf(PricedChange::FishSlots); }
    /// Returns the result of TryFill's checks without changing anything.
    ChangeStatus CanFill(std::span<const ColourSlotEntry> entries) const;
    /// Pays once for all entries, and sets their tints and weights.
    ChangeStatus TryFill(std::span<const ColourSlotEntry> entries);

    // Breeding. What is refused or fails costs nothing.
    template <class T> struct Bred {
        ChangeStatus status = ChangeStatus::Refused;
        T offspring{};   ///< empty unless the status is Done
    };
    Amount BreedCost() const { return CostOf(PricedChange::FishBreeding); }
    ChangeStatus CanBreed(const Fish& partner) const;
    Bred<Seed> TryBreed(const Fish& partner);
    /// Also creates the young fish, for the partner's owner and a tank of this size. It is not yet in any tank.
    Bred<Ref<Fish>> TryBreedAndCreate(const Fish& partner, const VesselSize& vessel);

    PaidSetting<SizeChange> size;
    StagedChange<Fish> stage;

private:
    friend class StagedChange<Fish>;
    ChangeStatus CheckStage(StageCode code, float value) const { return GetService().CheckStage(code, value); }
    ChangeStatus ApplyStage(StageCode code, float value);
    Amount StageCost(StageCode, float) const { return CostOf(PricedChange::FishMaking); }

    Amount CostOf(PricedChange change) const;
    /// Pays for breeding and passes the offspring's seed to `deliver`. An exception from it refunds the payment.
    ChangeStatus Breed(const Fish& partner, FunctionRef<void(Seed)> deliver);

    ObservableValue<ItemState> state_;
    RequirementTracker requirements_;
    std::string tag_;
};

}
