/*
 * Runs each pair from a list of 64-bit edge values through the arithmetic and comparison
 * operators, and compares the results with the compiler's 128-bit integers. Sums and products of
 * 64-bit values fit in 128 bits, so the expected results are exact.
 */
#include "base/BigInteger.h"
#include "base/Errors.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// The standard library has no to_string for this type, so the digits are split off recursively:
// 123 becomes the text of 12 followed by 3.
std::string Text(__int128 value) {
    if (value < 0) return "-" + Text(-value);
    return value < 10 ? std::string(1, char('0' + int(value))) : Text(value / 10) + char('0' + int(value % 10));
}

TEST(BigInteger, ArithmeticIsExactAcrossThe64BitBoundary) {
    constexpr auto lowest = std::numeric_limits<std::int64_t>::min(), highest = std::numeric_limits<std::int64_t>::max();
    const std::int64_t numbers[]{lowest, lowest + 1, -3'000'000'000, -10, -1, 0, 1, 7, 3'000'000'000, highest - 1, highest};
    for (auto a : numbers)
        for (auto b : numbers) {
            SCOPED_TRACE(std::to_string(a) + " and " + std::to_string(b));
            BigInteger x = a, y = b;
            EXPECT_EQ((x + y).ToString(), Text(__int128(a) + b));
            EXPECT_EQ((x - y).ToString(), Text(__int128(a) - b));
            EXPECT_EQ((x * y).ToString(), Text(__int128(a) * b));
            EXPECT_EQ(x + y - y, x);
            // A sum may leave the 64-bit range, but coming back must make the value count as
            // 64-bit again.
            EXPECT_TRUE((x + y - y).FitsInt64());
            EXPECT_EQ(x < y, a < b);
            // Adding x to both sides keeps the order, so this compares values that may be beyond
            // 64 bits.
            EXPECT_EQ(x + x > x + y, a > b);
            if (b == 0) {
                EXPECT_THROW(x / y, DivisionError);
                continue;
            }
            // The lowest value divided by -1 is 2^63, one more than a 64-bit integer can hold.
            EXPECT_EQ((x / y).ToString(), Text(__int128(a) / b));
            EXPECT_EQ((x % y).ToString(), Text(__int128(a) % b));
            EXPECT_EQ(x * y / y, x);
        }
    BigInteger aliased = highest;
    // Both operands are the same object here, so an operator that overwrites its left side before
    // it has finished reading the right one would go wrong.
    aliased += aliased;
    aliased *= aliased;
    aliased -= BigInteger(aliased);
    EXPECT_TRUE(aliased.IsZero());
}

}
