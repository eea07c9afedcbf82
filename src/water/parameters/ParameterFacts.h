#pragma once
#include "api/kinds/ParameterKind.h"
#include "base/Ranges.h"
#include "water/chemistry/Hardness.h"
#include "water/parameters/WaterPreset.h"
#include <array>
#include <optional>

namespace game {

/// A range for each preset but that of the inhabitants.
class PresetRanges {
public:
    constexpr PresetRanges(double minimum, double maximum) { ranges_.fill({minimum, maximum}); }
    /// By water; what suits any water reaches from one to the other.
    constexpr PresetRanges(const DoubleRange& fresh, const DoubleRange& salt) {
        for (std::size_t i = 0; i < ranges_.size(); ++i) {
            auto preset = WaterPreset(i);
            ranges_[i] = WaterPresets::IsFresh(preset) ? fresh : WaterPresets::IsSalt(preset) ? salt : fresh.Union(salt);
        }
    }
    constexpr PresetRanges But(WaterPreset preset, const DoubleRange& range) const {
        auto changed = *this;
        changed.ranges_[std::size_t(preset)] = range;
        return changed;
    }
    constexpr PresetRanges ButDecorations(const DoubleRange& range) const {
        return But(WaterPreset::FreshDecoration, range).But(WaterPreset::SaltDecoration, range).But(WaterPreset::AnyDecoration, range);
    }
    /// Any water's for the inhabitants and for numbers that nobody knows.
    constexpr const DoubleRange& operator[](WaterPreset preset) const {
        auto known = preset > WaterPreset::Inhabitants && preset <= WaterPreset::AnyWater;
        return ranges_[std::size_t(known ? preset : WaterPreset::AnyWater)];
    }

private:
    std::array<DoubleRange, std::size_t(WaterPreset::AnyWater) + 1> ranges_;
};

/// What a preset wants of a parameter: where nothing is said, the middle of its preferred range.
struct TargetFacts {
    std::optional<double> fresh, salt, any;   ///< for water of that kind, as it is filled in
    std::optional<double> living;             ///< for fish, decorations and the tank's inhabitants
};
constexpr TargetFacts Always(double value) { return {value, value, value, value}; }

/// The scale on which a value is shown: what it marks as good, and how far it reaches.
struct GaugeFacts {
    enum class Zone : std::uint8_t { PreferredHere, PreferredAnywhere, Limits, None };
    int decimals = 2;
    Zone zone = Zone::PreferredHere;   ///< PreferredHere: in fresh or in salt water, whichever it is
    double span = 0;                   ///< 0: the length of the zone
};

/// What distinguishes a parameter of the water.
struct ParameterFacts {
    ParameterKind kind{};
    DoubleRange limits;
    PresetRanges preferred, tolerated;
    TargetFacts target;
    GaugeFacts gauge;

    /// What a preset wants, as far as it doesn't depend on the water.
    constexpr double TargetFor(WaterPreset preset) const {
        auto& fixed = preset == WaterPreset::FreshWater  ? target.fresh
                      : preset == WaterPreset::SaltWater ? target.salt
                      : preset == WaterPreset::AnyWater  ? target.any
                                                         : target.living;
        return fixed.value_or(preferred[preset].GetMidpoint());
    }
};

/// Rows of the table that differ in nothing but their kind.
namespace rows {
inline constexpr GaugeFacts Share{.zone = GaugeFacts::Zone::Limits};
inline constexpr GaugeFacts Open{.zone = GaugeFacts::Zone::None, .span = 1};
inline constexpr double Unlimited = std::numeric_limits<double>::max();

/// The colony that its food calls for is 1 here; it follows from the water.
constexpr ParameterFacts Bacteria(ParameterKind kind) { return {kind, {0, Unlimited}, {1, Unlimited}, {0.5, 1}, Always(1), Open}; }
/// The upper ends follow from the litres.
constexpr ParameterFacts AlgaeAmount(ParameterKind kind) { return {kind, {1, Unlimited}, {1, Unlimited}, {1, Unlimited}, Always(1), Open}; }
constexpr ParameterFacts SoftCoverage(ParameterKind kind) { return {kind, {0, 1}, {0, 0.4}, {0, 0.7}, Always(0), Share}; }
constexpr ParameterFacts Coverage(ParameterKind kind) { return {kind, {0, 1}, {0, 1}, {0, 1}, Always(0), Share}; }
constexpr ParameterFacts Sufficiency(ParameterKind kind, double tolerated) {
    return {kind, {0, 1}, {0.5, 1}, {tolerated, 1}, Always(1), Share};
}
constexpr DoubleRange HardnessOf(Hardness::Minerals low, Hardness::Minerals high) {
    return {Hardness::FromCalciumMagnesium(low.calcium, low.magnesium), Hardness::FromCalciumMagnesium(high.calcium, high.magnesium)};
}
}

/// Every parameter at the place of its number. Ranges: preferred, tolerated; in fresh and salt water where they differ.
inline constexpr std::array<ParameterFacts, ParameterKindCount> ParameterTable = [] {
    using namespace rows;
    using enum ParameterKind;
    using enum WaterPreset;
    using Zone = GaugeFacts::Zone;
    return std::array<ParameterFacts, ParameterKindCount>{{
        {Ph, {1, 14}, {{6.8, 7.8}, {8, 8.4}}, {{6.3, 8.3}, {7.5, 8.9}}, {.fresh = 7}, {.span = 1}},
        {CarbonateHardness,
         {Hardness::FromDegrees(0.1), Hardness::FromDegrees(50)},
         {{70, 140}, {142, 215}},
         {{60, 150}, {132, 225}},
         {.fresh = 125}},
        {GeneralHardness,
         {1.5, Hardness::FromCalciumMagnesium(1000, 5000)},
         {{70, 215}, HardnessOf({380, 1250}, {450, 1350})},
         {HardnessOf({2, 3}, {20, 60}), HardnessOf({360, 1000}, {470, 1500})},
         {0, 0, 0}},
        {Oxygen, {0, 250}, {{5, 7.3}, {4.5, 6}}, {{4, 8}, {4, 7}}, {6.56, 5.12}},
        {CarbonDioxide,
         {0, 1000},
         PresetRanges({0.1, 30}, {0.04, 2.5}).But(FreshDecoration, {15, 30}),
         PresetRanges({0.05, 35}, {0.02, 4}).But(FreshDecoration, {10, 35}),
         {25.63, 1.04}},
        {Salinity, {0, 100}, {{0, 3}, {25, 36}}, {{0, 4}, {23, 37}}, {.fresh = 0}, {.decimals = 4}},
        {Temperature, {5, 40}, {{20, 27}, {24, 28}}, {{18, 29}, {22, 30}}, {22, 26}, {.zone = Zone::PreferredAnywhere}},
        {Ammonia,
         {0, 500},
         PresetRanges(0, 0.02).ButDecorations({0, 2}),
         PresetRanges(0, 0.04).ButDecorations({0, 3}),
         Always(0),
         {.decimals = 3}},
        {Nitrite, {0, 500}, {{0, 0.5}, {0, 0.2}}, {{0, 1}, {0, 0.4}}, {.fresh = 0.1}},
        {Nitrate,
         {0, 500},
         PresetRanges({10, 40}, {0, 5}).But(FreshFish, {0, 40}),
         PresetRanges({5, 50}, {0, 7}).But(FreshFish, {0, 50}),
         {.fresh = 25}},
        {Chlorine, {0, 10}, {0, 0.002}, {0, 0.02}, {}, {.decimals = 3}},
        {Chloramine, {0, 10}, {{0, 0.1}, {0, 0.002}}, {{0, 0.2}, {0, 0.02}}, {}, {.decimals = 3}},
        Bacteria(AmmoniaBacteria),
        Bacteria(NitriteBacteria),
        {Calcium, {0, 1000}, {{4, 60}, {380, 450}}, {{2, 100}, {360, 470}}},
        {Magnesium, {0, 5000}, {{5, 20}, {1250, 1350}}, {{3, 22}, {1000, 1500}}},
        Sufficiency(CarbonDioxideSufficiency, 0.3),
        Sufficiency(AmmoniaSufficiency, 0.3),
        Sufficiency(NitrateSufficiency, 0.3),
        Bacteria(NitrateBacteria),
        {Flow, {0, 1}, {0, 1}, {0, 1}, {}, Share},
        {Waste, {0, 500}, {0, 5}, {0, 10}, {0, 0}},
        {AmbientTemperature, {10, 40}, {20, 28}, {18, 30}, {22, 22, 22}, {.zone = Zone::PreferredAnywhere}},
        {TotalLight, {0, 1'000'000}, {0, 1'000'000}, {-1e10, 1e10}, Always(0), {.zone = Zone::None, .span = 2000}},
        {Light, {0, 100}, PresetRanges(10, 60).ButDecorations({10, 100}), {5, 70}, Always(0)},
        {Tannin, {0, 1}, {{0, 1}, {0, 0.05}}, {{0, 1}, {0, 0.1}}, {0, 0, 0}, Share},
        AlgaeAmount(GlassAlgae),
        AlgaeAmount(WaterAlgae),
        AlgaeAmount(HardscapeAlgae),
        AlgaeAmount(PlantAlgae),
        SoftCoverage(GlassAlgaeCoverage),
        SoftCoverage(WaterAlgaeCoverage),
        SoftCoverage(HardscapeAlgaeCoverage),
        SoftCoverage(PlantAlgaeCoverage),
        Coverage(None),
        SoftCoverage(SoftAlgaeCoverage),
        Sufficiency(MineralSufficiency, 0.25),
        AlgaeAmount(GlassCoralline),
        AlgaeAmount(HardscapeCoralline),
        Coverage(GlassCorallineCoverage),
        Coverage(HardscapeCorallineCoverage),
        Coverage(CorallineCoverage),
        Coverage(GlassCoverage),
        Coverage(WaterCoverage),
        Coverage(HardscapeCoverage),
        Coverage(PlantCoverage),
        Coverage(AlgaeCoverage),
    }};
}();

constexpr const ParameterFacts& FactsOf(ParameterKind kind) {
    auto at = std::size_t(kind);
    return ParameterTable[at < ParameterTable.size() ? at : std::size_t(ParameterKind::None)];
}

}
