/*
 * Describes how the player edits the numbers of filters, regulators, water changer plans and
 * dosing channels. For each number a row of functions captions it, reads it, limits it, observes
 * it and writes it. Four tables pair the EditedValue names with these rows, and the HostOf
 * overloads at the end hand the fitting table and the objects to HostFrom, which returns the host.
 * The rows hold no state of their own: each call gets the object and its tank, and the texts also
 * get the service container. Where a row works in another unit than the object stores, its value,
 * range and setter must all convert alike.
 */
#include "api/IUnitChoices.h"
#include "modules/changers/WaterChangerPlan.h"
#include "modules/changers/WaterChangerValueDisplay.h"
#include "modules/dosing/DosingChannel.h"
#include "modules/dosing/DosingTexts.h"
#include "modules/filters/WaterFilter.h"
#include "modules/regulators/Regulator.h"
#include "modules/regulators/RegulatorValueDisplay.h"
#include "tank/ITank.h"
#include "text/measures/PumpFlow.h"
#include "text/measures/QuantityDisplay.h"
#include "ui/fields/ValueRows.h"

// The settings of devices.

namespace game {

namespace {

// For setters that answer only with yes or no. Rows that write through this never report Adjusted,
// unlike those that use ToTriState.
TriState ToResult(bool isDone) { return isDone ? TriState::Passed : TriState::Refused; }

// Filters. Their pumps are set by their strength, and shown by what they move.

VolumeUnit VolumeUnitOf(ServiceContainer& context) { return context.Resolve<IUnitChoices>().Units().volume; }

float WaterFillsPerHour(const WaterFilter& filter) { return filter.Facts().fillsPerHour; }
// Ignores the filter and returns one constant for all of them. The parameter stays so that the
// function can take the place of WaterFillsPerHour as the template argument of FlowRow.
float AirFills(const WaterFilter&) { return AirFillsPerHour; }

/// The water or the air that a filter moves.
template <auto FillsPerHour> constexpr ValueRow<WaterFilter, ITank> FlowRow(ValueRow<WaterFilter, ITank> row) {
    // Adds the two conversions to a row whose stored value is a strength. FillsPerHour is a
    // template argument, not a parameter, so that the lambdas can use it without capturing
    // anything.
    row.inputText = [](WaterFilter& filter, ITank&, float strength, ServiceContainer& context) {
        const float flow = FlowFromStrength(true, strength, ClassLimit(filter.SizeClass()), FillsPerHour(filter), VolumeUnitOf(context));
        return NumberText(flow, 0, context, Unit::WholeNumber);
    };
    // The inverse of inputText. Both must use the same class limit, fills per hour and volume
    // unit, or a flow that is typed just as it was shown would give another strength.
    row.fromInput = [](WaterFilter& filter, ITank&, float flow, ServiceContainer& context) {
        return StrengthFromFlow(true, flow, ClassLimit(filter.SizeClass()), FillsPerHour(filter), VolumeUnitOf(context));
    };
    return row;
}

// The unit is looked up each time that a caption is made, so a caption made after the player has
// chosen another volume unit names the new one. The number given for the unit's name is a fixed 0,
// so the caption doesn't depend on the flow.
Text FlowCaption(std::string_view nameKey, ServiceContainer& context) {
    auto unit = Unit::Flow(VolumeUnitOf(context)).Name(0, UnitForm::Symbol, context);
    return CaptionWithUnit(LocalizedText::Create(nameKey, context), unit, context);
}

/// The player sees how much water flows, but can't change it.
constexpr auto Flow = FlowRow<&WaterFillsPerHour>(
    {.hintKey = "Filter.FlowHint",
     .caption = [](WaterFilter&, ITank&, float, ServiceContainer& context) { return FlowCaption("Filter.FlowCaption", context); },
     .value = [](WaterFilter& filter, ITank&) { return filter.level.Get(); },
     .range = [](WaterFilter&, ITank&) { return ranges::Unit; },
     .observe = [](WaterFilter& filter, ITank&, const RowObserver& observe) { observe(filter.level.Observable()); },
     .isEditable = [](WaterFilter&, ITank&) { return false; },
     .set = [](WaterFilter& filter, ITank&, float value) { return ToTriState(filter.level.Set(value)); }});

// Takes the first of the sub-level ranges as that of the air. A filter whose facts list none gets
// FloatRange::None, which the setter of SkimmerAir takes as the sign to refuse.
FloatRange SkimmerAirRange(WaterFilter& filter, ITank&) {
    auto ranges = filter.Facts().SubLevelRanges();
    return ranges.empty() ? FloatRange::None : ranges[0];
}

// The range comes from the filter's facts, but the value from its present sub-levels, so each of
// them tests for an empty list on its own. With no sub-levels the value reads as 0. What is stored
// is a strength here too; FlowRow turns it into the flow of air for the text field.
constexpr auto SkimmerAir = FlowRow<&AirFills>(
    {.hintKey = "Filter.SkimmerAirHint",
     .caption = [](WaterFilter&, ITank&, float, ServiceContainer& context) { return FlowCaption("Filter.SkimmerAir", context); },
     .value = [](WaterFilter& filter, ITank&) { return filter.subLevels.Values().IsEmpty() ? 0 : filter.subLevels.Values()[0]; },
     .range = &SkimmerAirRange,
     .observe = [](WaterFilter& filter, ITank&, const RowObserver& observe) { observe(filter.subLevels.Values().Changes()); },
     .set =
         [](WaterFilter& filter, ITank& tank, float value) {
             // The test has to come before the write: a filter without a range for its air has no
             // first sub-level that could be set.
             return SkimmerAirRange(filter, tank).IsNone() ? TriState::Refused : ToTriState(filter.subLevels.Set(value, 0));
         }});

// The second row of each pair is derived from the first by Staged, so a change to Flow or
// SkimmerAir reaches both of them.
constexpr EditedValueRow<WaterFilter, ITank> FilterRows[]{
    {EditedValue::FilterFlow, Flow},
    {EditedValue::StagedFilterFlow, Staged(Flow)},
    {EditedValue::SkimmerAir, SkimmerAir},
    {EditedValue::StagedSkimmerAir, Staged(SkimmerAir)},
};

// Regulators

std::string_view LevelHintKey(RegulatorKind kind) {
    // A kind without a case of its own gets the heater's hint, so a new kind of regulator needs a
    // case here unless that text fits it.
    switch (kind) {
        case RegulatorKind::CarbonDioxideFeeder: return "Device.CarbonDioxideLevelHint";
        case RegulatorKind::AirPump: return "Device.AirLevelHint";
        case RegulatorKind::Chiller: return "Device.ChillerLevelHint";
        case RegulatorKind::Thermostat: return "Device.ThermostatLevelHint";
        default: return "Device.HeaterLevelHint";
    }
}

// The texts and the typed number go through a RegulatorValueDisplay, made anew for the device in
// each call, while value, range and setter stay in the unit in which the device stores its level.
// So fromInput must return the stored unit, because the setter writes what it gets without
// converting it. Only devices that control the temperature are limited to whole numbers.
constexpr ValueRow<Regulator, ITank> Level{
    .hint = [](Regulator& device, ITank&, ServiceContainer& context) -> Text {
        // The key depends on the model's kind, so the hint is worked out for each device and can't
        // be a fixed hintKey as in other rows.
        return LocalizedText::Create(LevelHintKey(device.ModelKind()), context);
    },
    .caption = [](Regulator& device, ITank&, float value,
                  ServiceContainer& context) { return RegulatorValueDisplay(&device, context).LevelSummary(false, value); },
    .inputText = [](Regulator& device, ITank&, float value,
                    ServiceContainer& context) { return RegulatorValueDisplay(&device, context).LevelValueText(value); },
    .fromInput = [](Regulator& device, ITank&, float typed,
                    ServiceContainer& context) { return RegulatorValueDisplay(&device, context).LevelFromDisplay(typed); },
    .value = [](Regulator& device, ITank&) { return device.level.Get(); },
    .range = [](Regulator& device, ITank&) { return device.Facts().levelRange; },
    .observe = [](Regulator& device, ITank&, const RowObserver& observe) { observe(device.level.Observable()); },
    .isWhole = [](Regulator& device, ITank&) { return device.Facts().ControlsTemperature(); },
    .set = [](Regulator& device, ITank&, float value) { return ToTriState(device.level.Set(value)); },
};

// Only the first setpoint is edited here, even if the facts list more ranges. A device without any
// gets FloatRange::None, so that nothing is read from an empty list.
FloatRange SetpointRange(Regulator& device, ITank&) {
    auto ranges = device.Facts().SetpointRanges();
    return ranges.empty() ? FloatRange::None : ranges[0];
}

/// The temperature that a device aims at: one number, with other texts for each kind of device.
template <const SettingMessage& Message> constexpr ValueRow<Regulator, ITank> SetpointRow(std::string_view hintKey) {
    // The message is a template argument because the caption's lambda uses it without a capture.
    // The hint key is plain data of the row, so an ordinary parameter is enough for it.
    return {
        .hintKey = hintKey,
        .caption = [](Regulator& device, ITank&, float value,
                      ServiceContainer& context) { return RegulatorValueDisplay(&device, context).SetpointSummary(Message, false, value); },
        .inputText = [](Regulator& device, ITank&, float value,
                        ServiceContainer& context) { return RegulatorValueDisplay(&device, context).SetpointText(value); },
        .fromInput = [](Regulator& device, ITank&, float typed,
                        ServiceContainer& context) { return RegulatorValueDisplay(&device, context).SetpointFromDisplay(typed); },
        .value = [](Regulator& device, ITank&) { return device.setpoints.Values().IsEmpty() ? 0 : device.setpoints.Values()[0]; },
        .range = &SetpointRange,
        .observe = [](Regulator& device, ITank&, const RowObserver& observe) { observe(device.setpoints.Values().Changes()); },
        .set =
            [](Regulator& device, ITank& tank, float value) {
                // Refuses a device whose facts list no setpoint range before the setpoint at index
                // 0 is written. The result of the write is passed on, so the editor can learn that
                // another value was stored.
                return SetpointRange(device, tank).IsNone() ? TriState::Refused : ToTriState(device.setpoints.Set(value, 0));
            },
    };
}

// The three setpoint pairs read and write the same number and differ only in their caption and
// hint. No row looks at the kind of the device, so the caller has to choose the value that fits
// it.
constexpr EditedValueRow<Regulator, ITank> RegulatorRows[]{
    {EditedValue::RegulatorLevel, Level},
    {EditedValue::StagedRegulatorLevel, Staged(Level)},
    {EditedValue::ChillerSetpoint, SetpointRow<ChillerSetpoint>("Device.ChillerSetpointHint")},
    {EditedValue::StagedChillerSetpoint, Staged(SetpointRow<ChillerSetpoint>("Device.ChillerSetpointHint"))},
    {EditedValue::ThermostatSetpoint, SetpointRow<ThermostatSetpoint>("Device.ThermostatSetpointHint")},
    {EditedValue::StagedThermostatSetpoint, Staged(SetpointRow<ThermostatSetpoint>("Device.ThermostatSetpointHint"))},
    {EditedValue::HeaterSetpoint, SetpointRow<HeaterSetpoint>("Device.HeaterSetpointHint")},
    {EditedValue::StagedHeaterSetpoint, Staged(SetpointRow<HeaterSetpoint>("Device.HeaterSetpointHint"))},
};

// The plans of water changers. Their litres are shown as a part of the tank's water, and their hours as days.

using Plan = ValueRow<WaterChangerPlan, ITank>;

// A double, because PeriodRow scales its range by 1 / HoursPerDay. With an integer that division
// would give 0 and the range would shrink to nothing.
constexpr double HoursPerDay = 24;

// The display is made for the plan's kind in each call, so nothing has to be updated when a row is
// used for another plan.
WaterChangerValueDisplay DisplayOf(const WaterChangerPlan& plan, ServiceContainer& context) { return {plan.Kind(), context}; }
// One hundredth of the tank's water. Dividing litres by it gives percent, and multiplying percent
// by it gives litres. Callers divide by the result, so the tank's volume must not be zero.
double LitresPerCent(const ITank& tank) { return tank.Shape().Litres() / 100; }
// None is handed on before any scaling, so that a missing range can still be recognised as one.
// The scaling is done in double, and only the result is narrowed to float.
FloatRange ScaledRange(const DoubleRange& range, double factor) {
    return range.IsNone() ? FloatRange::None : range.Scale(factor).To<float>();
}

// The row works in percent of the tank's water, while the plan stores litres. In a tank of 200
// litres one percent is 2 litres, so a stored portion of 30 litres reads as 15, and a chosen 20 is
// written as 40 litres. The range is divided by the same factor, which keeps the ends of the
// slider in percent too.
constexpr Plan PortionRow{
    .hint = [](WaterChangerPlan& plan, ITank&,
               ServiceContainer& context) { return DisplayOf(plan, context).AmountCaption(/*isLong=*/true); },
    .caption =
        [](WaterChangerPlan& plan, ITank&, float value, ServiceContainer& context) {
            auto display = DisplayOf(plan, context);
            return CaptionWithUnit(display.AmountCaption(false), display.UnitText(value), context);
        },
    .measure = Measure::None,
    .value = [](WaterChangerPlan& plan, ITank& tank) { return float(plan.GetPortion() / LitresPerCent(tank)); },
    .range = [](WaterChangerPlan& plan,
                ITank& tank) { return ScaledRange(WaterChangerLimits::AmountRange(plan), 1 / LitresPerCent(tank)); },
    .observe = [](WaterChangerPlan& plan, ITank&, const RowObserver& observe) { observe(plan.ObservablePortion()); },
    .isWhole = [](WaterChangerPlan&, ITank&) { return true; },
    .set = [](WaterChangerPlan& plan, ITank& tank, float value) { return ToResult(plan.SetPortion(value * LitresPerCent(tank))); },
};

// The row works in days, while the plan stores hours: 72 hours read as 3, and 5 days are written
// as 120. What the player types is already in days, so fromInput returns it unchanged and only the
// setter converts it.
constexpr Plan PeriodRow{
    .hint = [](WaterChangerPlan& plan, ITank&,
               ServiceContainer& context) { return DisplayOf(plan, context).PeriodCaption(/*isLong=*/true); },
    .caption = [](WaterChangerPlan& plan, ITank&, float,
                  ServiceContainer& context) { return DisplayOf(plan, context).PeriodCaption(false); },
    .inputText = [](WaterChangerPlan& plan, ITank&, float days,
                    ServiceContainer& context) { return DisplayOf(plan, context).ZeroOrValueText(days); },
    .fromInput = [](WaterChangerPlan&, ITank&, float days, ServiceContainer&) { return days; },
    .value = [](WaterChangerPlan& plan, ITank&) { return float(plan.GetDuration() / HoursPerDay); },
    .range = [](WaterChangerPlan& plan, ITank&) { return ScaledRange(WaterChangerLimits::PeriodRange(plan.Kind()), 1 / HoursPerDay); },
    .observe = [](WaterChangerPlan& plan, ITank&, const RowObserver& observe) { observe(plan.ObservableDuration()); },
    .isWhole = [](WaterChangerPlan&, ITank&) { return true; },
    .set = [](WaterChangerPlan& plan, ITank&, float days) { return ToResult(plan.SetDuration(days * HoursPerDay)); },
};

// The range belongs to the recipe of the plan's kind, not to the single plan. A kind whose recipe
// has no parameters has no salinity to set and gets FloatRange::None.
FloatRange SalinityRange(WaterChangerPlan& plan, ITank&) {
    auto parameters = WaterRecipeFacts::Of(plan.Kind()).parameters;
    return parameters.empty() ? FloatRange::None : parameters[0].range;
}

// Salinity is the plan's first parameter. A plan without parameters reads as 0, and the setter
// refuses if the recipe has no range for it. The number that is shown may be in another unit than
// the stored one, so a typed number goes through FromDisplay before it reaches the setter.
constexpr Plan SalinityRow{
    .hint = [](WaterChangerPlan& plan, ITank&,
               ServiceContainer& context) { return DisplayOf(plan, context).SalinityCaption(/*isLong=*/true); },
    .caption = [](WaterChangerPlan& plan, ITank&, float value,
                  ServiceContainer& context) { return SalinityCaption(plan.Kind(), value, context); },
    .inputText = [](WaterChangerPlan& plan, ITank&, float value,
                    ServiceContainer& context) { return DisplayOf(plan, context).SalinityText(value, {.precision = 1}); },
    .fromInput = [](WaterChangerPlan& plan, ITank&, float typed,
                    ServiceContainer& context) { return float(DisplayOf(plan, context).FromDisplay(typed)); },
    .value = [](WaterChangerPlan& plan, ITank&) { return plan.Parameters().IsEmpty() ? 0 : plan.Parameters()[0]; },
    .range = &SalinityRange,
    .observe = [](WaterChangerPlan& plan, ITank&, const RowObserver& observe) { observe(plan.Parameters().Changes()); },
    .set = [](WaterChangerPlan& plan, ITank& tank,
              float value) { return SalinityRange(plan, tank).IsNone() ? TriState::Refused : ToTriState(plan.SetParameter(value, 0)); },
};

constexpr EditedValueRow<WaterChangerPlan, ITank> PlanRows[]{
    {EditedValue::PlanPortion, PortionRow},   {EditedValue::StagedPlanPortion, Staged(PortionRow)},
    {EditedValue::PlanPeriod, PeriodRow},     {EditedValue::StagedPlanPeriod, Staged(PeriodRow)},
    {EditedValue::PlanSalinity, SalinityRow}, {EditedValue::StagedPlanSalinity, Staged(SalinityRow)},
};

// Dosing channels

using Dose = ValueRow<DosingChannel, ITank>;

// The texts are made from the value that is passed in, not from the channel's own amount, because
// a staged value differs from the stored one until the player applies it. The limits depend on the
// channel's kind alone.
constexpr Dose AmountRow{
    .hint = [](DosingChannel& channel, ITank&,
               ServiceContainer& context) { return QuantityDisplay(channel.Kind(), context).AmountCaption(/*isLong=*/true); },
    .caption = [](DosingChannel& channel, ITank&, float value,
                  ServiceContainer& context) { return DosingChannelTexts::FormatAmountLabel(channel, 1, context, value); },
    .inputText = [](DosingChannel& channel, ITank&, float value,
                    ServiceContainer& context) { return DosingChannelTexts::FormatAmount(channel, 1, context, value); },
    .fromInput = [](DosingChannel& channel, ITank&, float typed,
                    ServiceContainer& context) { return float(DosingChannelTexts::AmountFromInput(channel, typed, context)); },
    .value = [](DosingChannel& channel, ITank&) { return float(channel.GetAmount()); },
    .range = [](DosingChannel& channel, ITank&) { return TreatmentLimits::DoseRange(channel.Kind()).To<float>(); },
    .observe = [](DosingChannel& channel, ITank&, const RowObserver& observe) { observe(channel.ObservableAmount()); },
    .set = [](DosingChannel& channel, ITank&, float value) { return ToResult(channel.SetAmount(value)); },
};

// The channel stores hours and the row shows hours, so value, range and setter change only the
// type of the number: a duration of 12 reads as 12.
constexpr Dose HoursRow{
    .hint = [](DosingChannel& channel, ITank&,
               ServiceContainer& context) { return QuantityDisplay(channel.Kind(), context).HoursCaption(/*isLong=*/true); },
    .captionKey = "Dose.Hours",
    .measure = Measure::None,
    .value = [](DosingChannel& channel, ITank&) { return float(channel.GetDuration()); },
    .range = [](DosingChannel& channel, ITank&) { return TreatmentLimits::HoursRange(channel.Kind()).To<float>(); },
    .observe = [](DosingChannel& channel, ITank&, const RowObserver& observe) { observe(channel.ObservableDuration()); },
    .isWhole = [](DosingChannel&, ITank&) { return true; },
    .set = [](DosingChannel& channel, ITank&, float hours) { return ToResult(channel.SetDuration(hours)); },
};

// DosePeriod is in hours, whereas PlanPeriod of the water changers is in days. Numbers must not be
// carried from one to the other without converting them.
constexpr EditedValueRow<DosingChannel, ITank> DoseRows[]{
    {EditedValue::DoseAmount, AmountRow},
    {EditedValue::StagedDoseAmount, Staged(AmountRow)},
    {EditedValue::DosePeriod, HoursRow},
    {EditedValue::StagedDosePeriod, Staged(HoursRow)},
};

}

// A value needs a row in FilterRows to be editable for a filter; an enumerator alone isn't enough.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WaterFilter>& filter, const Ref<ITank>& tank) {
    return HostFrom(FilterRows, value, context, filter, tank);
}

// The rows of regulators take nothing from the tank. It is passed on because the rows are typed
// for a device with its tank.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Regulator>& regulator, const Ref<ITank>& tank) {
    return HostFrom(RegulatorRows, value, context, regulator, tank);
}

// Here the tank matters: PortionRow works out its percentages from the tank's volume in each call,
// so another tank than the plan's own would give wrong litres.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WaterChangerPlan>& plan, const Ref<ITank>& tank) {
    return HostFrom(PlanRows, value, context, plan, tank);
}

// As with regulators, these rows don't read the tank: amounts and hours are limited by the
// channel's kind.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DosingChannel>& channel, const Ref<ITank>& tank) {
    return HostFrom(DoseRows, value, context, channel, tank);
}

}
