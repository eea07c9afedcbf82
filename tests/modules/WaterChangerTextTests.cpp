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
    EXPECT_EQ(Readout(Recipe::TapWater, 0, {}, WaterReadout::List), "");
    EXPECT_EQ(Readout(Recipe(7)), "");
}

TEST_F(WaterChangerTextTest, TheReadoutOfASaltMixNeedsATargetAndLitres) {
    water.Parameter(ParameterKind::Salinity).SetValue(20);
    choices->units.salinity = SalinityUnit::PartsPerThousand;
    EXPECT_THAT(Readout(Recipe::SaltMix, 25, {30}), HasSubstr("Salinity: 60.0000"));
    auto open = Readout(Recipe::SaltMix, 25);
    EXPECT_EQ(open, "");
    EXPECT_EQ(Readout(Recipe::SaltMix, 0, {30}), open);
}

TEST_F(WaterChangerTextTest, OnlyTheSalinityIsInThePlayersUnit) {
    choices->units.salinity = SalinityUnit::SpecificGravity;
    WaterChangerValueDisplay mix(Recipe::SaltMix, texts), tap(Recipe::TapWater, texts), unknown(Recipe(4), texts);
    EXPECT_NEAR(mix.FromDisplay(mix.SalinityToDisplay(30)), 30, 1e-3);
    EXPECT_EQ(tap.FromDisplay(1.02), 1.02);
    const std::pair<Text, std::string_view> rows[]{
        {mix.SalinityLabel(1.02, {.isConverted = true}), "Salinity: 1.020000"},
        {WaterRecipeTexts::MixText(Recipe::SaltMix, {}, texts), "Salinity"},
        {tap.SalinityLabel(30), ""},
        {mix.SalinityCaption(false), "Water change: salinity"},
        {tap.LabelWithValue(12.6), "Water change: 13 L"},
        {tap.ZeroOrValueText(0), "Now"},
        {tap.ZeroOrValueText(24), "24"},
        {tap.HoursWithUnit(0.8, UnitForm::Word), "1 hour"},
        {unknown.LabelWithValue(12), ""},
        {unknown.PortionWithUnit(12), "12"},
        {WaterRecipeTexts::Summary(Recipe(-1), texts), ""},
        {TextOf(SetCodes::AddResult::NoRoom, WaterChangerModule::AddTexts, texts), "There is no room for another water changer."},
    };
    for (auto& [text, expected] : rows) EXPECT_EQ(text->GetString(), expected);
}

}
