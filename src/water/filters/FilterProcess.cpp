#include "water/filters/FilterProcess.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/processes/ChangeLimits.h"
#include "water/standing/Equilibria.h"

namespace game {

namespace {
using enum ParameterKind;

/// Just below the level that the water reaches under air by itself.
double OxygenCeiling(const WaterBody& water) {
    constexpr double Share = OxygenShareUnderAir * 0.999f;
    return WaterChemistry::OxygenSaturation(water.Value(Temperature), water.Value(Salinity)) * Share;
}

/// Rises from 0 and reaches 1 at the full value.
double PowerShare(double value, double full, double exponent) { return value < full ? std::pow(std::max(value, 0.0) / full, exponent) : 1; }

constexpr FilterEffect MechanicalEffects[]{
    {ItemFunction::WasteFiltration, SourceKind::MechanicalFilter, Waste, 1, 2},
};
constexpr FilterEffect ChemicalEffects[]{
    {ItemFunction::AmmoniaRemoval, SourceKind::ChemicalFilter, Ammonia},
    {ItemFunction::ChlorineRemoval, SourceKind::ChemicalFilter, Chlorine},
    {ItemFunction::ChloramineRemoval, SourceKind::ChemicalFilter, Chloramine},
    {ItemFunction::TanninRemoval, SourceKind::ChemicalFilter, Tannin, 0.001},
    {.function = ItemFunction::NitrateRemoval,
     .source = SourceKind::ChemicalFilter,
     .parameter = Nitrate,
     .floor = 0,
     .strength = NitrateRemovalStrength},
    {ItemFunction::WasteRemoval, SourceKind::ChemicalFilter, Waste, 1},
};
constexpr FilterEffect SkimmerEffects[]{
    {ItemFunction::CarbonDioxideRemoval, SourceKind::ChemicalFilter, CarbonDioxide, 1},
    {.function = ItemFunction::Oxygenation, .source = SourceKind::Skimmer, .parameter = Oxygen, .ceiling = OxygenCeiling},
    {ItemFunction::WasteSkimming, SourceKind::Skimmer, Waste, 0.9, 2, SkimmingStrength},
};

constexpr std::array MechanicalOutputs{Waste};
constexpr std::array ChemicalOutputs{Ammonia, CarbonDioxide, Chloramine, Chlorine, Nitrate, Waste, Tannin};
constexpr std::array SkimmerOutputs{Oxygen, Waste, Flow};
constexpr std::array SkimmerInputs{Salinity};
}

constinit const FilterFacts MechanicalFilter{
    {SourceKind::MechanicalFilter, WaterFeature::Filtration, MechanicalOutputs}, -10, MechanicalEffects};
constinit const FilterFacts ChemicalFilter{{SourceKind::ChemicalFilter, WaterFeature::Filtration, ChemicalOutputs}, -10, ChemicalEffects};
constinit const FilterFacts Skimmer{{SourceKind::Skimmer, WaterFeature::Filtration, SkimmerOutputs, SkimmerInputs}, -9, SkimmerEffects};

double SkimmingStrength(const WaterBody& water) { return PowerShare(water.Value(Salinity), 33, 1.5); }
double NitrateRemovalStrength(const WaterBody& water) { return PowerShare(water.Value(Nitrate), 2, 1.8); }

void FilterProcess::Step(WaterBody& water, const WaterStep& step, ChangeList& changes) {
    if (step.isLiveTick || !water.Features().IsOn(Facts().feature) || !(water.Litres() > 0)) return;
    for (auto& effect : filter_.effects) {
        auto amount = water.Inputs().Filtration(effect.function) * step.days;
        if (!(amount > 0)) continue;
        if (effect.ceiling) {
            clip::Above(water, changes.Add(effect.source, effect.parameter, amount), effect.ceiling(water));
            continue;
        }
        if (effect.strength) amount *= effect.strength(water);
        if (effect.full > effect.floor) amount *= WaterChemistry::Falloff(effect.full, effect.floor, water.Value(effect.parameter));
        clip::Below(water, changes.Add(effect.source, effect.parameter, -amount), effect.floor);
    }
}

}
