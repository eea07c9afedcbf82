#pragma once
#include "core/ServiceContainer.h"
#include "text/measures/Unit.h"

namespace game {

/// Which of the player's units a number is shown in.
enum class Measure : std::uint8_t {
    None,     ///< whole, without a unit
    Count,    ///< with decimals, without a unit
    Length,   ///< the unit stands beside it already
    Share,    ///< a percentage of which only changes have decimals
    Percentage,
    Ph,
    CarbonateHardness,
    GeneralHardness,
    Concentration,
    Temperature,
    Salinity,
    Light
};

/// How a value is meant and shown.
struct ValueStyle {
    int precision = 0;          ///< few (0), some (1) or many (2) decimals
    bool isChange = false;      ///< a change rather than a level
    bool isConverted = false;   ///< in the player's unit already
    bool isSigned = false;      ///< a plus before positive numbers
};

/// Shows stored values of one measure as the player reads them, and takes back what the player types.
/// Asks for the player's units anew with every call.
class MeasureText {
public:
    MeasureText(Measure measure, ServiceContainer& context) : measure_(measure), context_(context) {}

    double ToDisplay(double stored, const ValueStyle& style = {}) const;
    double FromDisplay(double shown, bool isChange = false) const;
    /// The number alone.
    Text FormatNumber(double stored, const ValueStyle& style = {}) const;
    /// The unit alone: empty for numbers without one.
    Text UnitName(double stored, const ValueStyle& style = {}, UnitForm form = UnitForm::Symbol) const;
    Text FormatWithUnit(double stored, const ValueStyle& style = {}) const;

protected:
    ServiceContainer& Context() const { return context_; }

private:
    Unit PlayersUnit() const;
    int Decimals(const Unit& unit, const ValueStyle& style) const;
    Measure measure_;
    ServiceContainer& context_;
};

}
