#pragma once
#include "api/kinds/UnitChoices.h"
#include "core/texts/TextParam.h"

namespace game {

/// Calcium carbonate in a degree of hardness, parts per million.
inline constexpr double PpmPerDegree = 17.848;

enum class TimeUnit : std::uint8_t { Hours, Days };
/// A symbol beside a number; spelt out in lists of units.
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

    // Codes that a family doesn't have count as its first unit.
    Unit(VolumeUnit unit);
    Unit(LengthUnit unit);
    Unit(TemperatureUnit unit);
    Unit(SalinityUnit unit);
    Unit(ConcentrationUnit unit);
    Unit(LightUnit unit);
    Unit(TimeUnit unit);
    static Unit CarbonateHardness(HardnessUnit unit);
    static Unit GeneralHardness(HardnessUnit unit);
    /// What a pump moves: the volume in an hour.
    static Unit Flow(VolumeUnit unit);

    double ToDisplay(double stored) const;
    double FromDisplay(double shown) const;
    /// For changes rather than levels: 1 more degree Celsius is 1.8 more degrees Fahrenheit.
    double ChangeToDisplay(double stored) const;
    double ChangeFromDisplay(double shown) const;
    /// How many decimals it shows when the caller wants few (0), some (1) or many (2); other wishes count as few.
    int Decimals(int precision) const;

    /// The unit's name, without the number: that only chooses between its forms. Empty for bare numbers.
    Text Name(double shown, UnitForm form, ServiceContainer& context) const;
    /// The number with its unit beside it; bare numbers stand alone.
    Text WithNumber(double shown, int decimals, ServiceContainer& context, UnitForm form = UnitForm::Symbol, bool isSigned = false) const;

private:
    constexpr explicit Unit(const UnitFacts& facts) : facts_(&facts) {}
    bool HasName() const;
    bool IsSpecificGravity() const;
    const UnitFacts* facts_;
};

}
