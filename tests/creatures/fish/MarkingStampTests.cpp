/*
 * Turns stamps into text and back, to pin down the digit order, the rounding and what becomes of
 * unusable texts.
 */
#include "base/Errors.h"
#include "creatures/fish/look/MarkingStamp.h"
#include <gtest/gtest.h>

namespace game {
namespace {

TEST(MarkingStamp, IsStoredAsFourteenDigits) {
    // Half of 255 is cut to 7F, 7 is clamped to FF, and -90 degrees wraps to 270, which is 191 or
    // BF.
    EXPECT_EQ((MarkingStamp{.spriteId = 0xA12, .position = {0.5f, 7}, .size = -1, .angle = -90, .mirrorX = true}.ToString()),
              "0A127FFF00BF01");
    EXPECT_EQ(MarkingStamp::Parse("fe0133ff005502"),
              (MarkingStamp{.spriteId = 0xFE01, .position = {0.2f, 1}, .size = 0, .angle = 120, .mirrorY = true}));
}

TEST(MarkingStamp, ATextOfAnotherLengthIsEmptyAndOneWithOtherCharactersIsRefused) {
    EXPECT_EQ(MarkingStamp::Parse("0A127FFF00BF0"), MarkingStamp{.size = 0});
    for (auto* text : {"0A127FFF00BF0G", "-A127FFF00BF01", "0A12 FFF00BF01"}) EXPECT_THROW(MarkingStamp::Parse(text), DataFormatException);
}

}
}
