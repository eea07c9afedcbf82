#pragma once
#include "api/kinds/UnitChoices.h"
#include "core/texts/TextParam.h"

namespace game {

/// Calcium carbonate in a degree of hardness, parts per million.
inline constexpr double PpmPerDegree = 17.848;

enum class TimeUnit : std::uint8_t { Hours, Days };
/// The symbol is shown beside a number, the word in lists of units.
enum class UnitForm : std::uint8_t { Symbol, Word };

struct UnitFacts;

/// A unit in which the player reads and types a stored value.
class Unit {
public:
    static const Unit Number;   ///< with decimals, without a unit
    static const Unit WholeNumber;
    static const Unit Ph;
    static const Unit Percent;   ///< of a stored share
    static const Unit Watts;

    // An unknown code selects the first unit of its enumeration.
    Unit(VolumeUnit unit);
    Unit(LengthUnit unit);
    Unit(TemperatureUnit unit);
    Unit(SalinityUnit unit);
    Unit(ConcentrationUnit unit);
    Unit(LightUnit unit);
    Unit(TimeUnit unit);
    static Unit CarbonateHardness(HardnessUnit unit);
    static Unit GeneralHardness(HardnessUnit unit);
    /// Volume per hour.
    static Unit Flow(VolumeUnit unit);

    double ToDisplay(double stored) const;
    double FromDisplay(double shown) const;
    /// For changes rather than levels: 1 more degree Celsius is 1.8 more degrees Fahrenheit.
    double ChangeToDisplay(double stored) const;
    double ChangeFromDisplay(double shown) const;
    /// Returns the number of decimals for a precision of few (0), some (1) or many (2). Any other precision counts as 0.
    int Decimals(int precision) const;

    /// Returns the unit's name; `shown` only selects the plural form. Empty for plain numbers.
    Text Name(double shown, UnitForm form, ServiceContainer& context) const;
    /// Returns the number followed by its unit, if it has one.
    Text WithNumber(double shown, int decimals, ServiceContainer& context, UnitForm form = UnitForm::Symbol, bool isSigned = false) const;
    /// Returns what is shown in place of a number, such as the infinity sign, followed by the unit's symbol.
    Text WithSymbol(TextParam value, ServiceContainer& context) const;

private:
    constexpr explicit Unit(const UnitFacts& facts) : facts_(&facts) {}
    Text Join(TextParam value, const Text& name, ServiceContainer& context) const;
    bool HasName() const;
    bool IsSpecificGravity() const;
    const UnitFacts* facts_;
};

}
