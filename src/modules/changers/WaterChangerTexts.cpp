/*
 * Turns a kind of water changer, or a kind of new water, into text for the player. Names,
 * summaries and descriptions come from keys in the kind's facts, which are looked up again on each
 * call. The other three functions use fixed keys, so they have to test the kind themselves.
 */
#include "modules/changers/WaterChangerTexts.h"
#include "core/texts/PlainText.h"
#include "text/keys/DeviceKeys.h"
#include "text/keys/WaterKeys.h"
#include "text/messages/Message.h"

namespace game {

namespace {
constexpr Message<Text> ChangeAmount{"Water.ChangeAmount"};
constexpr Message<Text> ChangerSalinity{"Device.ChangerSalinity"};
}

Text WaterChangerTexts::Name(WaterChangerKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterChangerFacts::Of(kind).nameKey, context);
}

Text WaterChangerTexts::Summary(WaterChangerKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterChangerFacts::Of(kind).summaryKey, context);
}

Text WaterChangerTexts::Description(WaterChangerKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterChangerFacts::Of(kind).descriptionKey, context);
}

Text WaterRecipeTexts::Name(WaterRecipeKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterRecipeFacts::Of(kind).nameKey, context);
}

Text WaterRecipeTexts::Summary(WaterRecipeKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterRecipeFacts::Of(kind).summaryKey, context);
}

Text WaterRecipeTexts::Description(WaterRecipeKind kind, ServiceContainer& context) {
    return LocalizedText::Create(WaterRecipeFacts::Of(kind).descriptionKey, context);
}

Text WaterRecipeTexts::ChangeName(WaterRecipeKind kind, ServiceContainer& context) {
    // The key does not depend on the kind, so without this test an unknown kind would get the text
    // too.
    return IsKnown(kind) ? LocalizedText::Create(WaterKeys::Change, context) : PlainText::Empty();
}

Text WaterRecipeTexts::WithAmount(WaterRecipeKind kind, const Text& amount, ServiceContainer& context) {
    return IsKnown(kind) ? ChangeAmount(amount, context) : PlainText::Empty();
}

Text WaterRecipeTexts::MixText(WaterRecipeKind kind, const Text& salinity, ServiceContainer& context) {
    // An unknown kind ends here as well, so no separate IsKnown test is needed.
    if (kind != WaterRecipeKind::SaltMix) return PlainText::Empty();
    // The null test must come first, because the second test dereferences the text. Either case
    // gives the caption without a value.
    if (!salinity || salinity->GetString().empty()) return LocalizedText::Create(DeviceKeys::ChangerSalinityCaption, context);
    return ChangerSalinity(salinity, context);
}

}
