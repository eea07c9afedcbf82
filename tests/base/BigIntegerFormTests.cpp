/*
 * Pins down how a big integer looks from outside: its byte form, its accepted text, its
 * conversions from and to built-in numbers, and its rounded division. The byte cases run text to
 * value to bytes and back, so one row checks parsing, both byte conversions and printing together.
 */
#include "base/BigInteger.h"
#include "base/Errors.h"
#include <gtest/gtest.h>

using namespace game;

// A rejected text is reported as a test failure but doesn't stop the test; the caller then goes on
// with whatever value was left.
static BigInteger Parse(const char* text) {
    BigInteger value;
    EXPECT_TRUE(BigInteger::TryParse(text, value)) << text;
    return value;
}

TEST(BigInteger, UsesTheShortestByteForm) {
    using Stored = std::vector<std::uint8_t>;
    // Bytes are little-endian two's complement, and the top bit of the last byte is the sign. So
    // 127 fits in 7F, but 128 needs an extra 0 byte, since 80 alone means -128. Likewise -129 is
    // FF7F in hexadecimal, stored as 7F, FF.
    for (auto& [text, bytes] : std::initializer_list<std::pair<const char*, Stored>>{
             {"0", {0}},
             {"127", {0x7F}},
             {"128", {0x80, 0}},
             {"-1", {0xFF}},
             {"-128", {0x80}},
             {"-129", {0x7F, 0xFF}},
             {"9223372036854775807", {0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x7F}},
             {"-9223372036854775808", {0, 0, 0, 0, 0, 0, 0, 0x80}},
             {"18446744073709551616", {0, 0, 0, 0, 0, 0, 0, 0, 1}},
             {"-18446744073709551617", {0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFE}},
         }) {
        auto value = Parse(text);
        EXPECT_EQ(value.ToBytes(), bytes) << text;
        EXPECT_EQ(BigInteger::FromBytes(bytes.data(), bytes.size()), value) << text;
        EXPECT_EQ(value.ToString(), text);
    }
    // Redundant sign bytes are accepted on input though ToBytes doesn't produce them, and no bytes
    // at all mean zero.
    const std::uint8_t padded[] = {0xFF, 0xFF, 0xFF};
    EXPECT_EQ(BigInteger::FromBytes(padded, 3), -1);
    EXPECT_EQ(BigInteger::FromBytes(padded, 0), 0);
}

TEST(BigInteger, RejectsMalformedNumbers) {
    for (auto text : {"", "-", "1.5", "0x1", " 1", "1 ", "--1"}) {
        // Starting from 5 shows that a failed parse resets the result to zero instead of leaving
        // it alone.
        BigInteger value = 5;
        EXPECT_FALSE(BigInteger::TryParse(text, value)) << text;
        EXPECT_EQ(value, 0);
    }
    EXPECT_EQ(Parse("+007"), 7);
    // The product overflows to negative infinity, which converts to zero.
    EXPECT_EQ(BigInteger::FromDouble(-1e300 * 1e300), 0);
    EXPECT_EQ(BigInteger::FromDouble(-2.9), -2);
    EXPECT_EQ(BigInteger::FromDouble(1e20), Parse("100000000000000000000"));
    // A value below the 64-bit range saturates at the lowest one instead of wrapping.
    EXPECT_EQ(Parse("-100000000000000000000").ToInt64(), std::numeric_limits<std::int64_t>::min());
}

// Down drops the fraction, so -9 by 4 gives -2 and not -3, and Up goes toward positive infinity,
// giving -2 as well. Nearest takes the half in 10 by 4, which is 2.5, up to 3.
TEST(BigInteger, DividesAndRounds) {
    struct Case {
        int dividend, divisor, down, nearest, up;
    };
    // clang-format off
    const Case cases[] = {
        {.dividend =  8, .divisor = 4, .down =  2, .nearest =  2, .up =  2},
        {.dividend =  9, .divisor = 4, .down =  2, .nearest =  2, .up =  3},
        {.dividend = 10, .divisor = 4, .down =  2, .nearest =  3, .up =  3},
        {.dividend =  4, .divisor = 3, .down =  1, .nearest =  1, .up =  2},
        {.dividend =  5, .divisor = 3, .down =  1, .nearest =  2, .up =  2},
        {.dividend = -9, .divisor = 4, .down = -2, .nearest = -2, .up = -2},
        {.dividend =  0, .divisor = 1, .down =  0, .nearest =  0, .up =  0},
    };
    // clang-format on
    for (auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.dividend) + " by " + std::to_string(c.divisor));
        BigInteger rest;
        EXPECT_EQ(DivideRounded(c.dividend, c.divisor, RoundingMode::Down, &rest), c.down);
        // The remainder takes the sign of the dividend, as the built-in operator does: -9 by 4
        // leaves -1.
        EXPECT_EQ(rest, c.dividend % c.divisor);
        EXPECT_EQ(DivideRounded(c.dividend, c.divisor, RoundingMode::Nearest), c.nearest);
        EXPECT_EQ(DivideRounded(c.dividend, c.divisor, RoundingMode::Up), c.up);
    }
    EXPECT_THROW(DivideRounded(1, 0, RoundingMode::Down), DivisionError);
}
