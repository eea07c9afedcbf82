#include "text/messages/WaterMessages.h"
#include "core/texts/PlainText.h"
#include "text/TextCatalog.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"
#include "text/messages/Lines.h"

namespace game {

namespace {
/// What a day changes.
Text DailyText(std::string_view key, QuantityKind kind, double perDay, ServiceContainer& context) {
    ValueText value(kind, context);
    return LocalizedText::Create(key, context, TextParam::FromText(value.Name(true)),
                                 TextParam::FromText(value.FormatWithUnit(perDay, {.precision = 2})));
}

Text JoinKeys(std::initializer_list<std::string_view> keys, ServiceContainer& context) {
    std::vector<Text> parts;
    for (auto key : keys) {
        if (!key.empty()) parts.push_back(LocalizedText::Create(key, context));
    }
    return TextFactory::Join(JoinSeparator::Comma, parts);
}
}

Text TakenUpText(QuantityKind kind, double perDay, ServiceContainer& context) { return DailyText("TakenUp", kind, perDay, context); }
Text GivenOffText(QuantityKind kind, double perDay, ServiceContainer& context) { return DailyText("GivenOff", kind, perDay, context); }

Text ColonyText(ColonyStatus status, ServiceContainer& context) {
    return LocalizedText::Create("Colony", context, TextParam::FromKey(KeyOf("Colony", status), context));
}

Text AlgaeText(const AlgaeProcessState& algae, QuantityKind coverage, ServiceContainer& context) {
    ValueText value(coverage, context);
    auto line = [&](std::string_view key, double perDay) {
        return LocalizedText::Create(key, context, TextParam::FromText(value.FormatWithUnit(perDay, {.precision = 2})));
    };
    return Lines::Create(
        line(KeyOf("Algae", algae.status), algae.growthPerDay), line(KeyOf("AlgaeDecline", algae.declineCause), algae.declinePerDay),
        algae.lossPerDay == 0 ? LocalizedText::Create("AlgaeGrazed.None", context) : line("AlgaeGrazed", algae.lossPerDay));
}

Text AppetiteText(double softAlgae, double coralline, ServiceContainer& context) {
    auto choose = [](double appetite, std::string_view little, std::string_view some, std::string_view much) -> std::string_view {
        if (!(appetite >= 0.1)) return {};
        return appetite < 0.5 ? little : appetite > 0.5 ? much : some;
    };
    return JoinKeys({choose(softAlgae, TextCatalog::Key263, TextCatalog::Key264, TextCatalog::Key265),
                     choose(coralline, TextCatalog::Key266, TextCatalog::Key267, TextCatalog::Key268)},
                    context);
}

Text WaterEffectsText(bool givesTannin, int nitrifyingRoom, int denitrifyingRoom, ServiceContainer& context) {
    constexpr std::array<std::string_view, 3> nitrifying{"", TextCatalog::Key258, TextCatalog::Key260};
    constexpr std::array<std::string_view, 3> denitrifying{"", TextCatalog::Key259, TextCatalog::Key261};
    return JoinKeys(
        {givesTannin ? TextCatalog::Key257 : "", KeyOf(nitrifyingRoom, nitrifying, ""), KeyOf(denitrifyingRoom, denitrifying, "")},
        context);
}

Text StressText(double stress, std::span<const ParameterKind> kinds, ServiceContainer& context) {
    auto level = ValueText(QuantityKind::Stress, context).Build(stress, {.precision = 2}, true);
    if (kinds.empty()) return level;
    std::vector<Text> names;
    for (auto kind : kinds) names.push_back(ParameterName(kind, true, context));
    auto causes = TextParam::FromText(TextFactory::Join(JoinSeparator::Comma, names));
    return LocalizedText::Create("StressCauses", context, TextParam::FromText(level), causes);
}

Text HistoryText(const Text& value, const Text& change, std::span<const Text> sources, const Text& note, ServiceContainer& context) {
    std::vector<Text> lines{value, LocalizedText::Create("History.Change", context, TextParam::FromText(change))};
    lines.insert(lines.end(), sources.begin(), sources.end());
    lines.push_back(note);
    return New<Lines>(std::move(lines));
}

Text HoursLeftText(double hours, int precision, ServiceContainer& context) {
    if (hours == 0) return LocalizedText::Create(TextCatalog::StaticKey24, context);
    return NumberWithUnit(hours, precision, TimeUnit::Hours, context, UnitForm::Word);
}

}
