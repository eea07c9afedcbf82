#pragma once
#include <cstdint>

namespace game {

/// The water that a body of water starts with.
enum class WaterType : std::uint8_t { Salt, Fresh };

/// Selects whose needs define the good range of a parameter. The numbers are fixed: other folders select a preset by number.
enum class WaterPreset : std::int32_t {
    Inhabitants,   ///< the needs of the tank's own inhabitants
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
constexpr bool IsDecoration(WaterPreset preset) {
    return preset == WaterPreset::FreshDecoration || preset == WaterPreset::SaltDecoration || preset == WaterPreset::AnyDecoration;
}
/// Returns the water preset of the same salinity class; `AnyWater` for unknown presets.
constexpr WaterPreset Family(WaterPreset preset) {
    return IsFresh(preset) ? WaterPreset::FreshWater : IsSalt(preset) ? WaterPreset::SaltWater : WaterPreset::AnyWater;
}
}

}
