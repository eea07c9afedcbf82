/*
 * Runs tanks with their real service and checks their behaviour at the edges: optional services
 * absent, full lists, and water that is switched off and on again.
 */
#include "support/TankFixture.h"

using namespace game;

namespace {

/// Tanks with the built-in service, in a program without an ISteamService or an IAgeingOption.
struct BuiltInTankTest : testing::Test, TankFixture {
    Ref<ITank> tank = EmptyTank();
};

TEST_F(BuiltInTankTest, NeedsNoOptionalService) {
    EXPECT_FALSE(tank->GetEquipment().ChecksOff());
    tank->GetEquipment().SetRunning(false);
    EXPECT_EQ(tank->GetRules().CheckServiceMarked(), TankAvailability::NotForThisTank);
    EXPECT_NO_THROW(tank->OnSold());
}

TEST_F(BuiltInTankTest, TakesNoMoreRecordsThanAFileHolds) {
    // One addition more than the limit: the last fish and the last decoration are turned down
    // without an error being reported.
    for (int i = 0; i < 101; ++i) {
        tank->GetFish().Add(NewRecord<FishModule>(*tank));
        tank->GetDecorations().Add(NewRecord<DecorationModule>(*tank));
    }
    EXPECT_EQ(tank->GetDecorations().Items().Count(), 100);
    EXPECT_EQ(tank->GetFish().Items().Count(), 100);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(BuiltInTankTest, GetsItsStarterRecordsWhenItsWaterIsSwitchedOn) {
    // Stopping the water first leaves no regulators, so the three counted below come from
    // switching it on.
    tank->GetEquipment().SetRunning(false);
    EXPECT_EQ(tank->GetRegulators().Items().Count(), 0);
    tank->GetEquipment().SetRunning(true);
    EXPECT_EQ(tank->GetRegulators().Items().Count(), 3);
    EXPECT_EQ(Errors(), 0);
}

}
