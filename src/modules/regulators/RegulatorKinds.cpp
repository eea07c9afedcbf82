/*
 * Holds the fixed facts of each regulator kind in a table and derives default levels, setpoints
 * and flow from them. A kind's number is its position in the table, so the rows must keep the
 * order of RegulatorKind.
 */
#include "modules/regulators/RegulatorKinds.h"
#include "water/VesselShape.h"

namespace game {

namespace {
using enum RecordKind;
constexpr auto Gas = ItemKind::GasDevice, Temperature = ItemKind::TemperatureDevice;

/// Indexed by kind.
// clang-format off
constexpr RegulatorFacts Kinds[]{
    {.recordKind = CarbonDioxideFeeder, .listedAs = Gas,         .levelRange = {0, 15},   .defaultLevel = 5,         .fullFlow = 0.1},
    {.recordKind = Heater,              .listedAs = Temperature, .levelRange = {0, 1000}, .defaultLevelPerLitre = 1, .fullFlow = 0},
    {.recordKind = AirPump,             .listedAs = Gas,         .levelRange = {0, 10},   .defaultLevel = 5,         .fullFlow = 0.1},
    {.recordKind = Chiller,             .listedAs = Temperature, .levelRange = {0, 400},  .defaultLevel = 100,       .fullFlow = 0.8},
    {.recordKind = Thermostat,          .listedAs = Temperature, .levelRange = {0, 1000}, .defaultLevelPerLitre = 1, .fullFlow = 0.8},
};
// clang-format on
constexpr RegulatorFacts UnknownKind;

constexpr FloatRange SetpointRange{10, 30};
constexpr float DefaultSetpoint = 20;
}

// A number beyond the table gets the default facts, which give no setpoints and no flow.
const RegulatorFacts& FactsOf(RegulatorKind kind) { return std::size_t(kind) < std::size(Kinds) ? Kinds[std::size_t(kind)] : UnknownKind; }

float RegulatorFacts::DefaultLevel(const VesselShape& tank) const {
    // A heater for 200 litres starts at 0 + 1 * 200 = 200 W; for 1,500 litres it is clamped to
    // 1,000 W.
    return levelRange.Clamp(defaultLevel + defaultLevelPerLitre * tank.Litres());
}

// The span refers to a constant with static lifetime, so callers may keep it. For a gas device its
// length is 0.
std::span<const FloatRange> RegulatorFacts::SetpointRanges() const { return {&SetpointRange, ControlsTemperature() ? 1u : 0u}; }

std::vector<float> RegulatorFacts::DefaultSetpoints() const { return std::vector<float>(SetpointRanges().size(), DefaultSetpoint); }

double RegulatorFacts::Share(const VesselShape& tank, float level) const {
    // An unknown kind also leaves here, before the division by its range's length.
    if (fullFlow == 0) return 0;
    // An air pump at level 5 of 0 to 10 gives 5 * 0.1 / 10 = 0.05, which is then divided by the
    // tank's flow scale.
    return ranges::NonNegative.Clamp(double(level - levelRange.minimum) * fullFlow / levelRange.GetLength() / tank.FlowScale());
}

}
