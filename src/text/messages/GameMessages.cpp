#include "text/messages/GameMessages.h"
#include "base/Numbers.h"
#include "text/TextCatalog.h"
#include "text/language/LanguageSettings.h"

namespace game {

namespace {
constexpr int SecondsPerHour = 60 * 60, SecondsPerDay = 24 * SecondsPerHour;
}

Text NoticeText(const Text& text, ServiceContainer& context) { return LocalizedText::Create("Notice", context, TextParam::FromText(text)); }
Text NoticeText(std::string_view key, ServiceContainer& context) { return NoticeText(LocalizedText::Create(key, context), context); }

Text DeleteGameQuestion(const Text& summary, ServiceContainer& context) {
    if (!summary) return LocalizedText::Create("DeleteGame.Unreadable", context);
    return LocalizedText::Create("DeleteGame", context, TextParam::FromText(summary));
}

Text DaysAgoText(const BigInteger& now, const BigInteger& then, ServiceContainer& context) {
    auto days = std::max<BigInteger>((now - then) / SecondsPerDay, 0);
    return LocalizedText::Create("DaysAgo", context, TextParam::FromBigInteger(days));
}

Text GameTimeText(const BigInteger& seconds, ServiceContainer& context) {
    auto day = seconds / SecondsPerDay + 1, hour = seconds % SecondsPerDay / SecondsPerHour + 1;
    return LocalizedText::Create("GameTime", context, TextParam::FromBigInteger(day), TextParam::FromBigInteger(hour));
}

Text LanguageName(Language language, ServiceContainer& context) {
    if (language >= Languages.size()) return LocalizedText::Create(TextCatalog::Key310, context);
    return LocalizedText::Create(std::string("Language.") + Languages[language].texts, context);
}

Text ResolutionText(const engine::Resolution& resolution, ServiceContainer& context) {
    return LocalizedText::Create("Resolution", context, TextParam::FromInt(resolution.width), TextParam::FromInt(resolution.height),
                                 TextParam::FromInt(ToInteger<std::int32_t>(resolution.RefreshRate())));
}

Text KeyBlockMessage::operator()(std::span<const Text, 6> labels, ServiceContainer& context) const {
    std::vector<TextParam> inRows;
    for (auto at : order) inRows.push_back(TextParam::FromText(labels[at]));
    return New<LocalizedText>("KeyBlock", context, std::move(inRows));
}

}
