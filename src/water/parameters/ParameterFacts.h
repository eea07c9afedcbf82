#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/WaterPreset.h"
#include "base/Ranges.h"
#include "water/chemistry/Hardness.h"
#include <array>
#include <optional>

namespace game {

/// The range of a parameter for each preset. Presets for any water get the union of `fresh` and `salt`.
struct PresetRanges {
    DoubleRange fresh, salt;
    std::optional<DoubleRange> freshFish;         ///< overrides `fresh` for fish
    std::optional<DoubleRange> freshDecoration;   ///< overrides `fresh` for decorations
    std::optional<DoubleRange> allDecorations;    ///< overrides the range for decorations in every kind of water

    /// `Inhabitants` and unknown presets are treated as `AnyWater`.
    constexpr DoubleRange operator[](WaterPreset preset) const {
        if (freshFish && preset == WaterPreset::FreshFish) return *freshFish;
        if (freshDecoration && preset == WaterPreset::FreshDecoration) return *freshDecoration;
        if (allDecorations && WaterPresets::IsDecoration(preset)) return *allDecorations;
        if (WaterPresets::IsFresh(preset)) return fresh;
        return WaterPresets::IsSalt(preset) ? salt : fresh.Union(salt);
    }
};

/// The target value of a parameter for each preset. An empty field means the midpoint of the preferred range.
struct TargetFacts {
    std::optional<double> fresh, salt, any;   ///< for the water presets; the first two are also the initial values
    std::optional<double> living;             ///< for fish, decorations and the tank's inhabitants
};

/// The gauge of a parameter: the zone marked as good, and the length of the scale.
struct GaugeFacts {
    enum class Zone : std::uint8_t { PreferredHere, PreferredAnywhere, Limits, None };
    int decimals = 2;
    Zone zone = Zone::PreferredHere;   ///< `PreferredHere` uses the fresh or salt range, by the current salinity
    double span = 0;                   ///< 0 means the length of the zone
};

/// The constants of one water parameter.
struct ParameterFacts {
    ParameterKind kind{};
    DoubleRange limits;
    PresetRanges preferred, tolerated;
    TargetFacts target;
    GaugeFacts gauge;

    /// Returns the target of a preset, without regard to the tank's inhabitants.
    constexpr double TargetFor(WaterPreset preset) const {
        auto midpoint = preferred[preset].GetMidpoint();
        switch (preset) {
            case WaterPreset::FreshWater: return target.fresh.value_or(midpoint);
            case WaterPreset::SaltWater: return target.salt.value_or(midpoint);
            case WaterPreset::AnyWater: return target.any.value_or(midpoint);
            default: return target.living.value_or(midpoint);
        }
    }
};

/// Building blocks for the rows of `ParameterTable`.
namespace rows {
inline constexpr GaugeFacts ShareGauge{.zone = GaugeFacts::Zone::Limits};
inline constexpr GaugeFacts OpenGauge{.zone = GaugeFacts::Zone::None, .span = 1};
inline constexpr double Unlimited = std::numeric_limits<double>::max();

/// Returns the same range for every preset.
constexpr PresetRanges Uniform(double minimum, double maximum) { return {.fresh = {minimum, maximum}, .salt = {minimum, maximum}}; }
/// Returns the same target for every preset.
constexpr TargetFacts Always(double value) { return {.fresh = value, .salt = value, .any = value, .living = value}; }
constexpr DoubleRange HardnessOf(Hardness::Minerals low, Hardness::Minerals high) {
    return {Hardness::FromCalciumMagnesium(low.calcium, low.magnesium), Hardness::FromCalciumMagnesium(high.calcium, high.magnesium)};
}

// clang-format off
/// The ranges assume a needed colony size of 1; `RangesOf` computes the real ones from the food supply.
constexpr ParameterFacts Bacteria(ParameterKind kind) {
    return {.kind = kind, .limits = {0, Unlimited}, .preferred = Uniform(1, Unlimited), .tolerated = Uniform(0.5, 1),
            .target = Always(1), .gauge = OpenGauge};
}
/// The real upper bounds depend on the volume.
constexpr ParameterFacts AlgaeAmount(ParameterKind kind) {
    return {.kind = kind, .limits = {1, Unlimited}, .preferred = Uniform(1, Unlimited), .tolerated = Uniform(1, Unlimited),
            .target = Always(1), .gauge = OpenGauge};
}
constexpr ParameterFacts SoftCoverage(ParameterKind kind) {
    return {.kind = kind, .limits = {0, 1}, .preferred = Uniform(0, 0.4), .tolerated = Uniform(0, 0.7),
            .target = Always(0), .gauge = ShareGauge};
}
constexpr ParameterFacts Coverage(ParameterKind kind) {
    return {.kind = kind, .limits = {0, 1}, .preferred = Uniform(0, 1), .tolerated = Uniform(0, 1),
            .target = Always(0), .gauge = ShareGauge};
}
constexpr ParameterFacts PlantSufficiency(ParameterKind kind) {
    return {.kind = kind, .limits = {0, 1}, .preferred = Uniform(0.5, 1), .tolerated = Uniform(0.3, 1),
            .target = Always(1), .gauge = ShareGauge};
}
// clang-format on
}

/// The constants of all parameters, indexed by `ParameterKind`.
inline constexpr std::array<ParameterFacts, ParameterKindCount> ParameterTable = [] {
    using namespace rows;
    using enum ParameterKind;
    using Zone = GaugeFacts::Zone;
    // clang-format off
    return std::array<ParameterFacts, ParameterKindCount>{{
        {.kind = Ph, .limits = {1, 14},
         .preferred = {.fresh = {6.8, 7.8}, .salt = {8, 8.4}},
         .tolerated = {.fresh = {6.3, 8.3}, .salt = {7.5, 8.9}},
         .target = {.fresh = 7}, .gauge = {.span = 1}},
        {.kind = CarbonateHardness, .limits = {Hardness::FromDegrees(0.1), Hardness::FromDegrees(50)},
         .preferred = {.fresh = {70, 140}, .salt = {142, 215}},
         .tolerated = {.fresh = {60, 150}, .salt = {132, 225}},
         .target = {.fresh = 125}},
        {.kind = GeneralHardness, .limits = {1.5, Hardness::FromCalciumMagnesium(1000, 5000)},
         .preferred = {.fresh = {70, 215},
                       .salt = HardnessOf({.calcium = 380, .magnesium = 1250}, {.calcium = 450, .magnesium = 1350})},
         .tolerated = {.fresh = HardnessOf({.calcium = 2, .magnesium = 3}, {.calcium = 20, .magnesium = 60}),
                       .salt = HardnessOf({.calcium = 360, .magnesium = 1000}, {.calcium = 470, .magnesium = 1500})},
         .target = {.fresh = 0, .salt = 0, .any = 0}},
        {.kind = Oxygen, .limits = {0, 250},
         .preferred = {.fresh = {5, 7.3}, .salt = {4.5, 6}},
         .tolerated = {.fresh = {4, 8},   .salt = {4, 7}},
         .target = {.fresh = 6.56, .salt = 5.12}},
        {.kind = CarbonDioxide, .limits = {0, 1000},
         .preferred = {.fresh = {0.1, 30},  .salt = {0.04, 2.5}, .freshDecoration = DoubleRange{15, 30}},
         .tolerated = {.fresh = {0.05, 35}, .salt = {0.02, 4},   .freshDecoration = DoubleRange{10, 35}},
         .target = {.fresh = 25.63, .salt = 1.04}},
        {.kind = Salinity, .limits = {0, 100},
         .preferred = {.fresh = {0, 3}, .salt = {25, 36}},
         .tolerated = {.fresh = {0, 4}, .salt = {23, 37}},
         .target = {.fresh = 0}, .gauge = {.decimals = 4}},
        {.kind = Temperature, .limits = {5, 40},
         .preferred = {.fresh = {20, 27}, .salt = {24, 28}},
         .tolerated = {.fresh = {18, 29}, .salt = {22, 30}},
         .target = {.fresh = 22, .salt = 26}, .gauge = {.zone = Zone::PreferredAnywhere}},
        {.kind = Ammonia, .limits = {0, 500},
         .preferred = {.fresh = {0, 0.02}, .salt = {0, 0.02}, .allDecorations = DoubleRange{0, 2}},
         .tolerated = {.fresh = {0, 0.04}, .salt = {0, 0.04}, .allDecorations = DoubleRange{0, 3}},
         .target = Always(0), .gauge = {.decimals = 3}},
        {.kind = Nitrite, .limits = {0, 500},
         .preferred = {.fresh = {0, 0.5}, .salt = {0, 0.2}},
         .tolerated = {.fresh = {0, 1},   .salt = {0, 0.4}},
         .target = {.fresh = 0.1}},
        {.kind = Nitrate, .limits = {0, 500},
         .preferred = {.fresh = {10, 40}, .salt = {0, 5}, .freshFish = DoubleRange{0, 40}},
         .tolerated = {.fresh = {5, 50},  .salt = {0, 7}, .freshFish = DoubleRange{0, 50}},
         .target = {.fresh = 25}},
        {.kind = Chlorine, .limits = {0, 10}, .preferred = Uniform(0, 0.002), .tolerated = Uniform(0, 0.02),
         .gauge = {.decimals = 3, .span = 0.02}},
        {.kind = Chloramine, .limits = {0, 10},
         .preferred = {.fresh = {0, 0.1}, .salt = {0, 0.002}},
         .tolerated = {.fresh = {0, 0.2}, .salt = {0, 0.02}},
         .gauge = {.decimals = 3, .span = 0.02}},
        Bacteria(AmmoniaBacteria),
        Bacteria(NitriteBacteria),
        {.kind = Calcium, .limits = {0, 1000},
         .preferred = {.fresh = {4, 60},  .salt = {380, 450}},
         .tolerated = {.fresh = {2, 100}, .salt = {360, 470}}},
        {.kind = Magnesium, .limits = {0, 5000},
         .preferred = {.fresh = {5, 20}, .salt = {1250, 1350}},
         .tolerated = {.fresh = {3, 22}, .salt = {1000, 1500}}},
        PlantSufficiency(CarbonDioxideSufficiency),
        PlantSufficiency(AmmoniaSufficiency),
        PlantSufficiency(NitrateSufficiency),
        Bacteria(NitrateBacteria),
        {.kind = Flow, .limits = {0, 1}, .preferred = Uniform(0, 1), .tolerated = Uniform(0, 1), .gauge = ShareGauge},
        {.kind = Waste, .limits = {0, 500}, .preferred = Uniform(0, 5), .tolerated = Uniform(0, 10), .target = {.fresh = 0, .salt = 0}},
        {.kind = AmbientTemperature, .limits = {10, 40}, .preferred = Uniform(20, 28), .tolerated = Uniform(18, 30),
         .target = {.fresh = 22, .salt = 22, .any = 22}, .gauge = {.zone = Zone::PreferredAnywhere}},
        {.kind = TotalLight, .limits = {0, 1'000'000}, .preferred = Uniform(0, 1'000'000), .tolerated = Uniform(-1e10, 1e10),
         .target = Always(0), .gauge = {.zone = Zone::None, .span = 2000}},
        {.kind = Light, .limits = {0, 100},
         .preferred = {.fresh = {10, 60}, .salt = {10, 60}, .allDecorations = DoubleRange{10, 100}},
         .tolerated = Uniform(5, 70),
         .target = Always(0)},
        {.kind = Tannin, .limits = {0, 1},
         .preferred = {.fresh = {0, 1}, .salt = {0, 0.05}},
         .tolerated = {.fresh = {0, 1}, .salt = {0, 0.1}},
         .target = {.fresh = 0, .salt = 0, .any = 0}, .gauge = ShareGauge},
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
        {.kind = MineralSufficiency, .limits = {0, 1}, .preferred = Uniform(0.5, 1), .tolerated = Uniform(0.25, 1),
         .target = Always(1), .gauge = ShareGauge},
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
    // clang-format on
}();

constexpr const ParameterFacts& FactsOf(ParameterKind kind) {
    auto at = std::size_t(kind);
    return ParameterTable[at < ParameterTable.size() ? at : std::size_t(ParameterKind::None)];
}

}
