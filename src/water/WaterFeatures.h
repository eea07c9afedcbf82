#pragma once
#include <array>
#include <cstdint>

namespace game {

/// The parts of the simulation that can be switched off.
enum class WaterFeature : std::uint8_t {
    SoftAlgae,
    Coralline,
    AmmoniaExchange,
    NitrateBacteria,
    WasteConversion,
    NitriteBacteria,
    AmmoniaBacteria,
    ChlorineExchange,
    CarbonateEquilibrium,
    Metabolism,
    Cooling,
    Heating,
    Thermostat,
    CarbonDioxideFeed,
    OxygenFeed,
    Dose,
    WaterChange,
    OxygenExchange,
    CarbonDioxideExchange,
    PlantGrowth,
    TanninBalance,
    TemperatureExchange,
    Calcification,
    Filtration,
    Always   ///< for processes that can't be switched off
};
inline constexpr int WaterFeatureCount = int(WaterFeature::Always);

/// The feature switches of one body of water; all are on by default.
class WaterFeatures {
public:
    explicit constexpr WaterFeatures(bool all = true) { switches_.fill(all); }
    constexpr bool IsOn(WaterFeature feature) const { return feature == WaterFeature::Always || switches_[std::size_t(feature)]; }
    constexpr void Set(WaterFeature feature, bool on) { switches_[std::size_t(feature)] = on; }
    constexpr bool operator==(const WaterFeatures&) const = default;

private:
    std::array<bool, WaterFeatureCount> switches_{};
};

}
