/*
 * Runs frames of fixed length and watches how the clocks inside animated filters and the random
 * glitch advance.
 */
#include "rendering/ImageFilterTest.h"
#include "rendering/filters/GlitchFilter.h"

namespace game {
namespace {

using MotionFilterTest = ImageFilterTest;

TEST_F(MotionFilterTest, AnimatedFiltersMoveWithTimeAndWrapAround) {
    const struct {
        FilterSettings settings;
        const char* clock;
        float expected;
    } cases[] = {
        {{"AnalogScreenFilter", {{"phase", 9}}}, "phase", 9.01f},
        {{"AnalogScreenFilter", {{"phase", 10.1f}}}, "phase", 1.01f},
        {{"AnimatedNoiseFilter", {{"phase", 10.1f}}}, "phase", 0.51f},
        {{"AnimatedNoiseFilter", {{"animated", 0}}}, "phase", 0.5f},
        {{"WaveFilter", {{"timer", 100.5f}, {"speed", 2}}}, "timer", 0.58f},
    };
    // In a frame of 0.04 the wave timer grows by speed 2 times 0.04, so 100.5 reaches 100.58 and
    // wraps to 0.58. A screen phase of 10.1 is past its end, starts again at 1 and still takes its
    // step of 0.01.
    for (auto& [settings, clock, expected] : cases) {
        auto filter = ImageFilters::AddTo(camera->GetGameObject(), settings.filter);
        Change(*filter, settings);
        world.RunFrame(0.04f);
        EXPECT_NEAR(filter->Settings().GetFloat(clock), expected, 1e-4f) << settings.filter;
        filter->SetEnabled(false);
        world.RunFrame(0.04f);
        EXPECT_NEAR(filter->Settings().GetFloat(clock), expected, 1e-4f) << "stands still while disabled";
    }
}

TEST_F(MotionFilterTest, ARandomGlitchComesAndGoes) {
    auto glitch = As<GlitchFilter>(ImageFilters::AddTo(camera->GetGameObject(), "GlitchFilter"));
    glitch->Set("isRandom", 1);
    // Equal bounds take the chance out of the durations. Two active frames and one pause repeat as
    // xx-, and the recording begins with the second x.
    glitch->Set("activeDuration", Vector4(0.5f, 0.5f));
    glitch->Set("inactiveDuration", Vector4(0.25f, 0.25f));
    std::string states;
    for (int frame = 0; frame < 6; ++frame) {
        world.RunFrame(0.25f);
        states += glitch->IsActive() ? 'x' : '-';
    }
    EXPECT_EQ(states, "x-xx-x");
}

}
}
