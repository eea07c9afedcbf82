#include "modules/room/Room.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include <gtest/gtest.h>

using namespace game;
using engine::Color32;

namespace {

constexpr Color32 Red{255, 0, 0, 255}, DarkRed{128, 0, 0, 255}, Blue{0, 0, 255, 255};

struct RoomService : FakeRecordService<IRoomState> {
    void SetColour(Color32 value) override { colours.push_back(value); }
    std::vector<Color32> colours;
};

struct RoomTest : testing::Test, GameFixture, IRecordSlotRule<RoomModule> {
    RoomTest() {
        study->defaultColour = Red;
        study->colourRule = ColourMapping::FromHue(0);
    }
    Item CreateInitial() override { return New<Room>(game, Room::Seed::Of(LinkTo(study))); }
    Ref<FakeContent<RoomModule, RoomService>> catalogue = AddContent<RoomModule, RoomService>();
    Ref<RoomData> study = catalogue->Put("study");
    RoomSlot slot{services, *this};
};

TEST_F(RoomTest, OnlyANewAndAcceptedColourIsPaidFor) {
    auto room = slot.CurrentRecord();
    costs->cost = {AmountKind::Ten, 60};
    EXPECT_EQ(room->colour.Set(Red), ValueStatus::Accepted);
    EXPECT_EQ(room->colour.Set(Blue), ValueStatus::OutOfRange);
    EXPECT_EQ(room->colour.Get(), Red);
    EXPECT_EQ(Money(), 100);

    EXPECT_EQ(room->colour.Set(DarkRed), ValueStatus::Accepted);
    EXPECT_EQ(room->colour.Set(Red), ValueStatus::NotPaid);
    EXPECT_EQ(Money(), 40);
    EXPECT_EQ(static_cast<RoomService&>(room->GetService()).colours, std::vector{DarkRed});
}

TEST_F(RoomTest, StoredBytes) {
    slot.CurrentRecord()->colour.Set(DarkRed);
    slot.CurrentRecord()->GetService().RestoreState({7}, 0);
    auto saved = slot.ToSnapshot();
    // clang-format off
    auto bytes = BytesOf("\0" "\0" "\x06" "Room:1" "\x0F" "RoomModel:study" "\x01\0\0\0\x07" "\x80\0\0\xFF");
    // clang-format on
    EXPECT_EQ(WriteToBytes(services, RoomSlotSnapshot(saved)), bytes);
    EXPECT_EQ(WriteToBytes(services, RoomSlotSnapshot()), Bytes{1});

    slot.SetCurrent({});
    slot.LoadSnapshot(game, ReadFromBytes<RoomSlotSnapshot>(services, bytes, SaveVersion).record);
    EXPECT_EQ(slot.ToSnapshot(), saved);
}

TEST_F(RoomTest, AFileWithoutAKnownRoomLeavesTheSlotAsItIs) {
    auto room = slot.CurrentRecord();
    slot.LoadSnapshot(game, RoomSlotSnapshot().record);
    EXPECT_EQ(reporter->reports, 0);
    slot.LoadSnapshot(game, std::optional(RoomSnapshot()));
    EXPECT_EQ(reporter->reports, 1);
    EXPECT_EQ(slot.CurrentRecord(), room);
}

}
