/*
 * Checks the bytes that objects are stored as and what the reader makes of them. One Fields
 * function per type serves the writer and the reader alike, so the order of its arguments is the
 * order of the bytes. The small types here combine the wrappers for versions, counts and finite
 * numbers, and the tests compare their output with literal bytes.
 */
#include "persistence/streams/StoredObject.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Flame : StoredObject<Flame> {
    std::uint8_t heat = 0;
    bool operator==(const Flame&) const = default;
    static void Fields(auto& stream, auto& flame) { stream.Fields(flame.heat); }
};
/// Versions 2 and 3 stored a count of drops instead of the flames.
struct Candle : StoredObject<Candle> {
    TypedValue maker;
    float height = 1;
    std::vector<Flame> flames;
    bool operator==(const Candle&) const = default;
    static void Fields(auto& stream, auto& candle) {
        stream.Fields(candle.maker, Finite(candle.height), OnlyIn<std::uint8_t>{{2, 3}}, MissingIn{{2, 3}, ByteCounted(candle.flames)});
    }
};
struct Wax : StoredObject<Wax> {
    std::vector<float> drops;
    static void Fields(auto& stream, auto& wax) { stream.Fields(FiniteArray(wax.drops, 2)); }
};

struct StoredObjectTest : testing::Test {
    ServiceContainer services;
    // A braced argument gives no type to deduce, so Candle is taken by default and a test can
    // write Written({.height = NAN}).
    template <class T = Candle> Bytes Written(const T& object) {
        DataWriter writer(services);
        writer.WriteObject(object);
        return writer.Finish();
    }
};

TEST_F(StoredObjectTest, ReadsTheFieldsOfEachVersion) {
    Candle candle{.maker = {IdentityKind::Tank, "T"}, .height = 2, .flames = {{.heat = 7}, {.heat = 8}}};
    Bytes bytes{6, 'T', 'a', 'n', 'k', ':', 'T', 0, 0, 0, 0x40, 2, 7, 8};
    EXPECT_EQ(Written(candle), bytes);
    for (std::uint16_t version : {1, 2, 3, 4}) {
        DataReader reader(services, bytes);
        auto read = reader.ReadObject<Candle>(version);
        auto isOld = version == 2 || version == 3;
        EXPECT_EQ(read.flames, isOld ? std::vector<Flame>() : candle.flames);
        // Versions 2 and 3 take the count byte 2 for the number of drops, so the flame bytes 7 and
        // 8 are left over.
        EXPECT_EQ(reader.Remaining(), isOld ? 2u : 0u);
    }
}

TEST_F(StoredObjectTest, RejectsOverlongArraysAndNonFiniteNumbers) {
    // The default maker takes 6 bytes, the height 4 and the count 1. One count byte holds 255 at
    // most, so one flame more must throw.
    EXPECT_EQ(Written({.flames = std::vector<Flame>(255)}).size(), 6 + 4 + 1 + 255u);
    EXPECT_THROW(Written({.flames = std::vector<Flame>(256)}), DataFormatException);
    EXPECT_THROW(Written({.height = NAN}), DataFormatException);
    Bytes infiniteHeight{0, 0, 0, 0x80, 0x7F, 0};
    EXPECT_THROW(DataReader(services, infiniteHeight).ReadObject<Candle>(), DataFormatException);

    for (auto& drops : {std::vector{1.0f, INFINITY}, {1, 2, 3}}) EXPECT_THROW(Written(Wax{.drops = drops}), DataFormatException);
    // The count takes four bytes, lowest first, and 1.0f is 0x3F800000. With 0x7F as the last byte
    // it becomes infinity.
    Bytes drop{1, 0, 0, 0, 0, 0, 0x80, 0x3F};
    EXPECT_EQ(Written(Wax{.drops = {1}}), drop);
    EXPECT_EQ(DataReader(services, drop).ReadObject<Wax>().drops, std::vector{1.0f});
    drop.back() = 0x7F;
    EXPECT_THROW(DataReader(services, drop).ReadObject<Wax>(), DataFormatException);
}

}
