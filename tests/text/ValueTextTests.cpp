#include "api/IUnitChoices.h"
#include "core/texts/PlainText.h"
#include "support/TextContext.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityDisplay.h"
#include "text/measures/QuantityText.h"
#include "text/measures/SizeText.h"
#include "text/measures/ValueText.h"
#include "text/messages/TreatmentTexts.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct ChosenUnits final : IUnitChoices {
    UnitChoices Units() const override { return units; }
    UnitChoices units{.temperature = TemperatureUnit::Fahrenheit, .carbonateHardness = HardnessUnit::Degrees};
};

struct ValueTextTest : testing::Test {
    ValueTextTest() { context.Register<IUnitChoices>(chosen); }
    std::string Show(const Text& text) { return text->GetString(); }
    TextContext context;
    Ref<ChosenUnits> chosen = New<ChosenUnits>();
};

TEST_F(ValueTextTest, ShowsEachQuantityInItsUnit) {
    const struct {
        QuantityKind kind;
        double value;
        ValueStyle style;
        const char* shown;
    } cases[] = {
        {QuantityKind::Temperature, 25, {}, "77\u00A0°F"},
        {QuantityKind::Temperature, 25, {.precision = 1, .isChange = true, .isSigned = true}, "+45.0\u00A0°F"},
        {QuantityKind::CarbonateHardness, 178.48, {}, "10\u00A0dKH"},
        {QuantityKind::CarbonateHardness, 178.48, {.precision = 2, .isConverted = true}, "178.48\u00A0dKH"},
        {QuantityKind::Salinity, 35, {}, "1.026\u00A0SG"},
        {QuantityKind::Salinity, -35, {.isChange = true}, "-0.026\u00A0SG"},
        {QuantityKind::Stress, 0.256, {.precision = 2}, "26%"},
        {QuantityKind::Stress, 0.256, {.precision = 2, .isChange = true}, "25.60%"},
        {QuantityKind::WaterAlgaeCoverage, 0.256, {.precision = 2}, "25.60%"},
        {QuantityKind::Ph, 7, {.precision = 1}, "7.00"},
        {QuantityKind::Nitrate, 0.06, {.precision = 1}, "0.1\u00A0ppm"},
        {QuantityKind::Ammonia, 0.06, {.precision = 1}, "0.06\u00A0ppm"},
        {QuantityKind::NitriteBacteria, 2.5, {.precision = 1}, "2.5"},
        {QuantityKind::Size, 2.54, {.precision = 7}, "3"},
        {QuantityKind::AmbientTemperature, 20.4, {.precision = 2}, "20"},
        {QuantityKind(99), 20.4, {.precision = 2}, "20"},
    };
    for (auto& c : cases) EXPECT_EQ(Show(ValueText(c.kind, context).FormatWithUnit(c.value, c.style)), c.shown);
}

TEST_F(ValueTextTest, BuildsLinesAndRanges) {
    ValueText temperature(QuantityKind::Temperature, context), ph(QuantityKind::Ph, context);
    EXPECT_EQ(Show(temperature.Build(25, {}, true)), "Temperature: 77\u00A0°F");
    EXPECT_EQ(Show(ph.Build(7)), "pH: 7.0");
    EXPECT_EQ(Show(temperature.Build({})), "Temp.: –");
    EXPECT_EQ(Show(temperature.FormatPreferredRange({20, 25}, 0)), "Best from 68 to 77\u00A0°F");
    EXPECT_EQ(Show(ph.FormatToleratedRange({6, 8}, 0)), "Tolerable from 6.0 to 8.0");
    EXPECT_EQ(Show(ph.FormatPreferredRange(DoubleRange::None, 0)), "No value is best for everybody here");
    EXPECT_EQ(Show(ValueText(QuantityKind::NitrateBacteria, context).FormatPreferredRange({500, 1.7e308}, 0)), "Best from 500 to ∞");
    EXPECT_EQ(Show(ValueText(QuantityKind::Oxygen, context).FormatPreferredRange({5, 1.7e308}, 1)), "Best from 5.0 to ∞\u00A0ppm");
    EXPECT_EQ(Show(ValueText(QuantityKind::Flow, context).FormatToleratedRange({0.2, 1.7e308}, 0)), "Tolerable from 20 to ∞%");
    chosen->units.temperature = TemperatureUnit::Celsius;
    EXPECT_EQ(Show(temperature.FormatNumber(25)), "25");
    EXPECT_EQ(Show(temperature.UnitName(25, {}, UnitForm::Word)), "degrees Celsius");
}

TEST_F(ValueTextTest, ConvertsTypedTreatmentAmounts) {
    EXPECT_EQ(QuantityDisplay(TreatmentKind::Salt, context).FromDisplay(1.026373), 35);
    EXPECT_EQ(QuantityDisplay(TreatmentKind::Salt, context).FromDisplay(-1, true), 0);
    EXPECT_DOUBLE_EQ(QuantityDisplay(TreatmentKind::Acid, context).FromDisplay(10), 178.48);
    EXPECT_EQ(QuantityDisplay(TreatmentKind(27), context).FromDisplay(10), 10);
    EXPECT_EQ(Show(QuantityDisplay(TreatmentKind::SecondMagnesium, context).LabelledText(5, {.precision = 1})), "Magnesium (5.0\u00A0ppm)");
    EXPECT_EQ(Show(TreatmentTexts::WithAmount(TreatmentKind::Salt, PlainText::Empty(), context)), "Salt");
}

TEST_F(ValueTextTest, NamesQuantities) {
    EXPECT_EQ(Show(QuantityText::Create(QuantityKind::ServiceCondition, true, context)),
              Show(QuantityText::Create(QuantityKind::MediaCondition, false, context)));
    EXPECT_EQ(QuantityText::TooHighKey(QuantityKind::Size), CommonKeys::Empty);
    EXPECT_EQ(Show(ParameterName(ParameterKind::TotalLight, true, context)), "TotalLight");
    EXPECT_EQ(Show(RangeMissText(RangeMiss::FarLow, ParameterKind::Oxygen, true, true, context)), "Oxygen: far too low");
}

TEST_F(ValueTextTest, MessagesFormatTheirNumbers) {
    EXPECT_EQ(Show(HeaterLevel(true, 99.6, 2, Unit::Watts, context)), "Heats with 100\u00A0W");
    EXPECT_EQ(Show(HeaterSetpoint(true, 25, 1, TemperatureUnit::Celsius, context)), "Heats up to 25.0\u00A0°C");
    EXPECT_EQ(Show(HeaterSetpoint(false, 25, 1, TemperatureUnit::Celsius, context)), "Heat up to (°C)");
    EXPECT_EQ(Show(DimensionsText(1, 2, 3, 1, LengthUnit::Centimetres, context)), "2.0 × 1.0 × 3.0\u00A0cm");
    EXPECT_EQ(Show(SizeText(4.97f, context)), "4.9\u00A0cm") << "as its editor shows it";
    EXPECT_EQ(Show(PercentText(0.125, context)), "12%");
    EXPECT_EQ(Show(DaysText(1, context)), "1\u00A0day");
    EXPECT_EQ(Show(HoursText(-2, context)), "-2\u00A0hours");
    EXPECT_EQ(Show(VolumeLimitText(100, context)), "For tanks up to 100\u00A0litres");
}

TEST(QuantityKindMap, RelatesParametersAndQuantities) {
    const struct { int parameter, quantity; } cases[] = {{0, 2}, {5, 27}, {10, 26}, {11, 25}, {14, 29}, {16, 16}, {24, 19}, {46, 39}};
    for (auto& c : cases) {
        auto parameter = ParameterKind(c.parameter);
        EXPECT_TRUE(QuantityKindMap::HasGauge(parameter));
        EXPECT_EQ(QuantityKindMap::ToQuantity(parameter), QuantityKind(c.quantity));
        EXPECT_EQ(QuantityKindMap::ToParameterKind(QuantityKind(c.quantity)), parameter);
    }
    EXPECT_FALSE(QuantityKindMap::HasGauge(ParameterKind::AmbientTemperature));
    EXPECT_FALSE(QuantityKindMap::HasGauge(ParameterKind::None));
    EXPECT_EQ(QuantityKindMap::ToQuantity(ParameterKind::None), std::nullopt);
    EXPECT_EQ(QuantityKindMap::ToParameterKind(QuantityKind::Size), std::nullopt);
    EXPECT_TRUE(QuantityKindMap::UsesFixedRange(QuantityKind::Flow));
    EXPECT_FALSE(QuantityKindMap::UsesFixedRange(QuantityKind::Calcium));
}

}
