#include "api/IUnitChoices.h"
#include "modules/changers/WaterChanger.h"
#include "modules/changers/WaterChangerTexts.h"
#include "modules/changers/WaterChangerValueDisplay.h"
#include "modules/changers/WaterReadout.h"
#include "support/TextContext.h"
#include "water/TestVessel.h"
#include <gmock/gmock.h>

using namespace game;
using testing::AllOf;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

using Recipe = WaterRecipeKind;

struct WaterChangerTextTest : testing::Test {
    struct Choices : IUnitChoices {
        UnitChoices Units() const override { return units; }
        UnitChoices units;
    };
    WaterChangerTextTest() { texts.Register<IUnitChoices>(choices); }
    std::string Readout(Recipe kind, double litres = 0, std::vector<float> parameters = {}, WaterReadout::Layout layout = {}) {
        return WaterReadout::Build(kind, water, litres, parameters, layout, texts)->GetString();
    }

    Ref<Choices> choices = New<Choices>();
    TextContext texts;
    TestVessel vessel{100};
    WaterBody water{vessel, WaterType::Fresh};
};

TEST_F(WaterChangerTextTest, TheReadoutListsTheNewWaterByName) {
    water.Parameter(ParameterKind::AmbientTemperature).SetValue(25);
    EXPECT_EQ(Readout(Recipe::TapWater), "NH₃: 0.01\u00A0ppm, Ca: 30.00\u00A0ppm, CO₂: 3.37\u00A0ppm, KH: 108.00\u00A0ppm, Chloramine: "
                                         "1.00\u00A0ppm, Chlorine: 2.00\u00A0ppm, GH: 120.32\u00A0ppm, "
                                         "Mg: 11.00\u00A0ppm, NO₃: 8.00\u00A0ppm, NO₂: 0.05\u00A0ppm, Waste: 0.00\u00A0ppm, O₂: "
                                         "7.25\u00A0ppm, pH: 7.80, Salinity: 1.000\u00A0SG, "
                                         "Tannin: 0%, Temp.: 25.00\u00A0°C");
    EXPECT_THAT(Readout(Recipe::PureWater, 0, {}, WaterReadout::List),
                StartsWith("  Ammonia: 0.00\u00A0ppm\r\n  Calcium: 0.00\u00A0ppm\r\n"));
    EXPECT_THAT(Readout(Recipe(7)), AllOf(HasSubstr("pH: 0.00"), HasSubstr("Temp.: 0.00")));
}

TEST_F(WaterChangerTextTest, TheReadoutOfASaltMixNeedsATargetAndLitres) {
    water.Parameter(ParameterKind::Salinity).SetValue(20);
    choices->units.salinity = SalinityUnit::PartsPerThousand;
    EXPECT_THAT(Readout(Recipe::SaltMix, 25, {30}), HasSubstr("Salinity: 60.0\u00A0ppt"));
    auto open = Readout(Recipe::SaltMix, 25);
    EXPECT_EQ(
        open,
        "NH₃: 0.00\u00A0ppm, Ca: –, CO₂: –, KH: –, Chloramine: 0.00\u00A0ppm, Chlorine: 0.00\u00A0ppm, GH: –, Mg: –, NO₃: 0.00\u00A0ppm, "
        "NO₂: 0.00\u00A0ppm, Waste: 0.00\u00A0ppm, O₂: –, pH: –, Salinity: –, Tannin: 0%, Temp.: 24.00\u00A0°C");
    EXPECT_EQ(Readout(Recipe::SaltMix, 0, {30}), open);
}

TEST_F(WaterChangerTextTest, TheForecastSaysWhatAChangeWillDo) {
    water.Parameter(ParameterKind::Nitrate).SetValue(40);
    auto forecast = [&](Recipe kind) { return WaterReadout::Forecast(kind, water, 50, {}, texts)->GetString(); };
    EXPECT_EQ(forecast(Recipe::MatchedWater), "The nitrate will go from 40\u00A0ppm to 25\u00A0ppm.");
    EXPECT_THAT(forecast(Recipe::TapWater), AllOf(HasSubstr("from 40\u00A0ppm to 24\u00A0ppm"), HasSubstr("It brings chlorine")));
    EXPECT_EQ(forecast(Recipe(7)), "");
}

TEST_F(WaterChangerTextTest, OnlyTheSalinityIsInThePlayersUnit) {
    choices->units.salinity = SalinityUnit::SpecificGravity;
    WaterChangerValueDisplay mix(Recipe::SaltMix, texts), tap(Recipe::TapWater, texts), unknown(Recipe(4), texts);
    EXPECT_NEAR(mix.FromDisplay(mix.SalinityToDisplay(30)), 30, 1e-3);
    EXPECT_EQ(tap.FromDisplay(1.02), 1.02);
    const std::pair<Text, std::string_view> rows[]{
        {mix.SalinityLabel(1.02, {.isConverted = true}), "Salinity: 1.020"},
        {WaterRecipeTexts::MixText(Recipe::SaltMix, {}, texts), "Salinity"},
        {tap.SalinityLabel(30), ""},
        {mix.SalinityCaption(false), "Water change: salinity"},
        {tap.LabelWithValue(12.6), "Water change: 13%"},
        {tap.PortionMessage(12.6), "Water change: 13"},
        {tap.UnitText(12), "%"},
        {tap.PeriodCaption(false), "Interval (days)"},
        {tap.ZeroOrValueText(0), "now"},
        {tap.ZeroOrValueText(24), "24"},
        {tap.DaysWithUnit(0.8, UnitForm::Word), "1\u00A0day"},
        {unknown.LabelWithValue(12), ""},
        {unknown.PortionWithUnit(12), "12"},
        {WaterRecipeTexts::Summary(Recipe(-1), texts), ""},
        {TextOf(SetCodes::AddResult::NoRoom, WaterChangerModule::AddTexts, texts), "There is no room for another water changer."},
    };
    for (auto& [text, expected] : rows) EXPECT_EQ(text->GetString(), expected);
}

}
