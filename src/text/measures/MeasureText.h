#pragma once
#include "core/ServiceContainer.h"
#include "text/measures/Unit.h"

namespace game {

/// Which of the player's units a number is shown in.
enum class Measure : std::uint8_t {
    None,     ///< whole, without a unit
    Count,    ///< with decimals, without a unit
    Length,   ///< converted, but shown without its unit
    Share,    ///< a percentage; only changes have decimals
    Percentage,
    Ph,
    CarbonateHardness,
    GeneralHardness,
    Concentration,
    Poison,   ///< a concentration of which a few hundredths matter, so it has a decimal more
    Temperature,
    Salinity,
    Light
};

/// How a value is interpreted and formatted.
struct ValueStyle {
    int precision = 0;          ///< few (0), some (1) or many (2) decimals
    bool isChange = false;      ///< a change rather than a level
    bool isConverted = false;   ///< in the player's unit already
    bool isSigned = false;      ///< a plus before positive numbers
};

/// Formats stored values of one measure in the player's unit, and converts typed values back.
/// Reads the player's unit choices on every call.
class MeasureText {
public:
    MeasureText(Measure measure, ServiceContainer& context) : measure_(measure), context_(context) {}

    double ToDisplay(double stored, const ValueStyle& style = {}) const;
    double FromDisplay(double shown, bool isChange = false) const;
    /// Whether only zeros are shown of it.
    bool IsShownAsZero(double stored, const ValueStyle& style = {}) const;
    /// The number alone.
    Text FormatNumber(double stored, const ValueStyle& style = {}) const;
    /// The unit alone: empty for numbers without one.
    Text UnitName(double stored, const ValueStyle& style = {}, UnitForm form = UnitForm::Symbol) const;
    Text FormatWithUnit(double stored, const ValueStyle& style = {}) const;

protected:
    ServiceContainer& Context() const { return context_; }
    /// Returns the infinity sign with the unit.
    Text FormatUnlimited() const;

private:
    Unit PlayersUnit() const;
    int Decimals(const Unit& unit, const ValueStyle& style) const;
    Measure measure_;
    ServiceContainer& context_;
};

}
