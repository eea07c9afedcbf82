#pragma once
#include "modules/changers/WaterRecipeData.h"
#include "text/measures/MeasureText.h"

namespace game {

/// Formats the three numbers of a plan for its editor. The portion is shown in whole litres, the period in whole hours, and the
/// salinity in the player's unit. For an unknown kind of recipe, names and the portion's unit are empty; numbers are still formatted.
class WaterChangerValueDisplay {
public:
    WaterChangerValueDisplay(WaterRecipeKind kind, ServiceContainer& context) : kind_(kind), context_(context) {}

    // Captions of the three fields: a word or two, or a whole sentence.
    Text AmountCaption(bool isLong) const;
    Text HoursCaption(bool isLong) const;
    Text SalinityCaption(bool isLong) const;

    /// Returns the number alone, without decimals.
    Text ValueText(double value) const;

    /// Returns the unit of the portion.
    Text UnitText(double litres) const;
    Text PortionWithUnit(double litres) const;
    /// Returns "Water change: 25 L".
    Text LabelWithValue(double litres) const;

    /// Returns the hours alone, or "Now" for 0.
    Text ZeroOrValueText(double hours) const;
    Text HoursWithUnit(double hours, UnitForm form) const;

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
