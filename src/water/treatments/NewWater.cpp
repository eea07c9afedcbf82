#include "water/treatments/NewWater.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

using Kind = ParameterKind;

constinit const std::array<NewWater::Part, 16> NewWater::Parts{{
    {Kind::CarbonateHardness, &NewWater::carbonateHardness},
    {Kind::Oxygen, &NewWater::oxygen},
    {Kind::CarbonDioxide, &NewWater::carbonDioxide},
    {Kind::Salinity, &NewWater::salinity},
    {Kind::Ph, &NewWater::ph},
    {Kind::Ammonia, &NewWater::ammonia},
    {Kind::Waste, &NewWater::waste},
    {Kind::Nitrite, &NewWater::nitrite},
    {Kind::Nitrate, &NewWater::nitrate},
    {Kind::Calcium, &NewWater::calcium},
    {Kind::Magnesium, &NewWater::magnesium},
    {Kind::Temperature, &NewWater::temperature},
    {Kind::Chlorine, &NewWater::chlorine},
    {Kind::Chloramine, &NewWater::chloramine},
    {Kind::Tannin, &NewWater::tannin},
    {Kind::WaterAlgae, &NewWater::waterAlgae},
}};

double NewWater::ValueOf(ParameterKind kind) const {
    if (kind == Kind::GeneralHardness) return GeneralHardness();
    for (auto& part : Parts)
        if (part.kind == kind) return this->*part.value;
    return 0;
}

namespace {
constexpr double HighestSalinity = 300;
constexpr double PureOxygenShare = 0.25;
constexpr double SeaPh = 8.2;
constexpr double MatchedMagnesiumPerCalcium = 2.5;

/// Returns the water with its carbon dioxide set to the equilibrium value.
NewWater Balanced(NewWater water) {
    water.carbonDioxide = WaterChemistry::Co2FromPhAndAlkalinity(water.ph, water.carbonateHardness, water.temperature, water.salinity);
    return water;
}

/// Returns the salinity that the new water needs to bring the tank to the target.
double SalinityFor(const WaterBody& tank, const WaterPortion& portion) {
    auto volume = tank.Litres(), litres = std::min(volume, portion.litres), needed = portion.targetSalinity;
    if (litres > 0) needed = (volume * needed - (volume - litres) * tank.Value(Kind::Salinity)) / litres;
    return WaterChemistry::Clamp(needed, 0, HighestSalinity);
}

/// Returns the preset that matched water follows. Where no inhabitant has a requirement, or where all are at home in fresh and in salt
/// water, it is that of fish in the tank's type of water: the middle between the two would turn one into the other.
WaterPreset PresetToMatch(const WaterBody& tank, Kind kind) {
    ParameterRanges own;
    const bool hasOwn = tank.TryGetParameterRanges(kind, own.preferred, own.tolerated);
    if (hasOwn && !(own.preferred == RangesOf(tank, kind, WaterPreset::AnyFish).preferred)) return WaterPreset::Inhabitants;
    return IsFresh(tank) ? WaterPreset::FreshFish : WaterPreset::SaltFish;
}

double MatchedValue(const WaterBody& tank, Kind kind) { return TargetValue(tank, kind, PresetToMatch(tank, kind)); }

/// Returns the least that is good in the tank's type of water: plants need some nitrate.
double LeastValue(const WaterBody& tank, Kind kind) {
    return RangesOf(tank, kind, IsFresh(tank) ? WaterPreset::FreshWater : WaterPreset::SaltWater).preferred.minimum;
}

/// Returns the range that all inhabitants prefer. If they disagree, returns the tolerated one for hardness, or else that of any water.
DoubleRange WantedRange(const WaterBody& tank, Kind kind) {
    auto own = RangesOf(tank, kind, PresetToMatch(tank, kind));
    if (!own.preferred.IsNone()) return own.preferred;
    if (kind == Kind::GeneralHardness && !own.tolerated.IsNone()) return own.tolerated;
    return RangesOf(tank, kind, WaterPreset::AnyWater).preferred;
}

/// Returns calcium and magnesium within their wanted ranges. Where that misses the wanted hardness and one of them is at a limit,
/// the other makes up for it as far as it can.
Hardness::Minerals CalciumMagnesiumTargets(const WaterBody& tank) {
    auto calciumRange = WantedRange(tank, Kind::Calcium), magnesiumRange = WantedRange(tank, Kind::Magnesium);
    auto hardnessRange = WantedRange(tank, Kind::GeneralHardness);
    auto split = Hardness::Split(MatchedValue(tank, Kind::GeneralHardness), MatchedMagnesiumPerCalcium);
    auto calcium = calciumRange.Clamp(split.calcium), magnesium = magnesiumRange.Clamp(split.magnesium);
    auto hardness = Hardness::FromCalciumMagnesium(calcium, magnesium);
    if (hardnessRange.Contains(hardness)) return {calcium, magnesium};

    hardness = hardnessRange.Clamp(hardness);
    if (calciumRange.IsAtLimit(calcium)) magnesium = magnesiumRange.Clamp(Hardness::MagnesiumFor(hardness, calcium));
    else if (magnesiumRange.IsAtLimit(magnesium)) calcium = calciumRange.Clamp(Hardness::CalciumFor(hardness, magnesium));
    return {calcium, magnesium};
}
}

NewWater TapWater(const WaterBody& tank, const WaterPortion&) {
    return Balanced({.ph = 7.8,
                     .carbonateHardness = 108,
                     .oxygen = 7.25,
                     .temperature = tank.Value(Kind::AmbientTemperature),
                     .ammonia = 0.01,
                     .nitrite = 0.05,
                     .nitrate = 8,
                     .chlorine = 2,
                     .chloramine = 1,
                     .calcium = 30,
                     .magnesium = 11});
}

NewWater PureWater(const WaterBody& tank, const WaterPortion&) {
    auto temperature = tank.Value(Kind::AmbientTemperature);
    return Balanced({.oxygen = PureOxygenShare * WaterChemistry::OxygenSaturation(temperature, 0), .temperature = temperature});
}

NewWater TargetMatchedWater(const WaterBody& tank, const WaterPortion&) {
    auto target = [&](Kind kind) { return MatchedValue(tank, kind); };
    auto minerals = CalciumMagnesiumTargets(tank);
    return {.ph = target(Kind::Ph),
            .carbonateHardness = target(Kind::CarbonateHardness),
            .oxygen = target(Kind::Oxygen),
            .carbonDioxide = target(Kind::CarbonDioxide),
            .salinity = target(Kind::Salinity),
            .temperature = target(Kind::Temperature),
            .nitrite = LeastValue(tank, Kind::Nitrite),
            .nitrate = LeastValue(tank, Kind::Nitrate),
            .waste = LeastValue(tank, Kind::Waste),
            .calcium = minerals.calcium,
            .magnesium = minerals.magnesium};
}

NewWater SaltMixWater(const WaterBody& tank, const WaterPortion& portion) {
    auto seaValue = [&](Kind kind) { return TargetValue(tank, kind, WaterPreset::SaltFish); };
    auto salinity = SalinityFor(tank, portion), temperature = TargetValue(tank, Kind::Temperature, WaterPreset::Inhabitants);
    auto strength = salinity / seaValue(Kind::Salinity);
    return Balanced({.ph = strength < 1 ? 7 + strength * (SeaPh - 7) : SeaPh + std::log(strength),
                     .carbonateHardness = strength * seaValue(Kind::CarbonateHardness),
                     .oxygen = WaterChemistry::OxygenSaturation(temperature, salinity),
                     .salinity = salinity,
                     .temperature = temperature,
                     .calcium = strength * seaValue(Kind::Calcium),
                     .magnesium = strength * seaValue(Kind::Magnesium),
                     .waterAlgae = 0});
}

void FillWith(WaterBody& tank, const NewWater& water) {
    for (auto& part : NewWater::Parts) tank.Parameter(part.kind).Apply(water.*part.value, ChangeMode::Set);
}

}
