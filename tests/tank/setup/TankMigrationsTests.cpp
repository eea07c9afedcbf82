#include "support/TankFixture.h"
#include "tank/storage/TankSnapshot.h"

using namespace game;

namespace {

struct TankMigrationsTest : testing::Test, TankFixture {
    void AddRegulator(RegulatorKind kind, float level, std::vector<float> setpoints = {}) {
        auto link = FirstLink<RegulatorModule>([&](auto& data) { return data.kind == kind; });
        config.seeds.regulators.push_back({link, {.level = level, .setpoints = std::move(setpoints)}});
    }
    /// Adds a unit with a dose of each of these amounts.
    void AddDosingUnit(std::initializer_list<double> amounts) {
        auto& seed = config.seeds.dosingUnits.emplace_back(DosingUnit::Seed::Of(FirstLink<DosingUnitModule>()));
        for (auto amount : amounts) {
            auto& channel = seed.values.channels.emplace_back();
            channel.treatment = seed.link->GetOrCreate()->treatments.front()->GetIdentity();
            channel.amount = amount;
            channel.duration = 24;
        }
    }
    /// Returns a stranger's tank of the config, as it is loaded from a file of this version.
    Ref<ITank> Loaded(std::uint16_t version) {
        auto saved = TankSnapshot::Capture(*TankModel::Create(game, config));
        saved.version = version;
        saved.origin = TankOrigin::Shared;
        return TankModel::Restore(game, saved);
    }
    static std::vector<std::vector<double>> DosesOf(const ITank& tank) {
        std::vector<std::vector<double>> doses;
        for (auto& unit : tank.GetDosingUnits().Items()) {
            doses.emplace_back();
            for (auto& channel : unit->Items())
                if (!channel->IsFree()) doses.back().push_back(channel->GetAmount());
        }
        return doses;
    }

    TankConfig config = EmptyConfig();
};

TEST_F(TankMigrationsTest, TheStrongestHeaterOrChillerBecomesTheThermostat) {
    AddRegulator(RegulatorKind::Heater, 50, {27});
    AddRegulator(RegulatorKind::Chiller, 80, {22});
    EXPECT_EQ(Loaded(12)->GetRegulators().Items().Count(), 2);

    auto tank = Loaded(11);
    ASSERT_EQ(tank->GetRegulators().Items().Count(), 1);
    auto& thermostat = *tank->GetRegulators().Items()[0];
    EXPECT_EQ(thermostat.ModelKind(), RegulatorKind::Thermostat);
    EXPECT_EQ(thermostat.level.Get(), 80);
    EXPECT_EQ(thermostat.GetValues().setpoints[0], 22);
    EXPECT_EQ(tank->GetOrigin(), TankOrigin::Shared);
}

TEST_F(TankMigrationsTest, AFullListStillGetsItsThermostat) {
    for (int count = 0; count < 5; ++count) AddRegulator(RegulatorKind::AirPump, 1);
    AddRegulator(RegulatorKind::Heater, 50, {27});
    auto tank = Loaded(11);
    ASSERT_EQ(tank->GetRegulators().Items().Count(), 2);
    EXPECT_EQ(tank->GetRegulators().Items()[1]->ModelKind(), RegulatorKind::Thermostat);
}

TEST_F(TankMigrationsTest, GasFeedsAreSummedWithinTheirRange) {
    const float most = FactsOf(RegulatorKind::AirPump).levelRange.maximum;
    for (float level : {1.0f, 2.0f}) AddRegulator(RegulatorKind::CarbonDioxideFeeder, level);
    for (float level : {most, 1.0f, 2.0f}) AddRegulator(RegulatorKind::AirPump, level);
    auto tank = Loaded(11);
    ASSERT_EQ(tank->GetRegulators().Items().Count(), 2);
    EXPECT_EQ(tank->GetRegulators().Items()[0]->level.Get(), 3);
    EXPECT_EQ(tank->GetRegulators().Items()[1]->level.Get(), most);
}

TEST_F(TankMigrationsTest, MergingLosesNoChannel) {
    AddDosingUnit({1});
    AddDosingUnit({2, 3});
    AddDosingUnit({});
    AddDosingUnit({4});
    EXPECT_EQ(DosesOf(*Loaded(11)), (std::vector<std::vector<double>>{{1, 2, 3}, {4}}));
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankMigrationsTest, MergingLosesNoPlan) {
    auto seed = FirstSeed<WaterChangerModule>(config.shape.GetEquipmentShape());
    config.seeds.waterChangers = {seed};
    seed.values.plans.emplace_back().recipe = seed.link->GetOrCreate()->recipes.back()->GetIdentity();
    config.seeds.waterChangers.insert(config.seeds.waterChangers.end(), 2, seed);

    auto tank = Loaded(11);
    ASSERT_EQ(tank->GetWaterChangers().Items().Count(), 2);
    for (auto& changer : tank->GetWaterChangers().Items()) EXPECT_EQ(changer->Items().Count(), 1);
    EXPECT_EQ(Errors(), 0);
}

}
