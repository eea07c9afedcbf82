#pragma once
#include "modules/changers/WaterRecipeData.h"
#include "text/measures/MeasureText.h"

namespace game {

/// Formats the three numbers of a plan as its editor shows them: the portion in whole per cent of the tank's volume, the period in
/// whole days, and the salinity in the player's unit. The editor converts the plan's litres and hours.
/// For an unknown kind of recipe, names and the portion's unit are empty; numbers are still formatted.
class WaterChangerValueDisplay {
public:
    WaterChangerValueDisplay(WaterRecipeKind kind, ServiceContainer& context) : kind_(kind), context_(context) {}

    // Captions of the three fields: a word or two, or a whole sentence.
    Text AmountCaption(bool isLong) const;
    Text PeriodCaption(bool isLong) const;
    Text SalinityCaption(bool isLong) const;

    /// Returns the number alone, without decimals.
    Text ValueText(double value) const;

    /// Returns the unit of the portion.
    Text UnitText(double percent) const;
    Text PortionWithUnit(double percent) const;
    /// Returns "Water change: 25".
    Text PortionMessage(double percent) const;
    /// Returns "Water change: 25%".
    Text LabelWithValue(double percent) const;

    /// Returns the days alone, or "Now" for 0.
    Text ZeroOrValueText(double days) const;
    Text DaysWithUnit(double days, UnitForm form) const;

    /// Converts a typed parameter to its stored value. Only a salt mix's is converted.
    double FromDisplay(double shown) const;
    double SalinityToDisplay(double salinity) const { return Salinity().ToDisplay(salinity); }
    /// Returns the number alone.
    Text SalinityText(double salinity, const ValueStyle& style = {}) const { return Salinity().FormatNumber(salinity, style); }
    Text SalinityUnitText(double salinity, UnitForm form) const { return Salinity().UnitName(salinity, {}, form); }
    /// Returns "Salinity: 30.0" for a salt mix, and an empty text for other kinds.
    Text SalinityLabel(double salinity, const ValueStyle& style = {}) const;

private:
    MeasureText Salinity() const { return {Measure::Salinity, context_}; }

    WaterRecipeKind kind_;
    ServiceContainer& context_;
};

}
