/*
 * Builds texts about saved games, game time and settings that need more than a fixed key: the
 * functions work out values or pick a key, then fill a localized text. The reason for a failed
 * save comes from OutcomeText.
 */
#include "text/messages/GameMessages.h"
#include "base/Numbers.h"
#include "text/keys/CommonKeys.h"
#include "text/language/LanguageSettings.h"
#include "text/messages/OutcomeText.h"

namespace game {

namespace {
constexpr int SecondsPerHour = 60 * 60, SecondsPerDay = 24 * SecondsPerHour;
}

Text NoticeText(const Text& text, ServiceContainer& context) {
    return LocalizedText::Create("Dialog.Notice", context, TextParam::FromText(text));
}
Text NoticeText(std::string_view key, ServiceContainer& context) { return NoticeText(LocalizedText::Create(key, context), context); }

Text SaveFailedText(ErrorKind reason, ServiceContainer& context) {
    return LocalizedText::Create("Game.SaveFailed", context,
                                 TextParam::FromText(LocalizedText::Create(OutcomeText::KeyFor(reason), context)));
}

Text DeleteGameQuestion(const Text& name, const Text& summary, ServiceContainer& context) {
    // Only a null summary selects this question; an existing but empty text still goes into the
    // usual one.
    if (!summary) return LocalizedText::Create("Game.ConfirmDelete.Unreadable", context, TextParam::FromText(name));
    return LocalizedText::Create("Game.ConfirmDelete", context, TextParam::FromText(name), TextParam::FromText(summary));
}

Text DaysAgoText(const BigInteger& now, const BigInteger& then, ServiceContainer& context) {
    // Counts full periods of 24 hours rather than changes of the day: from second 80000 to 90000
    // is 0 days, although GameTimeText moves from day 1 to day 2.
    auto days = std::max<BigInteger>((now - then) / SecondsPerDay, 0);
    return LocalizedText::Create("Time.DaysAgo", context, TextParam::FromBigInteger(days));
}

Text GameTimeText(const BigInteger& seconds, ServiceContainer& context) {
    // Second 90000 gives 90000 / 86400 + 1 = day 2, and its remainder of 3600 gives hour 2. Hours
    // run from 1 to 24.
    auto day = seconds / SecondsPerDay + 1;
    auto hour = seconds % SecondsPerDay / SecondsPerHour + 1;
    return LocalizedText::Create("Time.DayAndHour", context, TextParam::FromBigInteger(day), TextParam::FromBigInteger(hour));
}

Text LanguageName(Language language, ServiceContainer& context) {
    if (language >= Languages.size()) return LocalizedText::Create(CommonKeys::Empty, context);
    return LocalizedText::Create(Languages[language].nameKey, context);
}

Text ResolutionText(const engine::Resolution& resolution, ServiceContainer& context) {
    const auto width = TextParam::FromInt(resolution.width);
    const auto height = TextParam::FromInt(resolution.height);
    const auto rate = ToInteger<std::int32_t>(resolution.RefreshRate());
    // Without a positive rate, the text shows the size alone.
    if (rate <= 0) return LocalizedText::Create("Option.ResolutionSize", context, width, height);
    return LocalizedText::Create("Option.ResolutionValue", context, width, height, TextParam::FromInt(rate));
}

Text KeyBlockMessage::operator()(std::span<const Text, 6> labels, ServiceContainer& context) const {
    std::vector<TextParam> inRows;
    // Goes through the positions of the block: MovementKeysText starts with 4, 0, 5, so the labels
    // W S A D Q E give Q W E as the first row.
    for (auto at : order) inRows.push_back(TextParam::FromText(labels[at]));
    return New<LocalizedText>("Option.KeyBlock", context, std::move(inRows));
}

}
