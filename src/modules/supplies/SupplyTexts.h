#pragma once
#include "core/texts/IText.h"
#include "modules/supplies/SupplyData.h"

/// What the game says about a kind of supply. An unknown kind has empty texts.
namespace game::SupplyTexts {

Text Name(SupplyKind kind, ServiceContainer& context);
Text Description(SupplyKind kind, ServiceContainer& context);

}
