/*
 * Composes the texts about water chemistry, bacteria, algae, stress and time spans. Numbers are
 * formatted through ValueText in the unit of their quantity, states are turned into keys by key
 * families or thresholds, and the pieces are joined into lines or put into a localized sentence as
 * parameters. Durations share one rounding rule in SpanText, which the texts for time left and
 * recovery build on.
 */
#include "text/messages/WaterMessages.h"
#include "base/Numbers.h"
#include "core/texts/PlainText.h"
#include "text/keys/DecorationKeys.h"
#include "text/keys/FishKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/keys/TimeKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"

namespace game {

namespace {
constexpr KeyFamily<ColonyStatus> ColonyKeys{"Colony"};
constexpr KeyFamily<AlgaeStatus> AlgaeStatusKeys{"Algae"};
constexpr KeyFamily<AlgaeDecline> AlgaeDeclineKeys{"Algae.Decline"};

/// Returns the quantity's name and its change per day, with its sign.
Text DailyText(QuantityKind kind, double change, ServiceContainer& context) {
    ValueText value(kind, context);
    return NamedValueText(value.Name(true), value.FormatWithUnit(change, {.precision = 2, .isChange = true, .isSigned = true}), context);
}

/// Returns a line for each key that isn't empty.
Text LinesOf(std::initializer_list<std::string_view> keys, ServiceContainer& context) {
    // Callers pass an empty key for a fact that doesn't apply, so the number of lines varies and
    // may be zero.
    std::vector<Text> lines;
    for (auto key : keys) {
        if (!key.empty()) lines.push_back(LocalizedText::Create(key, context));
    }
    return New<Lines>(std::move(lines));
}
}

// The sign is seen from the water: an uptake of 0.5 a day is shown as a change of -0.5, while the
// same amount given off is +0.5.
Text TakenUpText(QuantityKind kind, double perDay, ServiceContainer& context) { return DailyText(kind, -perDay, context); }
Text GivenOffText(QuantityKind kind, double perDay, ServiceContainer& context) { return DailyText(kind, perDay, context); }

Text ColonyText(ColonyStatus status, ServiceContainer& context) {
    return LocalizedText::Create("Colony.Status", context, TextParam::FromKey(ColonyKeys.Of(status), context));
}

Text AlgaeText(const AlgaeProcessState& algae, QuantityKind coverage, ServiceContainer& context) {
    ValueText value(coverage, context);
    // Puts a daily rate into the row of the given key. All rates share the formatter of the
    // coverage quantity, so the lines can be compared with each other.
    auto line = [&](std::string_view key, double perDay) {
        return LocalizedText::Create(key, context, TextParam::FromText(value.FormatWithUnit(perDay, {.precision = 2})));
    };
    auto growth = line(AlgaeStatusKeys.Of(algae.status), algae.growthPerDay);
    auto decline = line(AlgaeDeclineKeys.Of(algae.declineCause), algae.declinePerDay);
    // Growth and decline choose their wording by status and cause, but grazing has no status of
    // its own, so a loss of exactly 0 selects the row without a number.
    auto grazing = algae.lossPerDay == 0 ? LocalizedText::Create("Algae.Grazed.None", context) : line("Algae.Grazed", algae.lossPerDay);
    return Lines::Create(growth, decline, grazing);
}

Text AppetiteText(double softAlgae, double coralline, ServiceContainer& context) {
    auto choose = [](double appetite, std::string_view little, std::string_view some, std::string_view much) -> std::string_view {
        // Written as a negated comparison so that NaN is left out as well as small values;
        // `appetite < 0.1` would let NaN through.
        if (!(appetite >= 0.1)) return {};
        // Only exactly 0.5 is the middle level: 0.3 gives little, 0.5 gives some and 0.8 gives
        // much.
        return appetite < 0.5 ? little : appetite > 0.5 ? much : some;
    };
    return LinesOf({choose(softAlgae, FishKeys::NibblesSoftAlgae, FishKeys::EatsSoftAlgae, FishKeys::LovesSoftAlgae),
                    choose(coralline, FishKeys::NibblesCoralline, FishKeys::EatsCoralline, FishKeys::LovesCoralline)},
                   context);
}

Text WaterEffectsText(bool givesTannin, int nitrifyingRoom, int denitrifyingRoom, ServiceContainer& context) {
    constexpr std::array<std::string_view, 3> nitrifying{"", DecorationKeys::SomeRoomForNitrifiers, DecorationKeys::MuchRoomForNitrifiers};
    constexpr std::array<std::string_view, 3> denitrifying{"", DecorationKeys::SomeRoomForDenitrifiers,
                                                           DecorationKeys::MuchRoomForDenitrifiers};
    // An effect that is absent has an empty key, as room 0 has in both arrays, and LinesOf then
    // drops its line.
    return LinesOf(
        {givesTannin ? DecorationKeys::GivesTannin : "", KeyOf(nitrifyingRoom, nitrifying, ""), KeyOf(denitrifyingRoom, denitrifying, "")},
        context);
}

Text StressText(double stress, std::span<const ParameterKind> kinds, ServiceContainer& context) {
    auto level = ValueText(QuantityKind::Stress, context).Build(stress, {.precision = 2}, true);
    // Without causes the level stands alone; otherwise it becomes the first parameter of the
    // sentence and the list of names the second.
    if (kinds.empty()) return level;
    std::vector<Text> names;
    for (auto kind : kinds) names.push_back(ParameterName(kind, true, context));
    auto causes = TextParam::FromText(New<ListText>(std::move(names), context));
    return LocalizedText::Create("Water.StressCauses", context, TextParam::FromText(level), causes);
}

Text HistoryText(const Text& value, const Text& change, std::span<const Text> sources, const Text& note, ServiceContainer& context) {
    std::vector<Text> lines{value, LocalizedText::Create("Water.History.Change", context, TextParam::FromText(change))};
    lines.insert(lines.end(), sources.begin(), sources.end());
    // The note comes after however many sources there are, and it is added even if it is empty.
    lines.push_back(note);
    return New<Lines>(std::move(lines));
}

Text SpanText(double hours, ServiceContainer& context) {
    constexpr double HoursOfDay = 24;
    // The unit is chosen before rounding, so 23.7 hours reads as 24 hours and not as 1 day. The
    // lower limit of 1 keeps 0.2 hours from reading as 0 hours. From 24 on, days are rounded to
    // the nearest: 30 hours are 1 day, 36 hours are 2.
    if (hours < HoursOfDay) return HoursText(std::max(ToInteger<int>(std::round(hours)), 1), context);
    return DaysText(ToInteger<int>(std::round(hours / HoursOfDay)), context);
}

Text TimeLeftText(double hours, ServiceContainer& context) {
    // Must come before SpanText, which would turn 0 or a negative time into 1 hour.
    if (hours <= 0) return LocalizedText::Create(TimeKeys::Now, context);
    return LocalizedText::Create("Time.Left", context, TextParam::FromText(SpanText(hours, context)));
}

Text RecoveryText(double hours, ServiceContainer& context) {
    return LocalizedText::Create("Water.Recovers", context, TextParam::FromText(SpanText(hours, context)));
}

}
