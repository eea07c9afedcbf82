#pragma once
#include "core/texts/IText.h"
#include "modules/changers/WaterChangerData.h"

namespace game {

/// What the game says about a kind of water changer. An unknown kind has empty texts.
namespace WaterChangerTexts {
Text Name(WaterChangerKind kind, ServiceContainer& context);
Text Summary(WaterChangerKind kind, ServiceContainer& context);
Text Description(WaterChangerKind kind, ServiceContainer& context);
}

/// What the game says about a kind of new water. An unknown kind has empty texts.
namespace WaterRecipeTexts {
Text Name(WaterRecipeKind kind, ServiceContainer& context);
Text Summary(WaterRecipeKind kind, ServiceContainer& context);
Text Description(WaterRecipeKind kind, ServiceContainer& context);

/// Returns "Water change".
Text ChangeName(WaterRecipeKind kind, ServiceContainer& context);
/// Returns "Water change: " and the amount.
Text WithAmount(WaterRecipeKind kind, const Text& amount, ServiceContainer& context);
/// Returns "Salinity: " and the value, or only the word if the value is null or empty. Only a salt mix has this text.
Text MixText(WaterRecipeKind kind, const Text& salinity, ServiceContainer& context);
}

}
