/*
 * Builds the texts for amounts of money, limited counts and the choices offered to the player.
 * Parts that don't apply are passed as null and skipped by Lines, so ChoiceText and WithRefund
 * keep one layout. ChoiceText gets its line on variants from VariantsText, which words the count
 * with LimitedCount.
 */
#include "text/messages/RecordMessages.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"

namespace game {

static constexpr KeyFamily<AmountKind> MoneyKeys{"Unit.Money"};

Text AmountText(const IAmount& amount, ServiceContainer& context) {
    auto value = TextParam::FromBigInteger(amount.Value());
    // The unit receives the value too, so that its wording can follow the number.
    auto unit = LocalizedText::Create(MoneyKeys.Of(amount.Kind()), context, value);
    return LocalizedText::Create("Number.WithUnit", context, value, TextParam::FromText(unit));
}

Text WithRefund(const Text& question, const IAmount& refund, const Text& note, ServiceContainer& context) {
    constexpr Message<Text> RefundLine{"Dialog.Refund"};
    return Lines::Create(question, refund.Value().IsZero() ? Text() : RefundLine(AmountText(refund, context), context), note);
}

Text LimitedCount(IntCode count, bool isLong, ServiceContainer& context) {
    if (count.IsNone()) return LocalizedText::Create(isLong ? CommonKeys::Unlimited : CommonKeys::UnlimitedSign, context);
    return NumberText(count.value, 0, context);
}

Text VariantsText(IntCode count, ServiceContainer& context) {
    // A count of 1 or less gives null, which ChoiceText leaves out. A count of 5 is written as a
    // number, and a count that is none as the text of CommonKeys::Unlimited.
    if (!count.IsNone() && count.value <= 1) return {};
    return LocalizedText::Create("Choice.Variants", context, TextParam::FromText(LimitedCount(count, true, context)));
}

Text FishChoiceTitle(const Text& name, bool isNew, bool isBred, ServiceContainer& context) {
    auto newKey = isBred ? "Choice.NewFish.Bred" : "Choice.NewFish";
    auto exchangeKey = isBred ? "Choice.ExchangeFish.Bred" : "Choice.ExchangeFish";
    return LocalizedText::Create(isNew ? newKey : exchangeKey, context, TextParam::FromText(name));
}

Text ChoiceText(const ChoiceSummary& choice, ServiceContainer& context) {
    return Lines::Create(choice.name, choice.subtitle, VariantsText(choice.variants, context), CountInTankText(choice.countInTank, context),
                         choice.size, choice.note);
}

Text UnmetNeedsText(std::span<const Text> needs, ServiceContainer& context) {
    if (needs.empty()) return LocalizedText::Create("Choice.UnmetNeeds.None", context);
    return Lines::Create(LocalizedText::Create("Choice.UnmetNeeds", context),
                         New<ListText>(std::vector(needs.begin(), needs.end()), context, ListText::OfPhrases));
}

Text WithMoveHint(const Text& text, ServiceContainer& context) {
    // Lines skips empty texts and would lose the one in the middle, so the three go through
    // TextFactory::Join instead.
    const Text lines[] = {text, LocalizedText::Create(CommonKeys::Empty, context), LocalizedText::Create(CommonKeys::DragHint, context)};
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

// Reads the string at once, so the result no longer follows `text`, which must not be null. The
// two spaces go before the first line only.
Text Indent(const Text& text) { return TextFactory::FromPlainString("  " + text->GetString()); }

}
