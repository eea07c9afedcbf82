/*
 * Turns the daily rates of filter media into parameter changes. Each FilterFacts object pairs a
 * process description with a table of effects, and one Step method serves all three by walking its
 * table. An effect either adds up to a ceiling or removes down to a floor, and removal can be
 * weakened by a strength function and by a fade near the floor. FilterProcess keeps only a
 * reference to its facts, so they must outlive it.
 */
#include "water/filters/FilterProcess.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/processes/ChangeLimits.h"
#include "water/standing/Equilibria.h"

namespace game {

namespace {
using enum ParameterKind;

/// Returns an oxygen level just below the one that gas exchange reaches.
double OxygenCeiling(const WaterBody& water) {
    constexpr double Share = OxygenShareUnderAir * 0.999f;
    return WaterChemistry::OxygenSaturation(water.Value(Temperature), water.Value(Salinity)) * Share;
}

/// Rises from 0 and reaches 1 at the full value.
double PowerShare(double value, double full, double exponent) { return value < full ? std::pow(std::max(value, 0.0) / full, exponent) : 1; }

constexpr std::array MechanicalOutputs{Waste};
// Carbon dioxide belongs here although ChemicalEffects doesn't touch it: the removal in
// SkimmerEffects records its change under the source ChemicalFilter.
constexpr std::array ChemicalOutputs{Ammonia, CarbonDioxide, Chloramine, Chlorine, Nitrate, Waste, Tannin};
constexpr std::array SkimmerOutputs{Oxygen, Waste, Flow};
constexpr std::array SkimmerInputs{Salinity};

// clang-format off
constexpr FilterEffect MechanicalEffects[]{
    {.function = ItemFunction::WasteFiltration,      .source = SourceKind::MechanicalFilter, .parameter = Waste, .floor = 1, .full = 2},
};
// Entries that don't set `full` get the value of their floor, so they don't fade on the way down.
constexpr FilterEffect ChemicalEffects[]{
    {.function = ItemFunction::AmmoniaRemoval,       .source = SourceKind::ChemicalFilter, .parameter = Ammonia},
    {.function = ItemFunction::ChlorineRemoval,      .source = SourceKind::ChemicalFilter, .parameter = Chlorine},
    {.function = ItemFunction::ChloramineRemoval,    .source = SourceKind::ChemicalFilter, .parameter = Chloramine},
    {.function = ItemFunction::TanninRemoval,        .source = SourceKind::ChemicalFilter, .parameter = Tannin, .floor = 0.001},
    {.function = ItemFunction::NitrateRemoval,       .source = SourceKind::ChemicalFilter, .parameter = Nitrate, .floor = 0,
     .strength = NitrateRemovalStrength},
    {.function = ItemFunction::WasteRemoval,         .source = SourceKind::ChemicalFilter, .parameter = Waste, .floor = 1},
};
constexpr FilterEffect SkimmerEffects[]{
    {.function = ItemFunction::CarbonDioxideRemoval, .source = SourceKind::ChemicalFilter, .parameter = CarbonDioxide, .floor = 1},
    {.function = ItemFunction::Oxygenation,          .source = SourceKind::Skimmer, .parameter = Oxygen, .ceiling = OxygenCeiling},
    {.function = ItemFunction::WasteSkimming,        .source = SourceKind::Skimmer, .parameter = Waste, .floor = 0.9, .full = 2,
     .strength = SkimmingStrength},
};
// clang-format on
}

// Constant initialization makes these facts complete before any dynamic initializer could build a
// process from them.
constinit const FilterFacts MechanicalFilter{
    .process = {.source = SourceKind::MechanicalFilter, .feature = WaterFeature::Filtration, .outputs = MechanicalOutputs},
    .priority = -10,
    .effects = MechanicalEffects,
};
constinit const FilterFacts ChemicalFilter{
    .process = {.source = SourceKind::ChemicalFilter, .feature = WaterFeature::Filtration, .outputs = ChemicalOutputs},
    .priority = -10,
    .effects = ChemicalEffects,
};
constinit const FilterFacts Skimmer{
    .process = {.source = SourceKind::Skimmer, .feature = WaterFeature::Filtration, .outputs = SkimmerOutputs, .inputs = SkimmerInputs},
    .priority = -9,
    .effects = SkimmerEffects,
};

// A salinity of 8.25 is a quarter of 33 and gives 0.25 to the power of 1.5, or 0.125.
double SkimmingStrength(const WaterBody& water) { return PowerShare(water.Value(Salinity), 33, 1.5); }
double NitrateRemovalStrength(const WaterBody& water) { return PowerShare(water.Value(Nitrate), 2, 1.8); }

void FilterProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.isLiveTick || !water.Features().IsOn(Facts().feature) || !(water.Litres() > 0)) return;
    for (auto& effect : filter_.effects) {
        auto amount = water.Inputs().Filtration(effect.function) * step.days;
        // Written so that NaN is skipped along with zero, as in the test of the litres above.
        if (!(amount > 0)) continue;
        // Effects that add ignore strength and fade; only the ceiling bounds them.
        if (effect.ceiling) {
            clip::Above(water, changes.Add(effect.source, effect.parameter, amount), effect.ceiling(water));
            continue;
        }
        if (effect.strength) amount *= effect.strength(water);
        // The test is needed because Falloff returns 0 for a value at or above two equal bounds,
        // which would cancel effects that have no fade. For mechanical filtration at a waste of
        // 1.5, between 1 and 2, the factor is 0.75.
        if (effect.full > effect.floor) amount *= WaterChemistry::Falloff(effect.full, effect.floor, water.Value(effect.parameter));
        // The fade alone doesn't protect the floor in a long step: an amount of 1 fades to 0.75 at
        // a waste of 1.5, which would lead to 0.75, below the floor of 1.
        clip::Below(water, changes.Add(effect.source, effect.parameter, -amount), effect.floor);
    }
}

}
