#include "support/TankFixture.h"
#include "tank/setup/SeedForTank.h"
#include "tank/setup/StarterRecords.h"
#include "tank/setup/TankSaveRecord.h"
#include "tank/storage/TankSnapshot.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct TankSetupTest : testing::Test, TankFixture {
    double Salinity(ITank& tank) { return tank.GetEquipment().GetWaterBody().Value(ParameterKind::Salinity); }
};

TEST_F(TankSetupTest, ANewTankHasWhatItsCatalogueEntryComesWith) {
    for (auto& link : Links().List<TankModule>()) {
        auto& contents = link->GetOrCreate()->contents;
        auto tank = TankModel::Create(game, NewTankConfig(game, link));
        EXPECT_EQ(tank->GetWallBackgrounds().Items().Count(), std::ssize(contents.wallBackgrounds));
        EXPECT_TRUE(tank->GetGroundSlot().CurrentRecord() && tank->GetDressingSlot().CurrentRecord());
        EXPECT_EQ(tank->GetRoomSlot().CurrentRecord()->GetLink()->GetOrCreate(), contents.room);
        EXPECT_GT(tank->Shape().Litres(), 1);
        EXPECT_TRUE(tank->IsWaterRunning());
    }
    EXPECT_FALSE(NewTankConfig(New<GameState>(services, GameKind::Relaxed), FirstLink<TankModule>()).simulatesWater);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TankSetupTest, TheEditedValuesReachTheTank) {
    TankSaveRecord record(services, EmptyConfig());
    EXPECT_EQ(record.Name().TrySetText(TextFactory::FromPlainString("Lagoon")), NameStatus::Accepted);
    record.SetShape(TankShape(BoxDimensions{.length = 100, .width = 40, .height = 50}));
    EXPECT_LT(Salinity(*record.CreateTank(game, 28)), 3);

    record.SetWaterType(WaterType::Salt);
    auto tank = record.CreateTank(game, 28);
    EXPECT_EQ(tank->Name().GetText()->GetString(), "Lagoon");
    EXPECT_FLOAT_EQ(tank->Shape().Litres(), 200);
    EXPECT_NEAR(Salinity(*tank), 28, 0.01);
    EXPECT_EQ(tank->GetSupplies().Items().Count(), 1);
}

TEST_F(TankSetupTest, ARefusedTypeOfWaterIsNotTaken) {
    TankSaveRecord record(services, EmptyConfig(), [](WaterType type) { return std::uint8_t(type == WaterType::Salt ? 3 : 0); });
    EXPECT_EQ(record.TrySetWaterType(WaterType::Salt), 3);
    EXPECT_EQ(record.ToConfig().waterType, WaterType::Fresh);

    record.SetWaterType(WaterType::Salt);
    EXPECT_EQ(record.CheckWaterType(WaterType::Fresh), 0);
    EXPECT_EQ(record.ToConfig().waterType, WaterType::Salt);
    EXPECT_EQ(record.TrySetWaterType(WaterType::Fresh), 0);
    EXPECT_EQ(record.ToConfig().waterType, WaterType::Fresh);
}

TEST_F(TankSetupTest, StarterRecordsAreAddedOnlyWhereTheyAreMissing) {
    auto tank = EmptyTank();
    auto pump =
        NewRecord<RegulatorModule>(*tank, FirstLink<RegulatorModule>([](auto& data) { return data.kind == RegulatorKind::AirPump; }));
    tank->GetRegulators().Add(pump);
    EnsureStarterRecords(*tank);
    EnsureStarterRecords(*tank);

    ASSERT_EQ(tank->GetRegulators().Items().Count(), 3);
    for (auto& regulator : tank->GetRegulators().Items()) EXPECT_EQ(regulator->enabled.Get(), regulator == pump);
    EXPECT_EQ(tank->GetRegulators().Items()[2]->ModelKind(), RegulatorKind::Thermostat);
    EXPECT_EQ(tank->GetWaterChangers().Items().Count(), 1);
    EXPECT_EQ(tank->GetDosingUnits().Items().Count(), 1);
    EXPECT_EQ(tank->GetSupplies().Items().Count(), 1);
}

TEST_F(TankSetupTest, ANewHeaterIsSetToWhatTheFishPrefer) {
    auto heater = FirstLink<RegulatorModule>([](auto& data) { return data.kind == RegulatorKind::Heater; });
    auto species = FirstLink<FishModule>();
    species->GetOrCreate()->needs = {{.kind = ParameterKind::Temperature, .preferred = {26, 30}, .tolerated = {24, 32}}};
    auto tank = EmptyTank();
    EXPECT_THAT(SeedForTank<Regulator>(*tank, heater).values.setpoints, testing::ElementsAre(24));
    tank->GetFish().Add(NewRecord<FishModule>(*tank, species));
    EXPECT_THAT(SeedForTank<Regulator>(*tank, heater).values.setpoints, testing::ElementsAre(28));
}

TEST_F(TankSetupTest, ACopySharesNothingWithItsOriginal) {
    auto tank = TankModel::Create(game, StockedConfig());
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    const auto before = TankSnapshot::Capture(*tank);

    auto copy = tank->Clone(game, /*copyWater*/ true);
    EXPECT_NE(copy->GetIdentity(), tank->GetIdentity());
    EXPECT_TRUE(TankSnapshot::Capture(*copy).equipment == before.equipment);
    EXPECT_EQ(tank->Clone(game, /*copyWater*/ false)->Now(), BigInteger(0));
    ForEachCollection([&](auto& row) {
        std::vector<TypedValue> identities;
        for (auto& each : {tank, copy}) row.Of(*each).ForEach([&](auto& record) { identities.push_back(record.GetIdentity()); });
        ASSERT_EQ(identities.size(), 2u);
        EXPECT_NE(identities[0], identities[1]);
    });

    copy->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    copy->GetFish().Remove(copy->GetFish().Items()[0]);
    EXPECT_TRUE(TankSnapshot::Capture(*tank) == before);
    EXPECT_EQ(Errors(), 0);
}

}
