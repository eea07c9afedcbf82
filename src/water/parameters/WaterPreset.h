#pragma once
#include <cstdint>

namespace game {

/// The water that a body of water starts with.
enum class WaterType : std::uint8_t { Salt, Fresh };

/// Whose needs tell what a good value is. The numbers are fixed: others choose a preset by its number.
enum class WaterPreset : std::int32_t {
    Inhabitants,   ///< what the tank's own inhabitants need
    FreshFish,
    SaltFish,
    AnyFish,
    FreshDecoration,   ///< plants and other decorations
    SaltDecoration,    ///< corals and other decorations
    AnyDecoration,
    FreshWater,
    SaltWater,
    AnyWater
};

constexpr WaterPreset PresetOf(WaterType type) { return type == WaterType::Fresh ? WaterPreset::FreshWater : WaterPreset::SaltWater; }

namespace WaterPresets {
constexpr bool IsFresh(WaterPreset preset) {
    return preset == WaterPreset::FreshFish || preset == WaterPreset::FreshDecoration || preset == WaterPreset::FreshWater;
}
constexpr bool IsSalt(WaterPreset preset) {
    return preset == WaterPreset::SaltFish || preset == WaterPreset::SaltDecoration || preset == WaterPreset::SaltWater;
}
/// The water alone. Numbers that nobody knows stand for any water.
constexpr WaterPreset Family(WaterPreset preset) {
    return IsFresh(preset) ? WaterPreset::FreshWater : IsSalt(preset) ? WaterPreset::SaltWater : WaterPreset::AnyWater;
}
}

}
