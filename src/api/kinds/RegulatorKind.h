#pragma once
#include <cstdint>

namespace game {

/// The devices that heat, cool or feed gas. The numbers are fixed; they index `WaterFlow::regulators`.
enum class RegulatorKind : std::int32_t { CarbonDioxideFeeder, Heater, AirPump, Chiller, Thermostat };

}
