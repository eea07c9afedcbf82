#pragma once
#include "api/kinds/ColonyStatus.h"
#include "water/WaterBody.h"

namespace game {

/// What distinguishes the sorts of bacteria. Amounts of food are in milligrams per litre.
struct BacteriaFacts {
    ProcessFacts process;
    ParameterKind colony{}, food{};
    ParameterKind product = ParameterKind::None;   ///< what all of the food becomes; none when it leaves the water as a gas
    double phOptimum = 0, phTolerance = 0;
    double doublingHours = 0;   ///< in the best of waters
    double leastOxygen = 0;     ///< below it they rest
    double fullOxygen = 0;      ///< the share of the saturation below which they grow slower
    double oxygenPerFood = 0;
    double growthFood = 0;   ///< below it the colony stays as large as it is
    double fullGrowthFood = 0;
    double (*appetite)(const WaterBody&) = nullptr;   ///< the share of its upkeep that the colony takes; all where nothing is said
};
extern const BacteriaFacts AmmoniaBacteriaColony, NitriteBacteriaColony, NitrateBacteriaColony;

/// Bacteria that settle on every surface, eat one substance and turn it into another. The size of the colony is a parameter
/// of the water, its room is one of the water's inputs.
class BacteriaColony final : public WaterProcess {
public:
    explicit BacteriaColony(const BacteriaFacts& facts);

    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    /// A colony that lost room shrinks at once.
    void Refresh(WaterBody& water) override;

    ColonyStatus Status() const { return status_; }
    /// Milligrams for each litre and day.
    double OxygenDemand(const WaterBody& water) const;

private:
    /// What a colony takes in a step, in milligrams per litre, and by how much it grows.
    struct Meal {
        double upkeep = 0;
        double growthFood = 0;
        double growth = 0;
        double Eaten() const { return upkeep + growthFood; }
        ColonyStatus Status() const;
        void ShrinkGrowth(double need, double left);
    };

    /// What keeps the colony from living; `Feeding` when nothing does.
    ColonyStatus Hindrance(const WaterBody& water) const;
    Meal Eat(const WaterBody& water, std::uint32_t seconds) const;
    double Growth(const WaterBody& water, std::uint32_t seconds) const;
    double Size(const WaterBody& water) const { return water.Value(bacteria_.colony); }
    const BacteriaRoom& Room(const WaterBody& water) const { return water.Inputs().RoomOf(bacteria_.colony); }

    const BacteriaFacts& bacteria_;
    double growthPerSecond_;
    ColonyStatus status_ = ColonyStatus::Idle;
};

}
