#include "api/IUnitChoices.h"
#include "content/ContentFixture.h"
#include "modules/regulators/Regulator.h"
#include "modules/regulators/RegulatorTexts.h"
#include "modules/regulators/RegulatorValueDisplay.h"
#include "support/FakeTank.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct RegulatorContentTest : testing::Test, ContentFixture {
    struct Choices : IUnitChoices {
        UnitChoices Units() const override { return units; }
        UnitChoices units;
    };
    RegulatorContentTest() { services.Register<IUnitChoices>(choices); }

    std::vector<std::string> Models(ItemKind kind) {
        std::vector<std::string> names;
        for (auto& link : Links().List<RegulatorModule>({}, *New<KindLabel>(kind))) names.push_back(link->GetDisplayName());
        return names;
    }
    Ref<Regulator> Create(const char* name) {
        auto link = Links().Find<RegulatorData>({RegulatorModule::Source, name});
        return New<Regulator>(game, Regulator::Seed::Of(link, 2, FakeTank().Shape()));
    }

    Ref<Choices> choices = New<Choices>();
};

TEST_F(RegulatorContentTest, ModelsAreListedByKindAndWater) {
    EXPECT_THAT(Models(ItemKind::FreshWater), ElementsAre("CO₂ system", "Heater", "Air pump", "Chiller", "Thermostat"));
    EXPECT_THAT(Models(ItemKind::SaltWater), ElementsAre("Heater", "Chiller"));
    EXPECT_THAT(Models(ItemKind::TemperatureDevice), ElementsAre("Heater", "Chiller", "Thermostat"));
    EXPECT_THAT(Models(ItemKind::GasDevice), ElementsAre("CO₂ system", "Air pump"));
}

TEST_F(RegulatorContentTest, EveryModelIsSavedAndLoaded) {
    for (auto name : {"1", "2", "3", "4", "5"}) {
        auto regulator = Create(name);
        EXPECT_EQ(regulator->GetChoice(), (ChoiceValue{2, 3}));
        auto saved = ReadFromBytes<RegulatorSnapshot>(services, WriteToBytes(services, regulator->ToSnapshot()), SaveVersion);
        EXPECT_EQ(Regulator::Restore(game, saved)->ToSnapshot(), regulator->ToSnapshot()) << name;
    }
}

TEST_F(RegulatorContentTest, TextsUseThePlayersUnits) {
    choices->units = {.temperature = TemperatureUnit::Fahrenheit, .concentration = ConcentrationUnit::MilligramsPerLitre};
    const auto heater = Create("2"), pump = Create("3"), chiller = Create("4");
    auto display = [&](const Ref<Regulator>& regulator) { return RegulatorValueDisplay(regulator ? &*regulator : nullptr, services); };
    const std::pair<Text, const char*> cases[]{
        {display(heater).LevelAndSetpoint(HeaterSetpoint), "Heats with 100\u00A0W\r\nHeats up to 68.0\u00A0°F"},
        {display(chiller).LevelAndSetpoint(ChillerSetpoint, 40, 25), "Cools with 40\u00A0W\r\nCools down to 77.0\u00A0°F"},
        {display(heater).LevelValueText(99.7f), "100"},
        {display(heater).SetpointSummary(HeaterSetpoint, false), "Heat up to (°F)"},
        {display(pump).LevelValueText(), "5.0"},
        {display(pump).LevelSummary(false), "Air (mg/L)"},
        {display(heater).SetpointText(), "68.0"},
        {display({}).SetpointText(25), "77"},
        {RegulatorTexts::Summary(RegulatorKind::Chiller, services), "Cools the water"},
        {RegulatorTexts::Description(RegulatorKind(200), services), ""},
        {TextOf(RegulatorModule::AddResult::NoRoom, RegulatorModule::AddTexts, services), "There is no room for another device."},
        {TextOf(RegulatorModule::AddResult::Unsuitable, RegulatorModule::AddTexts, services), "This device doesn’t suit the tank."},
    };
    for (auto& [text, expected] : cases) EXPECT_EQ(text->GetString(), expected);
    EXPECT_FALSE(display({}).LevelSummary(true, 5));
    EXPECT_FALSE(display({}).LevelValueText(5));
}

TEST_F(RegulatorContentTest, OnlyATypedSetpointIsConverted) {
    const auto heater = Create("2");
    const RegulatorValueDisplay display(&*heater, services), withoutRegulator(nullptr, services);
    choices->units.temperature = TemperatureUnit::Fahrenheit;
    EXPECT_FLOAT_EQ(display.SetpointFromDisplay(77), 25);
    EXPECT_EQ(display.SetpointFromDisplay({}), 20);
    choices->units.temperature = TemperatureUnit::Kelvin;
    EXPECT_FLOAT_EQ(withoutRegulator.SetpointFromDisplay(300), 26.85f);
    EXPECT_THROW(withoutRegulator.SetpointFromDisplay({}), InvalidOperationError);
}

}
