#pragma once
#include "api/IWaterDetails.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "text/measures/QuantityKind.h"

namespace game {

/// The names, descriptions and labels of quantities. Where a quantity has no such text, the empty text is used.
namespace QuantityText {
Text Create(QuantityKind kind, bool isLong, ServiceContainer& context);
Text DescriptionText(QuantityKind kind, ServiceContainer& context);
/// The keys of the labels for values above and below their range.
std::string TooHighKey(QuantityKind kind);
std::string TooLowKey(QuantityKind kind);
/// Explains where the value comes from in this water. Empty for quantities without an explanation.
Text DetailsText(QuantityKind kind, ServiceContainer& context, const IWaterDetails& water);
}

}
