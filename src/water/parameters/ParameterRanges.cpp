#include "water/parameters/ParameterRanges.h"
#include "water/life/BacteriaFood.h"
#include "water/parameters/ParameterFacts.h"
#include <algorithm>

namespace game {

namespace {
constexpr double HighestFreshSalinity = 3;

bool IsBacteria(ParameterKind kind) {
    return kind == ParameterKind::AmmoniaBacteria || kind == ParameterKind::NitriteBacteria || kind == ParameterKind::NitrateBacteria;
}

/// Returns the size that a colony needs. Nitrate bacteria are needed only where there is too much nitrate: plants and water changes
/// take it out, too.
double NeededColony(const WaterBody& water, ParameterKind bacteria, WaterPreset preset) {
    using enum ParameterKind;
    if (bacteria == NitrateBacteria && !RangesOf(water, Nitrate, preset).preferred.IsAbove(water.Value(Nitrate))) return 1;
    return std::max(1.0, BacteriaFood::NeededSize(water, bacteria));
}

/// Returns the ranges from the table. Those of algae and bacteria are computed from the volume and the food supply.
ParameterRanges DefaultRanges(const WaterBody& water, ParameterKind kind, WaterPreset preset) {
    auto& facts = FactsOf(kind);
    ParameterRanges ranges{facts.preferred[preset], facts.tolerated[preset]};
    if (IsAlgaeAmount(kind)) {
        auto capacity = water.AlgaeCapacity();
        return {{1, std::max(1.0, capacity / 100)}, {1, std::max(1.0, capacity / 50)}};
    }
    if (IsBacteria(kind)) {
        auto needed = NeededColony(water, kind, preset);
        return {{needed, ranges.preferred.maximum}, {needed * 0.5, needed}};
    }
    return ranges;
}
}

ParameterRanges RangesOf(const WaterBody& water, ParameterKind kind, WaterPreset preset) {
    ParameterRanges own;
    bool usesInhabitants = preset == WaterPreset::Inhabitants && kind != ParameterKind::TotalLight;
    if (usesInhabitants && water.TryGetParameterRanges(kind, own.preferred, own.tolerated)) return own;
    return DefaultRanges(water, kind, preset);
}

double TargetValue(const WaterBody& water, ParameterKind kind, WaterPreset preset) {
    auto& facts = FactsOf(kind);
    if (preset != WaterPreset::Inhabitants || facts.target.living) return facts.TargetFor(preset);
    auto ranges = RangesOf(water, kind, preset);
    if (!ranges.preferred.IsNone()) return ranges.preferred.GetMidpoint();
    if (kind == ParameterKind::GeneralHardness && !ranges.tolerated.IsNone()) return ranges.tolerated.GetMidpoint();
    return facts.preferred[WaterPreset::AnyWater].GetMidpoint();
}

bool IsFresh(const WaterBody& water) { return water.Value(ParameterKind::Salinity) <= HighestFreshSalinity; }

ParameterDisplayInfo DisplayInfoOf(const WaterBody& water, ParameterKind kind) {
    using Zone = GaugeFacts::Zone;
    auto& facts = FactsOf(kind);
    ParameterDisplayInfo info{.span = facts.gauge.span, .decimals = facts.gauge.decimals};
    auto here = IsFresh(water) ? WaterPreset::FreshWater : WaterPreset::SaltWater;
    switch (facts.gauge.zone) {
        case Zone::PreferredHere: info.zone = facts.preferred[here]; break;
        case Zone::PreferredAnywhere: info.zone = facts.preferred[WaterPreset::AnyWater]; break;
        case Zone::Limits: info.zone = facts.limits; break;
        case Zone::None: return info;
    }
    if (info.span == 0) info.span = info.zone->GetLength();
    return info;
}

}
