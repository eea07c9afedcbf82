#pragma once
#include "water/WaterBody.h"

namespace game {

/// What one function of the filters' media does to the water. How much it changes a day is one of the water's inputs.
struct FilterEffect {
    ItemFunction function{};
    SourceKind source{};
    ParameterKind parameter{};
    double floor = std::numeric_limits<double>::lowest();   ///< it takes out no more than down to here
    double full = floor;                                    ///< below it the effect fades toward the floor
    double (*strength)(const WaterBody&) = nullptr;         ///< the share of the effect that this water allows; all where nothing is said
    double (*ceiling)(const WaterBody&) = nullptr;          ///< only for what is put into the water: up to where
};

/// Media that work side by side: each sees the water as it was before.
struct FilterFacts {
    ProcessFacts process;
    std::int32_t priority = 0;
    std::span<const FilterEffect> effects;
};
extern const FilterFacts MechanicalFilter, ChemicalFilter, Skimmer;

/// What the tank's filters or skimmers change.
class FilterProcess final : public WaterProcess {
public:
    explicit FilterProcess(const FilterFacts& filter) : WaterProcess(filter.process), filter_(filter) {}
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    std::int32_t Priority() const override { return filter_.priority; }

private:
    const FilterFacts& filter_;
};

/// The share that skimmers achieve: foam needs salt.
double SkimmingStrength(const WaterBody& water);
/// The share that whatever lives on nitrate or binds it achieves: less and less below 2 milligrams a litre.
double NitrateRemovalStrength(const WaterBody& water);

}
