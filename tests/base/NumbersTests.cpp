/*
 * Checks numeric helpers where floating point is awkward: out-of-range conversions, halves,
 * infinities, NaN and angles near a full turn. The range and text helpers follow, with cases at
 * their limits.
 */
#include "base/Numbers.h"
#include "base/Ranges.h"
#include "base/StringUtil.h"
#include <gtest/gtest.h>

using namespace game;

static constexpr double Infinity = std::numeric_limits<double>::infinity();
static constexpr double NotANumber = std::numeric_limits<double>::quiet_NaN();

TEST(Numbers, ToIntegerTruncatesAndSaturates) {
    EXPECT_EQ(ToInteger<int>(-2.9), -2);
    EXPECT_EQ(ToInteger<int>(3e9), std::numeric_limits<int>::max());
    EXPECT_EQ(ToInteger<int>(-Infinity), std::numeric_limits<int>::min());
    // The highest 64-bit value is about 9.22e18, so this input is just too large and saturates.
    EXPECT_EQ(ToInteger<std::int64_t>(9.3e18f), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(ToInteger<std::uint8_t>(-1.0), 0);
    EXPECT_EQ(ToInteger<int>(NotANumber), 0);
}

TEST(Numbers, RoundHalvesToEven) {
    // 0.49999999999999994 is the largest double below one half; adding 0.5 and rounding down would
    // wrongly give 1.
    for (auto [value, rounded] : std::initializer_list<std::pair<double, double>>{
             {0.5, 0}, {1.5, 2}, {2.5, 2}, {-0.5, 0}, {-1.5, -2}, {-2.5, -2}, {0.49999999999999994, 0}, {-2.2, -2}, {1e300, 1e300}})
        EXPECT_EQ(RoundHalfEven(value), rounded) << value;
    // 2.125 is exact in binary, so this is a true half: 212.5 goes to the even 212.
    EXPECT_EQ(RoundDecimals(2.125, 2), 2.12);
    EXPECT_EQ(RoundDecimals(-7.376, 2), -7.38);
    // Scaling by 10^20 would overflow to infinity, so a number this large must come back
    // unchanged.
    EXPECT_EQ(RoundDecimals(1e300, 20), 1e300);
    EXPECT_EQ(RoundDecimals(Infinity, 2), Infinity);
}

TEST(Numbers, ClampIntoZeroToOne) {
    for (auto [value, clamped] : std::initializer_list<std::pair<double, double>>{
             {0.25, 0.25}, {-0.1, 0}, {1.1, 1}, {-Infinity, 0}, {Infinity, 1}, {NotANumber, 0}})
        EXPECT_EQ(Clamp01(value), clamped) << value;
}

TEST(Numbers, WrapAngles) {
    // Adding 360 to -1e-9 gives exactly 360 in float precision, yet the result must stay below
    // 360, hence 0.
    for (auto [degrees, wrapped] : std::initializer_list<std::pair<float, float>>{{-90, 270}, {360, 0}, {725, 5}, {-720, 0}, {-1e-9f, 0}})
        EXPECT_EQ(WrapDegrees(degrees), wrapped) << degrees;
    EXPECT_EQ(WrapAngle(-1), 5.2831855f);
    EXPECT_EQ(WrapAngle180(190), -170);
    EXPECT_EQ(WrapAngle180(-180), -180);
}

TEST(Numbers, DampIsIndependentOfTheStepSize) {
    // The 0.9 is the share of the distance covered in one unit of time. One full step leaves a
    // tenth of 10 and reaches 9; two half steps each leave the square root of a tenth, which
    // multiplies to the same.
    auto once = Damp(0.0, 10.0, 0.9, 1.0), twice = Damp(Damp(0.0, 10.0, 0.9, 0.5), 10.0, 0.9, 0.5);
    EXPECT_NEAR(once, 9, 1e-12);
    EXPECT_NEAR(twice, once, 1e-12);
}

TEST(Ranges, ClampResizeAndConvert) {
    DoubleRange range(2, 6);
    EXPECT_EQ(range.Clamp(7), 6);
    // Half of the width 4 is taken away, one from each end.
    EXPECT_EQ(range.ShrinkBy(0.5), DoubleRange(3, 5));
    // Widen scales the ends instead: 2 times 0.5 is 1, and 6 times 1.5 is 9.
    EXPECT_EQ(range.Widen(0.5), DoubleRange(1, 9));
    // Both ends are clamped, so a range that only touches the limits shrinks to a single point.
    EXPECT_EQ(range.ClampInto({0, 2}), DoubleRange(2, 2));
    EXPECT_EQ(range.Include(8), DoubleRange(2, 8));
    EXPECT_EQ(range.DistanceOutside(1.5), 0.5);
    EXPECT_EQ(DoubleRange::None.DistanceOutside(0), std::numeric_limits<double>::max());
    EXPECT_FALSE(DoubleRange(1, 1).hasSpan);
    EXPECT_TRUE(DoubleRange::None.To<float>().IsNone());
    EXPECT_EQ(FloatRange(0.5f, 1).To<double>(), DoubleRange(0.5, 1));
    const FloatRange limits[] = {{0, 1}, {0, 1}};
    const double values[] = {2, 0.1, 5};
    // Values are paired with limits by position and the third value, which has no limits, is
    // dropped. The 0.1 passes through float, so it comes back slightly changed.
    EXPECT_EQ(ClampEach(limits, values), (std::vector{1.0, double(0.1f)}));
}

TEST(StringUtil, CountsUtf16Units) {
    const std::string fish = "a\u00e9\U0001F41F!";   // 1, 1, 2 and 1 UTF-16 units
    EXPECT_EQ(StringUtil::Length(fish), 5);
    // The index is the allowed length. At 3 only half of the fish's surrogate pair would fit, so
    // the whole character is left out; at 6 the text is shorter than the limit and stays whole.
    const char* truncated[] = {"", "a", "a\u00e9", "a\u00e9", "a\u00e9\U0001F41F", "a\u00e9\U0001F41F!", "a\u00e9\U0001F41F!"};
    for (int length = 0; length < 7; ++length) EXPECT_EQ(StringUtil::Truncate(fish, length), truncated[length]);
}
