#pragma once
#include "core/texts/PlainText.h"
#include "modules/changers/WaterRecipeData.h"

/// Describes the new water of a recipe.
namespace game::WaterReadout {

struct Layout {
    bool hasLongNames = false;
    JoinSeparator separator = JoinSeparator::Comma;
    bool isIndented = false;
};
inline constexpr Layout OneLine{};
inline constexpr Layout List{.hasLongNames = true, .separator = JoinSeparator::LineBreak, .isIndented = true};

/// Returns sixteen values in the player's units, sorted by name, for a change of `litres` in this tank. An unknown kind shows zeros.
/// A salt mix without its parameter or without litres shows a dash for every value that depends on the salinity.
Text Build(WaterRecipeKind kind, const WaterBody& tank, double litres, std::span<const float> parameters, const Layout& layout,
           ServiceContainer& context);

/// Says what one change of `litres` would do to this tank's nitrate, and whether it brings chlorine along. Empty for an unknown kind.
Text Forecast(WaterRecipeKind kind, const WaterBody& tank, double litres, std::span<const float> parameters, ServiceContainer& context);

}
