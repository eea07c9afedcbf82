/*
 * Follows an animator through its states by the calls its behaviour receives. One recorder is
 * shared by the three states and writes entries, updates and exits into a single string, so the
 * expected text also fixes their order. Updates appear as a percentage of the state's length.
 */
#include "engine/effects/Animator.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

struct StateRecorder : AnimatorStateBehaviour {
    std::string calls;
    std::string playsOnExit;

    void OnStateEnter(Animator& /*animator*/, const AnimatorStateInfo& state) override { calls += '+' + std::string(state.name); }
    void OnStateUpdate(Animator& /*animator*/, const AnimatorStateInfo& state) override {
        calls += ' ' + std::to_string(int(state.normalizedTime * 100));
    }
    void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override {
        calls += " -" + std::string(state.name) + ' ';
        // Emptied before the call, because Play may cause another exit, which must not play it
        // again.
        if (!playsOnExit.empty()) animator.Play(std::exchange(playsOnExit, {}));
    }
};

using AnimatorTest = game::SceneTest;

TEST_F(AnimatorTest, AnAnimatorReportsItsStates) {
    auto object = New<GameObject>();
    // Inactive until the states are filled in, so the animator starts with its list complete.
    object->SetActive(false);
    auto animator = object->AddComponent<Animator>();
    auto recorder = New<StateRecorder>();
    for (auto [name, next] : {std::pair("Turn", "Swim"), std::pair("Swim", ""), std::pair("Bite", "Swim")})
        animator->states.push_back({.name = name, .length = 0.5f, .next = next, .behaviours = {recorder}});
    auto callsOf = [&](int frames) {
        world.RunFrames(frames, 0.25f);
        return std::exchange(recorder->calls, {});
    };

    object->SetActive(true);
    // The second frame brings Turn to its end and just switches to Swim. Swim has no next state
    // and runs on past 100.
    EXPECT_EQ(callsOf(5), "+Turn 50 -Turn +Swim 50 100 150");
    animator->Play("Bite");
    EXPECT_TRUE(animator->GetCurrentState().IsName("Bite"));
    recorder->playsOnExit = "Turn";
    // Leaving Bite makes the recorder play Turn while this call is still under way; Turn stays and
    // Swim is not entered.
    animator->Play("Swim");
    EXPECT_EQ(callsOf(1), " -Swim +Bite -Bite +Turn 50") << "the later choice counts";
    object->SetActive(false);
    EXPECT_EQ(callsOf(1), " -Turn ");
    EXPECT_TRUE(animator->GetCurrentState().IsName(""));
    EXPECT_EQ(world.log.Count(LogKind::Error), 0);
    object->SetActive(true);
    animator->Play("Sleep");
    // An unknown name leaves the animator in the first state of its list.
    EXPECT_EQ(callsOf(1), "+Turn 50");
    EXPECT_EQ(world.log.Count(LogKind::Error, "\"Sleep\""), 1);
}

}
