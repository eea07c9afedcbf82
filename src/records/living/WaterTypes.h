#pragma once
#include "api/kinds/ItemKind.h"
#include "api/kinds/WaterPreset.h"
#include "core/texts/IText.h"
#include <vector>

namespace game {

class ServiceContainer;

/// The types of water that an organism lives in: one bit for each WaterType.
enum class WaterTypes : std::uint8_t { None, Salt, Fresh, Both };

/// Returns None for an unknown type.
constexpr WaterTypes ToWaterTypes(WaterType type) {
    return type == WaterType::Salt ? WaterTypes::Salt : type == WaterType::Fresh ? WaterTypes::Fresh : WaterTypes::None;
}
constexpr bool Includes(WaterTypes types, WaterType type) { return (std::uint8_t(types) & std::uint8_t(ToWaterTypes(type))) != 0; }
constexpr bool IsSingle(WaterTypes types) { return types == WaterTypes::Salt || types == WaterTypes::Fresh; }

/// Return the preset that supplies the ranges which an organism's needs leave open.
constexpr WaterPreset FishPresetOf(WaterTypes types) {
    if (!IsSingle(types)) return WaterPreset::AnyFish;
    return types == WaterTypes::Salt ? WaterPreset::SaltFish : WaterPreset::FreshFish;
}
constexpr WaterPreset DecorationPresetOf(WaterTypes types) {
    if (!IsSingle(types)) return WaterPreset::AnyDecoration;
    return types == WaterTypes::Salt ? WaterPreset::SaltDecoration : WaterPreset::FreshDecoration;
}

/// Returns the list filter that selects this type of water, or Always for an unknown type.
constexpr ItemKind ToItemKind(WaterType type) {
    return type == WaterType::Salt ? ItemKind::SaltWater : type == WaterType::Fresh ? ItemKind::FreshWater : ItemKind::Always;
}
/// Returns the list filters that select these types of water, salt water first.
std::vector<ItemKind> ToItemKinds(WaterTypes types);
/// Returns "Unknown" for None.
Text WaterTypesText(WaterTypes types, ServiceContainer& context);

}
