/*
 * Finds the text keys of a kind of supply in its SupplyFacts and wraps them as localized texts.
 */
#include "modules/supplies/SupplyTexts.h"
#include "core/texts/LocalizedText.h"

namespace game::SupplyTexts {

Text Name(SupplyKind kind, ServiceContainer& context) { return LocalizedText::Create(SupplyFacts::Of(kind).nameKey, context); }

Text Description(SupplyKind kind, ServiceContainer& context) {
    return LocalizedText::Create(SupplyFacts::Of(kind).descriptionKey, context);
}

}
