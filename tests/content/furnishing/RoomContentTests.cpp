#include "../ContentFixture.h"
#include "modules/room/Room.h"
#include "support/FakeTank.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

struct RoomContentTest : testing::Test, ContentFixture {};

TEST_F(RoomContentTest, OnlyTheFirstRoomHasAFixedColour) {
    auto links = Links().List<RoomModule>();
    ASSERT_EQ(links.size(), 6);
    for (auto& link : links) {
        auto room = New<Room>(game, Room::Seed::Of(link));
        bool isFixed = link == links.front();
        EXPECT_TRUE(room->GetData().colourRule.Accepts(room->colour.Get()));
        EXPECT_EQ(room->CanChooseColour(), !isFixed);
        EXPECT_EQ(room->colour.Set({1, 2, 3, 255}), isFixed ? ValueStatus::OutOfRange : ValueStatus::Accepted);
    }
}

TEST_F(RoomContentTest, SmallRoomsSuitOnlyTanksOfUpToFiftyLitres) {
    auto namesFor = [&](ItemCondition condition, Ref<Shared> tank) {
        std::string names;
        for (auto& link : Links().List<RoomModule>({}, *New<KeyedStatusRule>(condition, tank))) names += link->GetIdentity().GetKey();
        return names;
    };
    EXPECT_EQ(namesFor(ItemCondition::Suits, New<FakeTank>(50.5f)), "135");
    EXPECT_EQ(namesFor(ItemCondition::Suits, New<FakeTank>(50.0f)), "123456");
    EXPECT_EQ(namesFor(ItemCondition::Suits, {}), "123456");
    EXPECT_EQ(namesFor(ItemCondition::FitsSize, New<FakeTank>(50.5f)), "123456");
}

}
