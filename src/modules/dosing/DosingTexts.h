#pragma once
#include "modules/dosing/DosingUnitData.h"
#include "text/measures/MeasureText.h"

namespace game {

/// What the game says about a dosing channel. Amounts are shown in the player's unit for the channel's treatment.
/// Where a number is optional, the channel's own is the default.
namespace DosingChannelTexts {
/// Says what the dose will change in this water: each day, or in the time that is left.
Text Describe(const DosingChannel& channel, const WaterBody& water, ServiceContainer& context);

/// Converts an amount to the player's unit.
double DisplayValue(const DosingChannel& channel, double amount, ServiceContainer& context);
/// Converts what the player typed to a stored amount.
double AmountFromInput(const DosingChannel& channel, double shown, ServiceContainer& context);
/// Returns the number alone, for the field that edits the amount.
Text FormatAmount(const DosingChannel& channel, int precision, ServiceContainer& context, std::optional<double> amount = {});
/// Returns the treatment's name with the unit, for the caption of that field.
Text FormatAmountLabel(const DosingChannel& channel, int precision, ServiceContainer& context, std::optional<double> amount = {});
/// Returns the whole hours, without a unit.
Text FormatDuration(const DosingChannel& channel, ServiceContainer& context, std::optional<double> hours = {});
/// Returns the unit that goes with the hours.
Text FormatDurationUnit(const DosingChannel& channel, UnitForm form, ServiceContainer& context, std::optional<double> hours = {});
}

/// What the game says about a kind of dosing unit. An unknown kind has empty texts.
namespace DosingUnitTexts {
std::string_view NameKey(DosingUnitKind kind);
Text Name(DosingUnitKind kind, ServiceContainer& context);
Text Summary(DosingUnitKind kind, ServiceContainer& context);
Text Description(DosingUnitKind kind, ServiceContainer& context);
}

}
