#include "api/IGameControls.h"
#include "content/ContentFixture.h"
#include "modules/dressing/DressingData.h"
#include "records/catalogue/KindSet.h"
#include "water/VesselShape.h"
#include <gtest/gtest.h>

namespace game {
namespace {

struct BuiltInControlsTest : ContentFixture, testing::Test {
    IGameControls& controls = services.Resolve<IGameControls>();
};

TEST_F(BuiltInControlsTest, CommandsAreJudgedByTheirKindAndSize) {
    using enum CommandStatus;
    const struct {
        CameraCommand command;
        CommandStatus pan, turn, zoom;
    } cases[] = {
        {PointerDrag{.delta = {0, 99}}, Done, Done, Refused},
        {PointerDrag{.delta = {60, 80}}, Done, Unavailable, Refused},
        {PointerDrag{.delta = {100.5f, 0}}, Limited, Unavailable, Refused},
        {StepCommand{.amount = 1}, Unavailable, Done, Refused},
        {StepCommand{.amount = -1.01f}, Unavailable, Limited, Refused},
        {ScrollInput{}, Unavailable, Unavailable, Done},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        EXPECT_EQ(controls.ApplyCameraPan(row.command), row.pan);
        EXPECT_EQ(controls.ApplyCameraTurn(row.command), row.turn);
        EXPECT_EQ(controls.ApplyCameraZoom(row.command), row.zoom);
    }
}

TEST_F(BuiltInControlsTest, ABrushFollowsTheVolumeUnlessItsEntryHasNoSettings) {
    auto brush = [&](const char* name) {
        auto dressing = services.Resolve<ICatalogue<DressingData>>().GetData({IdentityKind::DressingShape, name});
        return controls.GetDressingBrushSettings(VesselShape::OfVolume(VesselKind::Container, 100), *dressing);
    };
    EXPECT_EQ(brush("3").radius, (BrushSetting{{10, 20}, 14}));
    EXPECT_FALSE(brush("2").radius.range.hasSpan);
    EXPECT_FALSE(brush("2").falloff.range.hasSpan);
}

TEST_F(BuiltInControlsTest, OnlyTheFirstListsHaveFixedGroups) {
    EXPECT_EQ(controls.GetFixedKindGroups(GameListKind::ParentSpecies).size(), 3);
    EXPECT_EQ(controls.GetFixedKindGroups(GameListKind::DiveSites).at(0)->Group(), KindGroup::WaterType);
    EXPECT_TRUE(controls.GetFixedKindGroups(GameListKind::Rooms).empty());
    EXPECT_TRUE(controls.GetFixedKindGroups(GameListKind::Stages).empty());
}

}
}
