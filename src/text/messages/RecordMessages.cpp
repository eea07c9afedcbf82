#include "text/messages/RecordMessages.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/Lines.h"

namespace game {

static constexpr KeyFamily<AmountKind> MoneyKeys{"Unit.Money"};

Text AmountText(const IAmount& amount, ServiceContainer& context) {
    auto value = TextParam::FromBigInteger(amount.Value());
    auto unit = LocalizedText::Create(MoneyKeys.Of(amount.Kind()), context, value);
    return LocalizedText::Create("Number.WithUnit", context, value, TextParam::FromText(unit));
}

Text AmountQuestion(int count, const IAmount& amount, const Text& note, ServiceContainer& context) {
    auto number = TextParam::FromInt(count);
    auto question = amount.Value().IsZero()
                        ? LocalizedText::Create("Dialog.AmountQuestion.Free", context, number)
                        : LocalizedText::Create("Dialog.AmountQuestion", context, number, TextParam::FromText(AmountText(amount, context)));
    return Lines::Create(question, note);
}

Text LimitedCount(IntCode count, bool isLong, ServiceContainer& context) {
    if (count.IsNone()) return LocalizedText::Create(isLong ? CommonKeys::Unlimited : CommonKeys::UnlimitedSign, context);
    return NumberText(count.value, 0, context);
}

Text VariantsText(IntCode count, ServiceContainer& context) {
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
    // each begins with a capital letter: a comma would make them one strange sentence
    std::string joined;
    for (auto& need : needs) joined += (joined.empty() ? "" : " · ") + need->GetString();
    return Lines::Create(LocalizedText::Create("Choice.UnmetNeeds", context), TextFactory::FromPlainString(joined));
}

Text WithMoveHint(const Text& text, ServiceContainer& context) {
    const Text lines[] = {text, LocalizedText::Create(CommonKeys::Empty, context), LocalizedText::Create(CommonKeys::DragHint, context)};
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

Text Indent(const Text& text) { return TextFactory::FromPlainString("  " + text->GetString()); }

}
