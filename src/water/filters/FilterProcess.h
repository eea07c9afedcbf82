#pragma once
#include "water/WaterBody.h"

namespace game {

/// The effect of one function of the filter media. Its amount per day comes from `WaterInputs::filtration`.
struct FilterEffect {
    ItemFunction function{};
    SourceKind source{};
    ParameterKind parameter{};
    double floor = std::numeric_limits<double>::lowest();   ///< removal stops at this value
    double full = floor;                                    ///< below this value the effect fades toward the floor
    double (*strength)(const WaterBody&) = nullptr;         ///< returns a factor from 0 to 1 for the effect; null means 1
    double (*ceiling)(const WaterBody&) = nullptr;          ///< set for effects that add: returns the value at which they stop
};

/// Effects that run in parallel: each reads the water as it was before the process's step.
struct FilterFacts {
    ProcessFacts process;
    std::int32_t priority = 0;
    std::span<const FilterEffect> effects;
};
extern const FilterFacts MechanicalFilter, ChemicalFilter, Skimmer;

/// Applies the effects of the tank's filters or skimmers.
class FilterProcess final : public WaterProcess {
public:
    explicit FilterProcess(const FilterFacts& filter) : WaterProcess(filter.process), filter_(filter) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::int32_t Priority() const override { return filter_.priority; }

private:
    const FilterFacts& filter_;
};

/// Returns the efficiency of skimmers, 0 to 1. It rises with salinity.
double SkimmingStrength(const WaterBody& water);
/// Returns the efficiency of nitrate bacteria and nitrate media, 0 to 1. It falls below 2 milligrams of nitrate per litre.
double NitrateRemovalStrength(const WaterBody& water);

}
