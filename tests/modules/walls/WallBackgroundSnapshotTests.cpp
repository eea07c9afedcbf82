/*
 * Checks the stored form of wall backgrounds, whose four kinds share one record and differ in a
 * kind byte and, for the coloured one, in the colours at the end. From version 4 on, an optional
 * coating follows. Write and Read convert between snapshots and bytes, and the tests go round in
 * both directions, then cover null records, unknown kinds, refused input and the loading of a
 * whole set.
 */
#include "modules/walls/WallFixture.h"
#include "support/StoredBytes.h"

using namespace game;

namespace {

Bytes operator+(Bytes head, const Bytes& tail) {
    head.insert(head.end(), tail.begin(), tail.end());
    return head;
}

struct WallBackgroundSnapshotTest : WallFixture {
    Bytes Write(const WallBackgroundSnapshot& saved) {
        DataWriter writer(services);
        writer.WriteObject(saved);
        return writer.Finish();
    }
    /// Also checks that the snapshot ends where the bytes do.
    WallBackgroundSnapshot Read(const Bytes& bytes, std::uint16_t version) {
        // A reader that takes too much swallows the marker, and one that takes too little returns
        // a leftover byte instead. That shows, for example, whether version 3 wrongly looks for a
        // coating.
        const Bytes marked = bytes + Bytes{0xEE};
        DataReader reader(services, marked);
        auto saved = reader.ReadObject<WallBackgroundSnapshot>(version);
        EXPECT_EQ(reader.ReadByte(), 0xEE);
        return saved;
    }
};

// clang-format off
// The null flag, kind, mount class, name, identity, entry and service state; then the colours.
const Bytes PlainBytes =    BytesOf("\0" "\0"   "\x02" "\x01" "W" "\x15" "PlainWallBackground:1"    "\x0E" "WallImage:reef"    "\x01\0\0\0" "\x09");
// The literals are split after each length because a hex escape takes in every hex digit that
// follows: joined to "\x18", the C of the name would become part of the number.
const Bytes ColouredBytes = BytesOf("\0" "\x01" "\x02" "\x01" "W" "\x18" "ColouredWallBackground:1" "\x11" "WallColours:paint" "\x01\0\0\0" "\x09"
                                    "\xFF\0\0\xFF" "\0\0\xFF\x80");
const Bytes PictureBytes =  BytesOf("\0" "\x02" "\x02" "\x01" "W" "\x17" "PictureWallBackground:1"  "\x11" "WallPicture:photo" "\x01\0\0\0" "\x09");
const Bytes ModelledBytes = BytesOf("\0" "\x03" "\x02" "\x01" "W" "\x18" "ModelledWallBackground:1" "\x0E" "WallModel:rock"    "\x01\0\0\0" "\x09");

const Bytes NoCoating = BytesOf("\0");
// A flag of 1, then name, identity, texture, the float 1 (0x3F800000) and an empty service state.
const Bytes RustCoating = BytesOf("\x01" "\x01" "C" "\x0D" "WallCoating:2" "\x17" "WallCoatingTexture:rust" "\0\0\x80\x3F" "\0\0\0\0");
// clang-format on

TEST_F(WallBackgroundSnapshotTest, EachKindIsStoredWithAndWithoutCoating) {
    // These defaults are the two colours at the end of ColouredBytes.
    paint->colourOptions.defaults = {Red, Blue};
    for (auto& [data, bytes] : {std::pair{reef, PlainBytes}, {paint, ColouredBytes}, {photo, PictureBytes}, {rock, ModelledBytes}}) {
        SCOPED_TRACE(data->nameKey);
        // Identities are numbered by this counter. Starting over makes each wall number 1 and its
        // coating number 2, as the expected bytes say.
        game->lastKey = 0;
        auto wall = Make(data, Side);
        wall->Name().SetText(TextFactory::FromPlainString("W"));
        ServiceOf(wall).state = {9};
        // Cleared explicitly, so the comparison does not depend on whether a new wall brings a
        // coating.
        wall->CoatingSlot().SetCurrent({});
        EXPECT_EQ(Write(wall->ToSnapshot()), bytes + NoCoating);
        wall->CoatingSlot().SetCurrent(New<WallCoating>(game, SeedOf(rust)));
        wall->CoatingSlot().CurrentRecord()->Name().SetText(TextFactory::FromPlainString("C"));
        EXPECT_EQ(Write(wall->ToSnapshot()), bytes + RustCoating);

        struct Case {
            std::uint16_t version;
            Bytes stored, written;
        };
        // Version 3 ends before the coating. Written again, such a record gains the zero flag of
        // the current layout.
        for (auto& [version, stored, written] : {Case{3, {}, NoCoating}, Case{4, NoCoating, NoCoating}, Case{4, RustCoating, RustCoating},
                                                 Case{16, RustCoating, RustCoating}}) {
            auto restored = WallBackground::Restore(game, Read(bytes + stored, version));
            EXPECT_EQ(Write(restored->ToSnapshot()), bytes + written) << version;
            EXPECT_EQ(ServiceOf(restored).stateVersion, version);
        }
    }
}

TEST_F(WallBackgroundSnapshotTest, ANullSnapshotIsOneByteAndAnUnknownKindIsPlain) {
    auto missing = Read({1}, 16);
    EXPECT_TRUE(missing.isNull);
    EXPECT_EQ(Write(missing), Bytes{1});
    EXPECT_FALSE(WallBackground::Restore(game, missing));

    auto bytes = PlainBytes;
    // The second byte is the kind. An unknown one is read as plain, and writing stores it as 0.
    bytes[1] = 200;
    EXPECT_EQ(Write(Read(bytes, 3)), PlainBytes + NoCoating);
}

TEST_F(WallBackgroundSnapshotTest, NewerVersionsAndLongStatesAreRefused) {
    EXPECT_THROW(Read(PlainBytes + NoCoating, 17), UnsupportedVersionException);

    auto saved = Read(PlainBytes, 3);
    saved.serviceState = Bytes(5);
    EXPECT_THROW(Write(saved), DataFormatException);
    // Cuts off the four-byte length and the single state byte. The replacement holds all five
    // bytes it announces, so only the length of the state can be the reason for the refusal.
    const Bytes withoutState(PlainBytes.begin(), PlainBytes.end() - 5);
    EXPECT_THROW(Read(withoutState + BytesOf("\x05\0\0\0state"), 3), DataFormatException);
}

TEST_F(WallBackgroundSnapshotTest, UnknownBackgroundsAndCoatingsAreSkippedAndReported) {
    auto coated = Make(rock)->ToSnapshot(), unknown = Make(reef)->ToSnapshot(), disguised = Make(photo)->ToSnapshot();
    // Only the coating is unknown, so the wall itself is kept without one.
    coated.coating->source = {IdentityKind::WallCoatingTexture, "gold"};
    unknown.source = {IdentityKind::WallImage, "moon"};
    // As a plain background it would keep its identity in AdoptOwner, and could claim one of the player's pictures.
    disguised.look = PlainWall{};

    walls.LoadSnapshots(game, {Read({1}, 16), unknown, disguised, coated});
    ASSERT_EQ(walls.Items().Count(), 1);
    EXPECT_EQ(walls.Items()[0]->GetIdentity(), coated.identity);
    EXPECT_FALSE(walls.Items()[0]->CoatingSlot().HasCurrent());
    // The moon image, the disguised photo and the gold coating are reported; the null snapshot is
    // skipped silently.
    EXPECT_EQ(reporter->reports, 3);
}

}
