#pragma once
#include <array>
#include <cstdint>

namespace game {

/// The parts of the water's life that can be switched off. The numbers are stored.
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
    Always   ///< no switch: can't be turned off
};
inline constexpr int WaterFeatureCount = int(WaterFeature::Always);

/// The switches of one body of water; all are on at the start.
class WaterFeatures {
public:
    explicit constexpr WaterFeatures(bool all = true) { switches_.fill(all); }
    constexpr bool IsOn(WaterFeature feature) const { return feature == WaterFeature::Always || switches_[std::size_t(feature)] != 0; }
    constexpr void Set(WaterFeature feature, bool on) { switches_[std::size_t(feature)] = on; }
    /// One byte a switch, as stored.
    constexpr std::array<std::uint8_t, WaterFeatureCount>& Switches() { return switches_; }
    constexpr const std::array<std::uint8_t, WaterFeatureCount>& Switches() const { return switches_; }
    constexpr bool operator==(const WaterFeatures&) const = default;

private:
    std::array<std::uint8_t, WaterFeatureCount> switches_{};
};

}
