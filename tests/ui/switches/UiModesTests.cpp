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
        {"home", UiModes::Is<ModeRole::Home>, {0, 13, 28, 33, 39, 44}},
        {"main group", UiModes::IsMainGroup, {1, 2, 3, 4, 5, 6, 7, 8, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 34, 35}},
        {"sub group", UiModes::IsSubGroup, {2, 3, 4, 5, 6, 7, 8, 15, 16, 17, 18, 19, 20, 21, 22, 23, 34, 35}},
        {"dive mains", UiModes::IsDiveMain, {29, 40, 45}},
        {"stage tank", [](UiMode mode) { return UiModes::TargetOf(mode) == ModeTarget::StoredTank; }, {33, 34, 35, 36, 37, 38}},
        {"dive sites with fish", UiModes::FindsFish, {29, 45}},
        {"activity", UiModes::IsWatching, {10, 11, 25, 26, 31, 32, 37, 38, 42, 43, 47, 48}},
        {"transient", UiModes::IsTransient, {9, 11, 24, 26, 30, 32, 36, 38, 41, 43, 46, 48}},
        {"any decorations", UiModes::Is<ModeRole::Decorations>, {3, 16, 18, 35}},
        {"any fish", UiModes::Is<ModeRole::Fish>, {5, 15, 20}},
        {"a stage's store", UiModes::HasStore, {15, 16, 35}},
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
        {UiMode(200), UiMode(200), Idle, UiMode(200)},
    };
    for (auto& step : cases) {
        SCOPED_TRACE(int(step.from));
        EXPECT_EQ(UiModes::Back(step.from, nullptr), step.back);
        EXPECT_EQ(UiModes::NextStep(step.from, nullptr), step.next);
        EXPECT_EQ(UiModes::LeaveTransient(step.from), step.awake);
    }
    EXPECT_TRUE(UiModes::CanMoveWithinMain(Main, Room));
    EXPECT_FALSE(UiModes::CanMoveWithinMain(DiveMain, DiveMain));
}

}
}
