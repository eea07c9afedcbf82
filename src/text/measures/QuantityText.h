#pragma once
#include "api/IWaterDetails.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "text/measures/QuantityKind.h"

namespace game {

/// What the player reads about a quantity. Quantities about which there is nothing to say have the empty text's key.
namespace QuantityText {
Text Create(QuantityKind kind, bool isLong, ServiceContainer& context);
Text DescriptionText(QuantityKind kind, ServiceContainer& context);
/// For values above and below their range.
std::string TooHighKey(QuantityKind kind);
std::string TooLowKey(QuantityKind kind);
/// Where the value comes from in this water; empty for quantities that need no explaining.
Text DetailsText(QuantityKind kind, ServiceContainer& context, const IWaterDetails& water);
}

}
