#include "ui/switches/UiModes.h"
#include <gtest/gtest.h>

namespace game {
namespace {

using enum UiMode;

/// Returns the codes of the modes of which the test is true.
std::vector<int> CodesOf(bool (*test)(UiMode)) {
    std::vector<int> codes;
    for (int code = 0; code <= int(FirstDiveActivityStep) + 1; ++code)
        if (test(UiMode(code))) codes.push_back(code);
    return codes;
}

TEST(UiModesTest, EachGroupHasItsModes) {
    struct Case {
        const char* name;
        bool (*test)(UiMode);
        std::vector<int> codes;
    };
    const Case cases[] = {
        {"home", UiModes::IsHome, {0, 13, 28, 33, 39, 44}},
        {"main group", UiModes::IsMainGroup, {1, 2, 3, 4, 5, 6, 7, 8, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 34, 35}},
        {"sub group", UiModes::IsSubGroup, {2, 3, 4, 5, 6, 7, 8, 15, 16, 17, 18, 19, 20, 21, 22, 23, 34, 35}},
        {"dive mains", UiModes::IsAnyDiveMain, {29, 40, 45}},
        {"stage tank", UiModes::IsStageTank, {33, 34, 35, 36, 37, 38}},
        {"stage tank core", UiModes::IsStageTankCore, {33, 34, 37}},
        {"primary", UiModes::IsPrimary, {13, 14, 25, 28, 29, 31, 39, 40, 42, 44, 45, 47}},
        {"plain core", UiModes::IsPlainCore, {0, 1, 10, 12}},
        {"transient", UiModes::IsTransient, {9, 11, 24, 26, 30, 32, 36, 38, 41, 43, 46, 48}},
        {"settled", UiModes::IsSettled, {0,  1,  2,  3,  4,  5,  6,  7,  8,  10, 13, 14, 15, 16, 17, 18, 19, 20,
                                         21, 22, 23, 25, 28, 29, 31, 33, 34, 35, 37, 39, 40, 42, 44, 45, 47}},
        {"any decorations", UiModes::IsAnyDecorations, {3, 16, 18, 35}},
        {"a stage's decorations", UiModes::IsOtherDecorations, {16, 35}},
        {"any fish", UiModes::IsAnyFish, {5, 15, 20}},
        {"fish", UiModes::IsFish, {5, 20}},
    };
    for (auto& group : cases) EXPECT_EQ(CodesOf(group.test), group.codes) << group.name;
}

TEST(UiModesTest, StepsLeadBackHome) {
    struct Case {
        UiMode from, back, next, awake;
    };
    const Case cases[] = {
        {Home, Home, Idle, Home},
        {Fish, Main, Idle, Fish},
        {StageTankFish, StageMain, Idle, StageTankFish},
        {StageTankDecorations, StageTankMain, Idle, StageTankDecorations},
        {Idle, Home, Idle, Home},
        {StageIdle, Home, Idle, StageHome},
        {Activity, Home, ActivityStep, Activity},
        {FirstDiveActivityStep, FirstDiveActivity, Idle, FirstDiveActivity},
        {StageHome, StageHome, Idle, StageHome},
        {UiMode(27), UiMode(27), Idle, UiMode(27)},
        {UiMode(49), UiMode(49), Idle, UiMode(49)},
    };
    for (auto& step : cases) {
        SCOPED_TRACE(int(step.from));
        EXPECT_EQ(UiModes::Back(step.from, nullptr), step.back);
        EXPECT_EQ(UiModes::NextStep(step.from, nullptr), step.next);
        EXPECT_EQ(UiModes::LeaveTransient(step.from), step.awake);
    }
    EXPECT_TRUE(UiModes::CanMoveWithinMain(Main, Room));
    EXPECT_FALSE(UiModes::CanMoveWithinMain(DiveMain, DiveMain));
    EXPECT_TRUE(UiModes::StaysWithinMain(DiveMain, DiveMain));
}

}
}
