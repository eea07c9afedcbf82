#include "ui/fields/NewTankValues.h"
#include <gtest/gtest.h>

namespace game {
namespace {

TEST(NewTankTest, ABoxKeepsItsLimitsAndItsProportions) {
    using Box = BoxDimensions;
    constexpr BoxLimits Limits{.length = {20, 200}, .width = {20, 80}, .height = {20, 80}};
    constexpr Box Start{.length = 100, .width = 40, .height = 50};
    struct Case {
        const char* name;
        float Box::*side;
        float value;
        std::optional<float> proportion;
        std::optional<Box> expected;
    };
    const Case cases[] = {
        {"free", &Box::length, 150, {}, Box{150, 40, 50}},
        {"limited", &Box::height, 500, {}, Box{100, 40, 80}},
        {"the depth is free", &Box::width, 30, 0.5f, Box{100, 30, 50}},
        {"the height follows", &Box::length, 120, 0.5f, Box{120, 40, 60}},
        {"the length follows", &Box::height, 60, 0.5f, Box{120, 40, 60}},
        {"the height stops the length", &Box::length, 200, 0.5f, Box{160, 40, 80}},
        {"the length stops the height", &Box::height, 80, 0.25f, Box{200, 40, 50}},
        {"nothing fits", &Box::length, 200, 20.0f, {}},
        {"no number", &Box::length, NAN, {}, {}},
    };
    for (auto& [name, side, value, proportion, expected] : cases)
        EXPECT_EQ(ResizeBox(Start, Limits, side, value, proportion), expected) << name;
}

}
}
