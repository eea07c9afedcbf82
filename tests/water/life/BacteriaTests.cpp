#include "water/life/BacteriaColony.h"
#include "water/life/BacteriaFood.h"
#include "water/life/WaterFixture.h"

namespace game {

namespace {
using Kind = ParameterKind;

struct BacteriaTest : testing::Test, WaterFixture {
    BacteriaTest() : WaterFixture(WaterType::Fresh) {
        Inputs().nitrifyingRoom.Set(SourceGroup::Ground, 990);   // room for a hundred
        Inputs().denitrifyingRoom.Set(SourceGroup::Ground, 990);
        Set(Kind::Ph, 7.4);
        Set(Kind::Temperature, 26);
        Set(Kind::Nitrite, 0);
    }
    double Nitrogen() const { return (*this)[Kind::Ammonia] + (*this)[Kind::Nitrite] + (*this)[Kind::Nitrate]; }
};
}

/// The nitrogen cycle: ammonia, then nitrite, then nitrate.
TEST_F(BacteriaTest, CycleANewTank) {
    auto ammonia = Add<BacteriaColony>(AmmoniaBacteriaColony), nitrite = Add<BacteriaColony>(NitriteBacteriaColony);
    Set(Kind::Ammonia, 4);
    auto nitrogen = Nitrogen(), highestNitrite = 0.0;
    for (int day = 0; day < 40; ++day) {
        Days(1);
        highestNitrite = std::max(highestNitrite, (*this)[Kind::Nitrite]);
        ASSERT_NEAR(Nitrogen(), nitrogen, 1e-9) << "on day " << day;
    }
    EXPECT_GT(highestNitrite, 2);
    EXPECT_LT((*this)[Kind::Ammonia], 1e-9);
    EXPECT_LT((*this)[Kind::Nitrite], 1e-9);
    EXPECT_EQ(ammonia->Status(), ColonyStatus::Food);
    EXPECT_NEAR((*this)[Kind::AmmoniaBacteria], 100, 1e-9);   // the colony's capacity
}

TEST_F(BacteriaTest, TakeNitrateOutOfTheWater) {
    Add<BacteriaColony>(NitrateBacteriaColony);
    auto before = (*this)[Kind::Nitrate];
    Days(60);
    EXPECT_LT((*this)[Kind::Nitrate], before / 2);
    EXPECT_GT((*this)[Kind::Nitrate], 0);
}

TEST_F(BacteriaTest, ReportTheLimitingCondition) {
    auto colony = Add<BacteriaColony>(AmmoniaBacteriaColony);
    // clang-format off
    struct { Kind kind; double value; ColonyStatus status; } rows[]{
        {Kind::Oxygen,      1.9, ColonyStatus::Oxygen},
        {Kind::Ph,          6.1, ColonyStatus::Ph},
        {Kind::Temperature, 5,   ColonyStatus::Temperature},
        {Kind::Ammonia,     0,   ColonyStatus::Food},
        {Kind::Ammonia,     0.01, ColonyStatus::Feeding},
        {Kind::Ammonia,     0.03, ColonyStatus::Growing},   // before fish suffer
    };
    // clang-format on
    Set(Kind::Ammonia, 3);
    for (auto& row : rows) {
        auto usual = (*this)[row.kind];
        Set(row.kind, row.value);
        auto growth = Minute(Kind::AmmoniaBacteria);
        EXPECT_EQ(colony->Status(), row.status) << int(row.kind) << ' ' << row.value;
        EXPECT_EQ(growth > 0, row.status == ColonyStatus::Growing);
        Set(row.kind, usual);
    }
    water.Features().Set(WaterFeature::AmmoniaBacteria, false);
    EXPECT_EQ(Minute(Kind::Ammonia), 0);
    EXPECT_EQ(colony->Status(), ColonyStatus::Idle);
}

TEST_F(BacteriaTest, ShrinkWithHeatOrLostRoom) {
    auto colony = Add<BacteriaColony>(AmmoniaBacteriaColony);
    Set(Kind::AmmoniaBacteria, 500);
    water.Refresh();
    EXPECT_EQ((*this)[Kind::AmmoniaBacteria], 100);
    Set(Kind::Temperature, 49.5);
    water.Advance(60);
    EXPECT_EQ((*this)[Kind::AmmoniaBacteria], 1);
    EXPECT_EQ(colony->Status(), ColonyStatus::Temperature);
}

/// The colony uses only the oxygen above its minimum of 2 mg/l.
TEST_F(BacteriaTest, AreLimitedByOxygen) {
    auto colony = Add<BacteriaColony>(AmmoniaBacteriaColony);
    Set(Kind::Ammonia, 100);
    Set(Kind::AmmoniaBacteria, 99);
    Set(Kind::Oxygen, 2.00001);
    auto eaten = -Minute(Kind::Ammonia);
    EXPECT_NEAR(eaten, 0.0001, 1e-12);
    EXPECT_NEAR((*this)[Kind::Oxygen], 2, 1e-12);
    EXPECT_EQ((*this)[Kind::AmmoniaBacteria], 99);
    EXPECT_EQ(colony->Status(), ColonyStatus::Feeding);
    Set(Kind::Oxygen, 2.000000001);
    water.Refresh();
    EXPECT_EQ(colony->Status(), ColonyStatus::Feeding);   // the same status as after a step
}

}
