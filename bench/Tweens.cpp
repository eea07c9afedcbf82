/*
 * Times a world frame that moves objects by looping tweens against a loop that evaluates the same
 * easings and sets the positions itself. Both sides get an object of their own for each index, and
 * allocations are counted over separate frames before the timing.
 */
#include "motion/Tweens.h"
#include "Allocations.h"
#include "Ratio.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"

using namespace game;
using namespace engine;

namespace {

/// A whole frame of the world, beside the same easings and writes in one loop. The counter sums 1,000 frames, a repeat among them.
void FrameOfTweens(benchmark::State& state) {
    constexpr float Frame = 1 / 60.0f, Seconds = 10;
    const Vector3 end{1, 2, 3};
    struct Plain {
        Transform* transform;
        EaseCurve ease;
        float elapsed = 0;
    };

    TempFolder folder;
    World world{Application::Below(folder.path)};
    std::vector<Plain> plains;
    for (int i = 0; i < state.range(0); ++i) {
        // The remainder stays below Punch, so the easings before it are used in turn and Punch
        // itself isn't.
        auto easing = TweenEaseType(i % int(TweenEaseType::Punch));
        Tweens::MoveTo(*New<GameObject>(), MakeArgs({TweenText::Position, end, TweenText::Time, Seconds, TweenText::EaseType, easing,
                                                     TweenText::LoopType, TweenLoopType::Loop}));
        plains.push_back({&New<GameObject>()->GetTransform(), ChooseEase(easing)});
    }
    // Keeps what the tweens allocate in their first two frames out of the count.
    world.RunFrames(2, Frame);

    auto before = allocations;
    world.RunFrames(1000, Frame);
    state.counters["allocations"] = double(allocations - before);
    MeasureBeside(
        state, "a plain loop", [&] { world.RunFrame(Frame); },
        [&] {
            for (auto& plain : plains) {
                plain.transform->SetPosition(end * plain.ease(plain.elapsed / Seconds));
                // Starts again at 0 once the next step would reach 10 seconds, so the fraction
                // given to the easing stays below 1.
                plain.elapsed = plain.elapsed + Frame < Seconds ? plain.elapsed + Frame : 0;
            }
        });
}
BENCHMARK(FrameOfTweens)->Arg(1000);

}
