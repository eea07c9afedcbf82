/*
 * Pins down the bytes in which a tank's lighting is stored, and what is refused on reading and
 * writing. The fixture holds the same lighting twice, as a snapshot and as a block of 46 bytes
 * written out by hand. Tests compare the two in both directions, or overwrite bytes at known
 * offsets and parse the result. A change to the layout means changing the block and the offsets
 * used throughout.
 */
#include "support/StoredBytes.h"
#include "tank/lighting/TankLightingSnapshot.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct TankLightingSnapshotTest : testing::Test {
    TankLightingSnapshot Parse(const Bytes& bytes) { return TankLightingSnapshot::FromBytes(services, bytes); }
    /// Returns the block with some of its bytes overwritten.
    Bytes Patched(int offset, const Bytes& patch) const {
        // Works on a copy, so the block stays intact. The patch must fit between the offset and
        // the end, as nothing checks that here.
        auto bytes = block;
        std::copy(patch.begin(), patch.end(), bytes.begin() + offset);
        return bytes;
    }

    ServiceContainer services;
    const LampSnapshot lamp{
        .radius = 3, .coneAngle = 20, .colour = {1, 2, 3, 4}, .intensity = 0.5f, .position = {10, -1}, .state = ItemState::Locked};
    // The mode is a bare number, which has to survive storing and loading unchanged.
    TankLightingSnapshot lighting{
        .mode = LightingMode(7), .lamps = {.level = 0.25f, .lamps = {lamp}}, .bar = {.level = 1, .colour = {5, 6, 7, 8}}};
    // clang-format off
    const Bytes block = BytesOf(
        "\0" "\x07"                                       //  0: version, mode
        "\0" "\0\0\x80\x3E" "\x01\0\0\0"                  //  2: version, level, number of lamps
        "\0" "\0\0\x40\x40" "\0\0\xA0\x41" "\0\0\0\x3F"   // 11: version, radius, cone angle, intensity
        "\x01\x02\x03\x04" "\x01"                         // 24: colour, state
        "\0\0\x20\x41" "\0\0\x80\xBF"                     // 29: position
        "\0" "\0\0\x80\x3F" "\x05\x06\x07\x08");          // 37: version, level and colour of the bar light
    // clang-format on
};

TEST_F(TankLightingSnapshotTest, HasItsStoredLayout) {
    EXPECT_EQ(lighting.ToBytes(services), block);
    EXPECT_EQ(Parse(block), lighting);
    // These are the offsets of the four version bytes. Another version there doesn't change how
    // the rest is read.
    for (int version : {0, 2, 11, 37}) EXPECT_EQ(Parse(Patched(version, {9})), lighting) << version;
    // An empty snapshot is all zeros: 2 bytes for version and mode, 9 for the lamps without any
    // lamp, and 9 for the bar light.
    EXPECT_EQ(TankLightingSnapshot().ToBytes(services), Bytes(20));
}

TEST_F(TankLightingSnapshotTest, IsACountedBlockOfLimitedLengthInATank) {
    // Pads the block with zeros to the given length and writes it as counted bytes, the way a tank
    // holds it.
    auto counted = [&](std::size_t length) {
        auto padded = block;
        padded.resize(length);
        DataWriter writer(services);
        writer.WriteBytes(padded);
        return writer.Finish();
    };
    EXPECT_EQ(WriteToBytes(services, lighting), counted(46));
    // The padding after the 46 bytes is ignored. 1024 is the greatest length accepted, and one
    // byte more is refused.
    EXPECT_EQ(ReadFromBytes<TankLightingSnapshot>(services, counted(1024), 16), lighting);
    EXPECT_THROW(ReadFromBytes<TankLightingSnapshot>(services, counted(1025), 16), DataFormatException);
}

// After version and kind comes either the lamps or the bar light, never both. The unknown kind 9
// is stored like a bar light.
TEST_F(TankLightingSnapshotTest, APartStoresOnlyTheValuesOfItsKind) {
    // clang-format off
    const std::pair<LightingPartValues, Bytes> cases[] = {
        {{.kind = LightingKind::Lamps, .lamps = {.level = 1}}, BytesOf("\0" "\x02" "\0" "\0\0\x80\x3F" "\0\0\0\0")},
        {{.kind = LightingKind::Bar, .bar = lighting.bar},     BytesOf("\0" "\x01" "\0" "\0\0\x80\x3F" "\x05\x06\x07\x08")},
        {{.kind = LightingKind(9), .bar = lighting.bar},       BytesOf("\0" "\x09" "\0" "\0\0\x80\x3F" "\x05\x06\x07\x08")}};
    // clang-format on
    for (auto& [part, bytes] : cases) {
        EXPECT_EQ(WriteToBytes(services, part), bytes);
        EXPECT_EQ(ReadFromBytes<LightingPartValues>(services, bytes, 0), part);
    }
}

TEST_F(TankLightingSnapshotTest, RefusesACutBlock) {
    // Tries each shorter length, from 0 to 45 bytes, so a cut inside any value is noticed.
    for (auto end = block.begin(); end != block.end(); ++end) EXPECT_THROW(Parse({block.begin(), end}), EndOfDataError);
}

TEST_F(TankLightingSnapshotTest, RefusesTooManyLamps) {
    // Four lamps are the most that can be stored, and they must still pass.
    lighting.lamps.lamps.resize(4);
    auto bytes = lighting.ToBytes(services);
    EXPECT_EQ(Parse(bytes), lighting);
    // Offset 7 is the lowest byte of the number of lamps, so this claims a fifth one.
    bytes[7] = 5;
    // Five lamps of 26 bytes need 150 bytes in all. With 200 there is enough data, so the refusal
    // is due to the number and not to a cut block.
    bytes.resize(200);
    EXPECT_THROW(Parse(bytes), DataFormatException);
    // A huge or negative number has to be refused as such, before running out of data.
    EXPECT_THROW(Parse(Patched(7, {0xFF, 0xFF, 0xFF, 0xFF})), DataFormatException);
    // Writing keeps the same limit, so no block is made that couldn't be read again.
    lighting.lamps.lamps.resize(5);
    EXPECT_THROW(lighting.ToBytes(services), DataFormatException);
}

TEST_F(TankLightingSnapshotTest, RefusesNumbersThatAreNotFinite) {
    // The lowest byte comes first, so these are the floats 0x7FC00000 and 0x7F800000.
    const Bytes notANumber{0, 0, 0xC0, 0x7F}, infinity{0, 0, 0x80, 0x7F};
    // The offsets of all seven floats in the block: level, radius, cone angle, intensity, both
    // parts of the position, and the level of the bar light.
    for (int number : {3, 12, 16, 20, 29, 33, 38}) {
        EXPECT_THROW(Parse(Patched(number, notANumber)), DataFormatException) << number;
        EXPECT_THROW(Parse(Patched(number, infinity)), DataFormatException) << number;
    }
    lighting.bar.level = std::numeric_limits<float>::infinity();
    EXPECT_THROW(lighting.ToBytes(services), DataFormatException);
}

}
