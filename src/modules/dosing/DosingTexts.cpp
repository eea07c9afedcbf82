/*
 * Builds the texts for dosing channels and dosing units. For a channel, a QuantityDisplay made for
 * its treatment's kind converts amounts between the stored and the player's unit, and the same
 * amount and style go into the number and its label so that the two agree. For a unit, the kind
 * selects a text key, which LocalizedText resolves.
 */
#include "modules/dosing/DosingTexts.h"
#include "text/keys/DeviceKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityDisplay.h"
#include "text/messages/Message.h"
#include "text/messages/TreatmentTexts.h"
#include "text/messages/WaterMessages.h"
#include "water/treatments/DoseText.h"

namespace game {

namespace {
// The parameters are the dose's effects, and the time that is left.
constexpr Message<Text, Text> OnceSummary{"Device.DosingOnceSummary"};
constexpr Message<Text> DailySummary{"Device.DosingDailySummary"};

/// A dose is a change of the water, not a level.
constexpr ValueStyle DoseStyle(int precision) { return {.precision = precision, .isChange = true}; }

// The one place that decides which kinds have texts: a new kind must be admitted here, or its
// name, summary and description all stay empty.
std::string_view KeyFor(DosingUnitKind kind, std::string_view key) { return kind == DosingUnitKind::TripleDosingUnit ? key : ""; }
}

Text DosingChannelTexts::Describe(const DosingChannel& channel, const WaterBody& water, ServiceContainer& context) {
    const bool isDaily = channel.IsDaily();
    // A daily dose is described as a whole, a single one by what is left of it. With an amount of
    // 10 over 24 hours, of which 6 have passed, a single dose is described as 7.5 over 18 hours.
    const auto dose = isDaily ? channel.GetDose() : Dose{channel.Kind(), channel.RemainingAmount(), channel.RemainingHours()};
    const auto effects = DescribeDose(dose, isDaily ? DoseBasis::PerDay : DoseBasis::Total, water, JoinSeparator::Comma, context);
    // A dose without any effect to name, such as that of a free channel, gets its own sentence
    // instead of a summary with a gap.
    if (effects->GetString().empty()) return LocalizedText::Create("Device.DosingNothing", context);
    return isDaily ? DailySummary(effects, context) : OnceSummary(effects, SpanText(channel.RemainingHours(), context), context);
}

double DosingChannelTexts::DisplayValue(const DosingChannel& channel, double amount, ServiceContainer& context) {
    return QuantityDisplay(channel.Kind(), context).ToDisplay(amount, DoseStyle(0));
}

double DosingChannelTexts::AmountFromInput(const DosingChannel& channel, double shown, ServiceContainer& context) {
    // Marked as a change, like DoseStyle in the other direction. On a scale with an offset, a
    // difference must be converted without it: a rise of 9 °F is one of 5 °C.
    return QuantityDisplay(channel.Kind(), context).FromDisplay(shown, /*isChange=*/true);
}

Text DosingChannelTexts::FormatAmount(const DosingChannel& channel, int precision, ServiceContainer& context,
                                      std::optional<double> amount) {
    return QuantityDisplay(channel.Kind(), context).FormatNumber(amount.value_or(channel.GetAmount()), DoseStyle(precision));
}

Text DosingChannelTexts::FormatAmountLabel(const DosingChannel& channel, int precision, ServiceContainer& context,
                                           std::optional<double> amount) {
    // The unit's name is asked for with the amount and precision that FormatAmount uses, so
    // callers should pass both functions the same values.
    auto unit = QuantityDisplay(channel.Kind(), context).UnitName(amount.value_or(channel.GetAmount()), DoseStyle(precision));
    return TreatmentTexts::WithAmount(channel.Kind(), unit, context);
}

Text DosingChannelTexts::FormatDuration(const DosingChannel& channel, ServiceContainer& context, std::optional<double> hours) {
    return NumberText(hours.value_or(channel.GetDuration()), 0, context, Unit::WholeNumber);
}

Text DosingChannelTexts::FormatDurationUnit(const DosingChannel& channel, UnitForm form, ServiceContainer& context,
                                            std::optional<double> hours) {
    // The number is shown without decimals, so the name is chosen for the rounded hours: 1.4
    // counts as 1, and both 1.5 and 2.5 count as 2.
    return Unit(TimeUnit::Hours).Name(RoundHalfEven(hours.value_or(channel.GetDuration())), form, context);
}

std::string_view DosingUnitTexts::NameKey(DosingUnitKind kind) { return KeyFor(kind, DeviceKeys::DosingUnit); }

Text DosingUnitTexts::Name(DosingUnitKind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }

Text DosingUnitTexts::Summary(DosingUnitKind kind, ServiceContainer& context) {
    return LocalizedText::Create(KeyFor(kind, DeviceKeys::DosingSummary), context);
}

Text DosingUnitTexts::Description(DosingUnitKind kind, ServiceContainer& context) {
    return LocalizedText::Create(KeyFor(kind, DeviceKeys::DosingDescription), context);
}

}
