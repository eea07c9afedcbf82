/*
 * Holds the fixed numbers of each filter kind and works out what a filter of a given size does in
 * a tank. ClassifySize turns a tank's litres into a size class, FactsOf gives the shared table of
 * a kind, and the methods of the facts combine the two. For a skimmer, WaterPump and AirPump build
 * a FilterPump, whose BestStrength sets the starting levels and whose Efficiency rates the current
 * ones.
 */
#include "modules/filters/WaterFilterKinds.h"
#include "base/Numbers.h"
#include "text/measures/PumpFlow.h"
#include "water/VesselShape.h"

namespace game {

namespace {
using enum FilterMediumKind;

constexpr BySizeClass Limits{.small = 100, .medium = 500, .large = 2000};

// A skimmer's good flow, in litres an hour, is a rated volume of its size class times the good fills per hour.
constexpr BySizeClass LeastRatedVolume{.small = 0, .medium = 90, .large = 400};
constexpr BySizeClass MostRatedVolume{.small = 200, .medium = 750, .large = 3000};
constexpr float GoodWaterFillsPerHour = 5, GoodAirFillsPerHour = 7.5f;

FloatRange RateRange(WaterFilterSizeClass size) { return {LeastRatedVolume[size], MostRatedVolume[size]}; }

// Empty belongs in each list, because WaterFilter looks up the medium for a free slot among the
// model's media.
constexpr std::array SpongeMedia{CoarseSponge, FineSponge, Empty};
constexpr std::array SkimmerMedia{FineLimeGranules, LimeGranules, SkimmerFoam, Empty};
constexpr std::array BasketMedia{CoarsePad,    FinePad,       FilterWool,  BioBalls,         LavaRock,
                                 CeramicRings, SinteredGlass, PorousStone, PorousBlock,      ActivatedCarbon,
                                 Zeolite,      NitrateResin,  MixedResin,  RefreshableResin, Empty};

constexpr WaterFilterFacts SpongeFacts{
    .recordKind = RecordKind::SpongeFilter,
    .listedAs = ItemKind::SpongeFilter,
    .flow = FilterFlow::SpongeFilter,
    .slotCount = 1,
    .capacity = {.small = 0.25f, .medium = 0.5f, .large = 1},
    .current = {.small = 0.65f, .medium = 1.1f, .large = 1.6f},
    .ageing = {.days = 49, .floor = 0.5},
    .defaultLevel = 0.5f,
    .fittingMedia = SpongeMedia,
    .initialEntry = CoarseSponge,
};
constexpr WaterFilterFacts PowerFacts{
    .recordKind = RecordKind::PowerFilter,
    .listedAs = ItemKind::PowerFilter,
    .flow = FilterFlow::PowerFilter,
    .slotCount = 3,
    .capacity = {.small = 1, .medium = 3, .large = 5},
    .current = {.small = 0.75f, .medium = 1.3f, .large = 1.9f},
    .ageing = {.days = 49, .floor = 0.5},
    .defaultLevel = 0.5f,
    .fittingMedia = BasketMedia,
};
constexpr WaterFilterFacts CanisterFacts{
    .recordKind = RecordKind::CanisterFilter,
    .listedAs = ItemKind::CanisterFilter,
    .flow = FilterFlow::CanisterFilter,
    .slotCount = 3,
    .capacity = {.small = 2, .medium = 7, .large = 20},
    .current = {.small = 0.2f, .medium = 0.4f, .large = 0.6f},
    .ageing = {.days = 49, .floor = 0.5},
    .defaultLevel = 0.5f,
    .fittingMedia = BasketMedia,
};
// The foam is an extra, so the single slot starts empty. No defaultLevel is given, since
// DefaultLevel asks the water pump when drawsAir is set.
constexpr WaterFilterFacts SkimmerFacts{
    .recordKind = RecordKind::ProteinSkimmer,
    .listedAs = ItemKind::ProteinSkimmer,
    .flow = FilterFlow::Skimmer,
    .slotCount = 1,
    .capacity = {.small = 3, .medium = 8, .large = 25},
    .current = {.small = 0.2f, .medium = 0.4f, .large = 0.6f},
    .fillsPerHour = 6,
    .ageing = {.days = 49, .floor = 0.3},
    .drawsAir = true,
    .fittingMedia = SkimmerMedia,
    .initialExtra = SkimmerFoam,
};
// With one slot, CapacityPerSlot still has a divisor; with no current, the output is 0.
constexpr WaterFilterFacts UnknownFacts{};
}

// A limit belongs to the smaller class: 100 litres is SmallTank and 500 is MediumTank. Tanks above
// 2000 litres are still LargeTank.
WaterFilterSizeClass ClassifySize(const VesselShape& tank) {
    if (tank.Litres() <= Limits.small) return WaterFilterSizeClass::SmallTank;
    return tank.Litres() <= Limits.medium ? WaterFilterSizeClass::MediumTank : WaterFilterSizeClass::LargeTank;
}

float ClassLimit(WaterFilterSizeClass size) { return Limits[size]; }

// For the water of a medium skimmer, the full flow is 500 * 6 = 3000 and the good range 450 to
// 3750, so the middle, 2100, needs strength 0.7.
float FilterPump::BestStrength() const { return Clamp01(goodFlow.GetMidpoint() / fullFlow); }

float FilterPump::Efficiency(float strength) const {
    const float flow = strength * fullFlow;
    // The miss is relative to the nearest bound: strength 0.1 of a medium skimmer's water pump
    // gives 300, which is 150 short of 450, so a third. The result is sqrt(0.1) * sqrt(0.667),
    // about 0.26. Inside the range, only the first root counts.
    const float miss = goodFlow.Contains(flow) ? 0 : goodFlow.DistanceOutside(flow) / goodFlow.Clamp(flow);
    return std::sqrt(Clamp01(strength)) * std::sqrt(Clamp01(1 - miss));
}

FilterPump WaterFilterFacts::WaterPump(WaterFilterSizeClass size) const {
    return {.fullFlow = Limits[size] * fillsPerHour, .goodFlow = RateRange(size).Scale(GoodWaterFillsPerHour)};
}

FilterPump WaterFilterFacts::AirPump(WaterFilterSizeClass size) {
    return {.fullFlow = Limits[size] * AirFillsPerHour, .goodFlow = RateRange(size).Scale(GoodAirFillsPerHour)};
}

float WaterFilterFacts::DefaultLevel(WaterFilterSizeClass size) const { return drawsAir ? WaterPump(size).BestStrength() : defaultLevel; }

std::vector<float> WaterFilterFacts::DefaultSubLevels(WaterFilterSizeClass size) const {
    if (!drawsAir) return {};
    return {AirPump(size).BestStrength()};
}

double WaterFilterFacts::OutputFactor(WaterFilterSizeClass size, const VesselShape& tank, float level) const {
    // The root favours low levels: a quarter of the level still gives half the current, so 0.55
    // for a medium sponge filter before the tank's scale divides it.
    return double(std::sqrt(Clamp01(level))) * current[size] / tank.FlowScale();
}

const WaterFilterFacts& FactsOf(WaterFilterKindCode kind) {
    switch (kind) {
        case WaterFilterKindCode::ProteinSkimmer: return SkimmerFacts;
        case WaterFilterKindCode::CanisterFilter: return CanisterFacts;
        case WaterFilterKindCode::PowerFilter: return PowerFacts;
        case WaterFilterKindCode::SpongeFilter: return SpongeFacts;
    }
    // Reached for a number outside the enumeration. The tables last as long as the program, so
    // WaterFilter can keep the reference.
    return UnknownFacts;
}

}
