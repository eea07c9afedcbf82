/*
 * Turns a kind of treatment into texts by joining the kind's key with a suffix and looking the
 * result up as localized text.
 */
#include "text/messages/TreatmentTexts.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/keys/KeyFamily.h"

namespace game::TreatmentTexts {

static constexpr KeyFamily<TreatmentKind> Keys{"Treatment"};

// Empty gets a plain empty text here, so no key with a suffix is built for it.
static Text TextOf(TreatmentKind kind, std::string_view suffix, ServiceContainer& context) {
    return kind == TreatmentKind::Empty ? PlainText::Empty() : LocalizedText::Create(Keys.Of(kind, suffix), context);
}

std::string NameKey(TreatmentKind kind) { return Keys.Of(kind); }

Text Name(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }

Text WithAmount(TreatmentKind kind, const Text& amount, ServiceContainer& context) {
    // A null amount is tested before its string is read. Without an amount the plain name is used,
    // so that the row with a parameter never shows a gap.
    if (kind == TreatmentKind::Empty || !amount || amount->GetString().empty()) return Name(kind, context);
    return LocalizedText::Create(Keys.Of(kind, ".WithAmount"), context, TextParam::FromText(amount));
}

Text Summary(TreatmentKind kind, ServiceContainer& context) { return TextOf(kind, ".Summary", context); }
Text Details(TreatmentKind kind, ServiceContainer& context) { return TextOf(kind, ".Details", context); }
Text Description(TreatmentKind kind, ServiceContainer& context) { return TextOf(kind, ".Description", context); }

}
