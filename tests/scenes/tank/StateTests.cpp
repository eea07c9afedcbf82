/*
 * Pins the exact stored bytes of the fish, decoration, ground and wall states, and checks what a
 * slot does with bytes it cannot read. The expected bytes are joined from string macros, so a
 * change of layout shows up here as a mismatch. ExpectStored takes a state through export and
 * restore, then hands spoilt forms of the same bytes to ExpectRefused.
 */
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "support/SceneTest.h"
#include "support/StoredBytes.h"

namespace game {
namespace {

// clang-format off
// Floats as they are stored.
#define ZERO "\0\0\0\0"
#define HALF "\0\0\0\x3F"
#define ONE "\0\0\x80\x3F"
#define TWO "\0\0\0\x40"
// Finite, unlike NOT_A_NUMBER, so a check for finite numbers alone would let it through.
#define HUGE_FLOAT "\0\0\0\x7F"
#define NOT_A_NUMBER "\0\0\xC0\x7F"

#define VERSION "\1\0"
#define ONE_MOSS_LIST "\1\0\0\0" "\4Moss"
#define ANCHOR ONE TWO ZERO /*radius*/ TWO /*cap*/ HALF /*seed*/ "\7\0\0\0" /*scale*/ ONE /*normal*/ ZERO ONE ZERO
#define ANCHORS ONE_MOSS_LIST "\1\0\0\0" ANCHOR
#define NO_ANCHORS "\0\0\0\0"
// clang-format on

DressingSource OneAnchor() {
    DressingSource anchors;
    anchors.Add("Moss", {{.position = {1, 2, 0}, .radius = 2, .densityCap = 0.5f, .seed = 7, .pieceScale = 1, .normal = {0, 1, 0}}});
    return anchors;
}

struct RecordStates : SceneTest {
    /// Also expects every cut of the bytes, a longer form and a newer version to be refused.
    template <class State> void ExpectStored(const State& state, const Bytes& bytes) {
        StateSlot<State> slot;
        slot.value = state;
        EXPECT_EQ(slot.Export(services), bytes);
        slot = {};
        slot.Restore(services, bytes, owner);
        EXPECT_TRUE(slot.value == state);

        // Starts at one byte, so empty input is not among the cuts that must be refused.
        for (auto end = bytes.begin() + 1; end != bytes.end(); ++end) ExpectRefused<State>({bytes.begin(), end});
        auto other = bytes;
        other.push_back(0);
        ExpectRefused<State>(other);
        other = bytes;
        // The low byte of the version comes first, so this turns version 1 into version 2.
        other[0] = 2;
        ExpectRefused<State>(other);
    }

    template <class State> void ExpectRefused(const Bytes& bytes) {
        // One test refuses many inputs under the same owner, so the warnings are compared with the
        // count before.
        const int before = world.log.Count(engine::LogKind::Warning, owner.GetText());
        StateSlot<State> slot;
        slot.Restore(services, bytes, owner);
        EXPECT_TRUE(slot.value == State());
        // A refused slot hands back the bytes it was given, so exporting it again does not lose
        // them.
        EXPECT_EQ(slot.Export(services), bytes);
        EXPECT_EQ(world.log.Count(engine::LogKind::Warning, owner.GetText()), before + 1);
    }

    const TypedValue owner{IdentityKind::Fish, "12"};
};

// clang-format off
TEST_F(RecordStates, HaveFixedBytes) {
    ExpectStored(FishState{.variant = 3}, BytesOf(VERSION "\3\0\0\0" "\0"));
    // The variant -1 is stored as four FF bytes, and the flag 1 announces a palette. Its four red
    // numbers come first; the other twenty are defaults.
    ExpectStored(FishState{.variant = -1, .palette = ColorRemapPalette{.red = {0, 0.5f, 1, 1}}},
                 BytesOf(VERSION "\xFF\xFF\xFF\xFF" "\1" ZERO HALF ONE ONE ZERO ONE ZERO ZERO ZERO ZERO ONE ZERO
                         ONE ONE ZERO ZERO ONE ZERO ONE ZERO ZERO ONE ONE ZERO));

    ExpectStored(DecorationState{.variant = 5}, BytesOf(VERSION "\5\0\0\0" "\0" NO_ANCHORS));
    ExpectStored(DecorationState{.variant = 5, .pose = ItemPose{{1, 2, 0.5f}, {0, 2, 0}}, .anchors = OneAnchor()},
                 BytesOf(VERSION "\5\0\0\0" "\1" ONE TWO HALF ZERO TWO ZERO ANCHORS));

    GroundState ground{.cells = GroundGrid(2, 1), .textureOffset = {1, 0, 0, 2}, .anchors = OneAnchor()};
    ground.cells.At(1, 0) = {.height = 2, .blend = 1, .firstCoating = 0.5f};
    // After the sizes 2 and 1 come four numbers per cell: zeros for (0, 0), then 2, 1, 0.5, 0 for
    // (1, 0). The texture offset 1, 0, 0, 2 follows.
    ExpectStored(ground, BytesOf(VERSION "\2\0\0\0" "\1\0\0\0" ZERO ZERO ZERO ZERO TWO ONE HALF ZERO ONE ZERO ZERO TWO ANCHORS));

    ExpectStored(WallState{.seed = 9, .anchors = OneAnchor()}, BytesOf(VERSION "\x09\0\0\0" ANCHORS));
}

TEST_F(RecordStates, RefuseImpossibleCountsAndNumbers) {
    ExpectRefused<FishState>(BytesOf("\0\0" ZERO "\0"));
    ExpectRefused<DecorationState>(BytesOf(VERSION ZERO "\1" ONE NOT_A_NUMBER ONE ZERO ZERO ZERO NO_ANCHORS));
    ExpectRefused<DecorationState>(BytesOf(VERSION ZERO "\1" ONE ONE ONE ZERO NOT_A_NUMBER ZERO NO_ANCHORS));

    ExpectRefused<GroundState>(BytesOf(VERSION "\xFF\xFF\xFF\xFF" "\1\0\0\0" ZERO ZERO ZERO ZERO NO_ANCHORS));
    // 65536 times 65536 is 2^32, which wraps to 0 in 32 bits. The sixteen bytes after the sizes
    // fit a texture offset, so a wrapped cell count would make this pass as a complete, empty
    // grid.
    ExpectRefused<GroundState>(BytesOf(VERSION "\0\0\1\0" "\0\0\1\0" ZERO ZERO ZERO ZERO NO_ANCHORS));
    ExpectRefused<GroundState>(BytesOf(VERSION "\1\0\0\0" "\1\0\0\0" NOT_A_NUMBER ZERO ZERO ZERO ZERO ZERO ZERO ZERO NO_ANCHORS));

    ExpectRefused<WallState>(BytesOf(VERSION ZERO "\xFF\xFF\xFF\xFF"));
    // Claims 2147483647 anchors but holds the bytes of one.
    ExpectRefused<WallState>(BytesOf(VERSION ZERO ONE_MOSS_LIST "\xFF\xFF\xFF\x7F" ANCHOR));
    // Complete and free of NaN; it is the radius, the fourth number, that is too large.
    ExpectRefused<WallState>(BytesOf(VERSION ZERO ONE_MOSS_LIST "\1\0\0\0" ZERO ZERO ZERO HUGE_FLOAT ONE ZERO ONE ZERO ONE ZERO));
}

TEST_F(RecordStates, UnreadBytesGiveWayToAChange) {
    StateSlot<WallState> slot;
    slot.Restore(services, BytesOf("\2\0 of a newer game"), owner);
    slot.value.seed = 4;
    // Once the value differs from the default left by the refusal, the slot writes that value as
    // version 1 in place of the bytes it kept.
    EXPECT_EQ(slot.Export(services), BytesOf(VERSION "\4\0\0\0" NO_ANCHORS));
}
// clang-format on

}
}
