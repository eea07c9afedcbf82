#include "text/messages/RecordMessages.h"
#include "core/texts/PlainText.h"
#include "text/TextCatalog.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/Lines.h"

namespace game {

Text AmountText(const IAmount& amount, ServiceContainer& context) {
    auto value = TextParam::FromBigInteger(amount.Value());
    auto unit = LocalizedText::Create(KeyOf("Unit.Money", amount.Kind()), context, value);
    return LocalizedText::Create("NumberWithUnit", context, value, TextParam::FromText(unit));
}

Text AmountQuestion(int count, const IAmount& amount, const Text& note, ServiceContainer& context) {
    auto number = TextParam::FromInt(count);
    auto question = amount.Value().IsZero()
                        ? LocalizedText::Create("AmountQuestion.Free", context, number)
                        : LocalizedText::Create("AmountQuestion", context, number, TextParam::FromText(AmountText(amount, context)));
    return Lines::Create(question, note);
}

Text LimitedCount(IntCode count, bool isLong, ServiceContainer& context) {
    if (count.IsNone()) return LocalizedText::Create(isLong ? TextCatalog::Key309 : TextCatalog::Key308, context);
    return NumberText(count.value, 0, context);
}

Text VariantsText(IntCode count, ServiceContainer& context) {
    if (!count.IsNone() && count.value <= 1) return {};
    return LocalizedText::Create("Variants", context, TextParam::FromText(LimitedCount(count, true, context)));
}

Text FishChoiceTitle(const Text& name, bool isNew, bool isBred, ServiceContainer& context) {
    auto key = std::string(isNew ? "NewFish" : "ExchangeFish") + (isBred ? ".Bred" : "");
    return LocalizedText::Create(key, context, TextParam::FromText(name));
}

Text ChoiceText(const ChoiceSummary& choice, ServiceContainer& context) {
    return Lines::Create(choice.name, choice.subtitle, VariantsText(choice.variants, context), CountInTankText(choice.countInTank, context),
                         choice.size, choice.note);
}

Text UnmetNeedsText(std::span<const Text> needs, ServiceContainer& context) {
    if (needs.empty()) return LocalizedText::Create("UnmetNeeds.None", context);
    return LocalizedText::Create("UnmetNeeds", context, TextParam::FromText(TextFactory::Join(JoinSeparator::Comma, needs)));
}

Text WithMoveHint(const Text& text, ServiceContainer& context) {
    const Text lines[] = {text, LocalizedText::Create(TextCatalog::Key310, context),
                          LocalizedText::Create(TextCatalog::StaticKey292, context)};
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

Text Indent(const Text& text) { return TextFactory::FromPlainString("  " + text->GetString()); }

}
