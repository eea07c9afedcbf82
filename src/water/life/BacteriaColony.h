#pragma once
#include "api/kinds/ColonyStatus.h"
#include "water/WaterBody.h"

namespace game {

/// The constants of one kind of bacteria. Amounts of food are in milligrams per litre.
struct BacteriaFacts {
    ProcessFacts process;
    ParameterKind colony{}, food{};
    ParameterKind product = ParameterKind::None;   ///< the food is converted to this; `None` if it leaves as a gas
    double phOptimum = 0, phTolerance = 0;
    double doublingHours = 0;   ///< under ideal conditions
    double minOxygen = 0;       ///< below this the colony is inactive
    double fullOxygen = 0;      ///< the fraction of oxygen saturation below which growth slows
    double oxygenPerFood = 0;
    double growthFood = 0;   ///< below this food level the colony doesn't grow
    double fullGrowthFood = 0;
    double (*appetite)(const WaterBody&) = nullptr;   ///< returns a factor from 0 to 1 for the upkeep; null means 1
};
extern const BacteriaFacts AmmoniaBacteriaColony, NitriteBacteriaColony, NitrateBacteriaColony;

/// A colony of bacteria that converts one substance into another. Its size is a parameter of the water, and its capacity
/// comes from the water's inputs.
class BacteriaColony final : public WaterProcess {
public:
    explicit BacteriaColony(const BacteriaFacts& facts);

    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    /// Shrinks the colony to its capacity and recomputes its status.
    void Refresh(WaterBody& water) override;

    ColonyStatus Status() const { return status_; }
    /// Returns the oxygen that upkeep consumes, in milligrams per litre and day.
    double OxygenDemand(const WaterBody& water) const;

private:
    /// The food that a colony consumes in one step, in milligrams per litre, and its growth.
    struct Consumption {
        double upkeep = 0;
        double growthFood = 0;
        double growth = 0;
        double Eaten() const { return upkeep + growthFood; }
        ColonyStatus Status() const;
        void ShrinkGrowth(double need, double left);
    };

    /// Returns the condition that makes the colony inactive, or `Feeding` if there is none.
    ColonyStatus LimitingCondition(const WaterBody& water) const;
    Consumption Consume(const WaterBody& water, std::uint32_t seconds) const;
    double Growth(const WaterBody& water, std::uint32_t seconds) const;
    double Size(const WaterBody& water) const { return water.Value(bacteria_.colony); }
    const BacteriaRoom& Room(const WaterBody& water) const { return water.Inputs().RoomOf(bacteria_.colony); }

    const BacteriaFacts& bacteria_;
    double growthPerSecond_;
    ColonyStatus status_ = ColonyStatus::Idle;
};

}
