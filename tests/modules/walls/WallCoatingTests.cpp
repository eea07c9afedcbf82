/*
 * Checks the strength limits of a coating, then takes a slot through purchase, exchange, saving
 * and loading. The slot works with a rule that overrides nothing, and the coin balance shows which
 * steps were paid for.
 */
#include "modules/walls/WallFixture.h"
#include "support/StoredBytes.h"

using namespace game;

namespace {

struct WallCoatingTest : WallFixture {
    struct Rule final : IRecordSlotRule<WallCoatingModule> {
    } rule;
    WallCoatingSlot slot{services, rule};
};

TEST_F(WallCoatingTest, StrengthIsLimitedToItsRange) {
    auto coating = New<WallCoating>(game, SeedOf(moss));
    // The range ends at 2: a value above it is refused, not clamped, and the end itself is
    // accepted. Only the accepted change costs 5 coins.
    EXPECT_EQ(coating->strength.Set(2.01f), ValueStatus::OutOfRange);
    EXPECT_EQ(coating->strength.Set(2), ValueStatus::Accepted);
    EXPECT_EQ(static_cast<FakeWallCoatingService&>(coating->GetService()).strength, 2);
    EXPECT_EQ(Money(), 95);
    EXPECT_EQ(coating->Kind(), RecordKind::WallCoating);
    EXPECT_TRUE(coating->HasStrengths());
}

TEST_F(WallCoatingTest, IsBoughtExchangedAndSaved) {
    using enum RecordChangeCode;
    // An empty slot has nothing to exchange, so the first coating must come through Buy.
    EXPECT_EQ(slot.ReplaceWith(SeedOf(moss)).first, NothingHeld);
    EXPECT_EQ(slot.Buy(New<WallCoating>(game, SeedOf(moss))), WallCoatingModule::AddResult::Done);
    EXPECT_EQ(slot.ReplaceWith(WallCoating::Seed()).first, NothingNew);
    EXPECT_EQ(slot.ReplaceWith(SeedOf(moss)).first, Same);
    auto [result, coating] = slot.ReplaceWith(SeedOf(rust));
    EXPECT_EQ(result, Done);
    EXPECT_EQ(slot.CurrentRecord(), coating);
    // 100 - 30 for moss - 40 for rust leaves 30. The next moss uses that up, so rust can't be paid
    // for afterwards.
    EXPECT_EQ(Money(), 30);
    EXPECT_EQ(slot.ReplaceWith(SeedOf(moss)).first, Done);
    EXPECT_EQ(slot.ReplaceWith(SeedOf(rust)).first, NotPaid);

    DataWriter writer(services);
    writer.WriteObject(*slot.ToSnapshot());
    // clang-format off
    EXPECT_EQ(writer.Finish(), BytesOf("\0" "\x0D" "WallCoating:1" "\x17" "WallCoatingTexture:moss" "\0\0\x80\x3F" "\0\0\0\0"));
    // clang-format on

    auto saved = slot.ToSnapshot();
    slot.LoadSnapshot(game, saved);
    EXPECT_EQ(slot.ToSnapshot(), saved);
    // A snapshot without a source empties the slot and is reported once instead of throwing.
    saved->source = {};
    slot.LoadSnapshot(game, saved);
    EXPECT_FALSE(slot.HasCurrent());
    EXPECT_EQ(reporter->reports, 1);
}

}
