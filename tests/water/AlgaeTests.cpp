#include "water/TestVessel.h"
#include <gtest/gtest.h>

namespace game {

TEST(AlgaeRoom, SumsValidDeltas) {
    AlgaeRoom room;
    room.Add({.glass = 5, .hardscape = 0, .plant = NAN});
    EXPECT_EQ(room.Get(AlgaeSite::Glass), 5);
    for (auto site : {AlgaeSite::Water, AlgaeSite::Hardscape, AlgaeSite::Plant}) EXPECT_FALSE(room.Has(site));
    room.Subtract({.glass = 5});
    EXPECT_EQ(room.Get(AlgaeSite::Glass), 0);
    EXPECT_TRUE(room.Has(AlgaeSite::Glass));
}

TEST(AlgaeRoom, TotalIncludesABaseRoomOfOne) {
    TotalAlgaeRoom total;
    EXPECT_EQ(total.Get(AlgaeSite::Water), 1);
    total.Set(AlgaeRoomSource::Ground, AlgaeRoom({.hardscape = -0.5}));
    total.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 3}));
    EXPECT_EQ(total.Get(AlgaeSite::Hardscape), 0.5);
    EXPECT_EQ(total.Get(AlgaeSite::Glass), 4);
}

TEST(WaterBody, DerivesCoveragesAndHardness) {
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Salt);
    auto& room = water.Inputs().algaeRoom;
    room.Set(AlgaeRoomSource::Glass, AlgaeRoom({.glass = 9}));        // 10 in all
    room.Set(AlgaeRoomSource::Ground, AlgaeRoom({.hardscape = 4}));   // 5 in all
    water.Parameter(ParameterKind::GlassAlgae).SetValue(4);
    water.Parameter(ParameterKind::GlassCoralline).SetValue(5.5);
    water.Parameter(ParameterKind::GeneralHardness).SetValue(0);
    water.Advance(60);

    struct {
        ParameterKind kind;
        SourceKind source;
        double value;
    } rows[]{
        {ParameterKind::GeneralHardness, SourceKind::GeneralHardness, 415 * 2.5 + 1300 * 4.12},
        {ParameterKind::GlassAlgaeCoverage, SourceKind::SoftAlgae, 3 / 9.0},
        {ParameterKind::GlassCorallineCoverage, SourceKind::Coralline, 4.5 / 9},
        {ParameterKind::HardscapeAlgaeCoverage, SourceKind::SoftAlgae, 0},
        {ParameterKind::WaterCoverage, SourceKind::Algae, 0},   // only the base room of 1
        {ParameterKind::GlassCoverage, SourceKind::Algae, 7.5 / 8},
        {ParameterKind::HardscapeCoverage, SourceKind::Algae, 0},   // only the traces
        {ParameterKind::SoftAlgaeCoverage, SourceKind::SoftAlgae, 3 / (17.0 - 4)},
        {ParameterKind::CorallineCoverage, SourceKind::Coralline, 4.5 / (15.0 - 2)},
        {ParameterKind::AlgaeCoverage, SourceKind::Algae, 7.5 / (17.0 - 6)},
    };
    for (auto& row : rows) {
        EXPECT_NEAR(water.Value(row.kind), row.value, 1e-12) << int(row.kind);
        EXPECT_NEAR(water.LastDay().PerDay(row.kind, row.source), row.value * 1440, 1e-6) << int(row.kind);
    }
}

}
