#include "support/LanguageUnits.h"
#include "support/TextContext.h"
#include "text/measures/PumpFlow.h"
#include "text/measures/Unit.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(Unit, ConvertsInBothDirections) {
    const struct {
        Unit unit;
        double stored, shown, change;   // `change` is the stored value shown as a change
    } cases[] = {
        {VolumeUnit::Litres, 5, 5, 5},
        {VolumeUnit::UsGallons, 3.785411784, 1, 1},
        {VolumeUnit::ImperialGallons, 4.54609, 1, 1},
        {VolumeUnit(3), 5, 5, 5},
        {LengthUnit::Inches, 2.54, 1, 1},
        {TemperatureUnit::Fahrenheit, 25, 77, 45},
        {TemperatureUnit::Kelvin, 25, 298.15, 25},
        {Unit::CarbonateHardness(HardnessUnit::Degrees), 178.48, 10, 10},
        {SalinityUnit::PerMille, 35, 35, 35},
        {SalinityUnit::SpecificGravity, 35, 1.026373, 0.026373},
        {LightUnit::WattsPerLitre, 40, 1, 1},
        {LightUnit::LumensPerUsGallon, 10, 37.85411784, 37.85411784},
        {LightUnit::WattsPerImperialGallon, 40, 4.54609, 4.54609},
        {Unit::Percent, 0.256, 25.6, 25.6},
    };
    for (auto& c : cases) {
        EXPECT_NEAR(c.unit.ToDisplay(c.stored), c.shown, 1e-6) << &c - cases;
        EXPECT_NEAR(c.unit.FromDisplay(c.shown), c.stored, 1e-9) << &c - cases;
        EXPECT_NEAR(c.unit.ChangeToDisplay(c.stored), c.change, 1e-6) << &c - cases;
        EXPECT_NEAR(c.unit.ChangeToDisplay(-c.stored), -c.change, 1e-6) << &c - cases;
        EXPECT_NEAR(c.unit.ChangeFromDisplay(c.change), c.stored, 1e-9) << &c - cases;
    }
}

TEST(Unit, HasItsOwnDecimals) {
    const struct {
        Unit unit;
        int decimals[4];
    } cases[] = {
        // clang-format off
        {TemperatureUnit::Celsius, {0, 1, 2, 0}},
        {Unit::Ph, {1, 2, 2, 1}},
        {SalinityUnit::PartsPerThousand, {1, 1, 1, 1}},
        {SalinityUnit::SpecificGravity, {3, 3, 3, 3}},
        {Unit::Watts, {0, 0, 0, 0}},
        // clang-format on
    };
    for (auto& c : cases) {
        for (int precision = 0; precision < 4; ++precision) EXPECT_EQ(c.unit.Decimals(precision), c.decimals[precision]);
    }
}

TEST(PumpFlow, FollowsFromStrength) {
    EXPECT_FLOAT_EQ(FlowFromStrength(true, 0.5f, 100, 6, VolumeUnit::Litres), 300);
    EXPECT_FLOAT_EQ(StrengthFromFlow(true, FlowFromStrength(true, 0.5f, 100, 6, VolumeUnit::UsGallons), 100, 6, VolumeUnit::UsGallons),
                    0.5f);
    EXPECT_EQ(FlowFromStrength(false, 0.5f, 100, 6, VolumeUnit::Litres), 0.5f);
    EXPECT_EQ(StrengthFromFlow(false, 0.5f, 100, 6, VolumeUnit::Litres), 0.5f);
}

TEST(LanguageUnits, FollowTheLanguage) {
    TextContext context;
    LanguageUnits units(context);
    EXPECT_EQ(units.Units().length, LengthUnit::Inches);
    context.Resolve<ILanguageSettings>().SetLanguage(1);
    EXPECT_EQ(units.Units(), (UnitChoices{.carbonateHardness = HardnessUnit::Degrees,
                                          .generalHardness = HardnessUnit::Degrees,
                                          .concentration = ConcentrationUnit::MilligramsPerLitre}));
    EXPECT_EQ(UsualUnits(3), UnitChoices());
}

}
