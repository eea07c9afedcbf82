/*
 * Runs tweens in a simulated world, frame by frame, and checks where they arrive, which messages
 * they send and how many are left. A test starts a tween on the shared object, lets time pass with
 * Run and then reads the transform or the Receiver, which records the callbacks. The length and
 * number of frames are part of many expected values, because a tween spends a frame on starting
 * before it moves. Errors and warnings are counted in the world's log.
 */
#include "engine/audio/AudioSource.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/Light.h"
#include "engine/view/MeshRenderer.h"
#include "motion/TweenControl.h"
#include "motion/TweenUpdates.h"
#include "motion/Tweens.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;
namespace Key = TweenText;

struct Receiver : Component {
    // Records the message before it calls react, so a reaction can count the messages including
    // the current one. Nothing may follow react, because it can destroy this component's object.
    void OnMessage(std::string_view name, const std::any& value) override {
        messages.emplace_back(name);
        if (auto number = std::any_cast<float>(&value)) numbers.push_back(*number);
        if (value.has_value()) lastValue = value;
        if (react) react(name);
    }
    std::vector<std::string> messages;
    std::vector<float> numbers;
    std::any lastValue;
    std::function<void(std::string_view)> react;
};

struct TweenTest : SceneTest {
    // Rounds to whole frames. A tween of one second starts in the first frame and moves from the
    // second on, so Run(0.625f) is five frames of 0.125 and ends at half the way, and Run(1.125f)
    // is just enough to arrive.
    void Run(float seconds, float frame = 0.125f) { world.RunFrames(int(std::lround(seconds / frame)), frame); }
    /// Starts a linear value tween from 0 to 1 in a second, with the further entries.
    void StartValue(std::initializer_list<TweenArg> more = {}) {
        // The bounds are deliberately an int and a double: both are taken as numbers, and the
        // receiver gets floats.
        auto args = MakeArgs(more);
        args->Add(Key::From, 0);
        args->Add(Key::To, 1.0);
        args->Add("OnUpdate", "Update");
        Tweens::TweenValue(*object, args);
    }
    Ref<GameObject> AddChild() { return New<GameObject>("Child", &transform); }
    int Errors(std::string_view text = {}) { return world.log.Count(LogKind::Error, text); }

    Ref<GameObject> object = New<GameObject>();
    // Bound once to the first object. A test that assigns another object still reaches the first
    // one through transform and AddChild.
    Transform& transform = object->GetTransform();
    Ref<Receiver> receiver = object->AddComponent<Receiver>();
};

TEST_F(TweenTest, EveryPoseTweenArrivesInLongAndShortFramesAndReportsItsEndOnce) {
    const Vector3 at{1, 2, 3}, size{2, 2, 2}, turned{0, 90, 0};
    // One row gives the tween, its goal and the pose expected at the end. Tweens from a goal,
    // shakes and punches end at the starting pose. MoveBy works in the object's own space: turned
    // by 90 degrees, 10 forward leads from x = 1 to 11. MoveAdd keeps to the world's axes.
    // RotateBy counts whole turns, so 0.5 adds 180 to 90 and gives 270.
    struct Case {
        const Tweens::PoseOperation& start;
        std::string_view key;
        Vector3 goal, position, angles, scale;
    };
    // clang-format off
    const Case cases[] = {
        {Tweens::MoveTo,        Key::Position,     {5, 6, 7},    {5, 6, 7},  turned,       size},
        {Tweens::MoveFrom,      Key::Position,     {5, 6, 7},    at,         turned,       size},
        {Tweens::MoveBy,        Key::Amount,       {0, 0, 10},   {11, 2, 3}, turned,       size},
        {Tweens::MoveAdd,       Key::Amount,       {0, 10, 0},   {1, 12, 3}, turned,       size},
        {Tweens::ScaleTo,       Key::Scale,        {1, 2, 3},    at,         turned,       {1, 2, 3}},
        {Tweens::ScaleFrom,     Key::Scale,        {1, 2, 3},    at,         turned,       size},
        {Tweens::ScaleBy,       Key::Amount,       {1, 2, 3},    at,         turned,       {2, 4, 6}},
        {Tweens::ScaleAdd,      Key::Amount,       {1, 2, 3},    at,         turned,       {3, 4, 5}},
        {Tweens::RotateTo,      Key::Rotation,     {10, 350, 0}, at,         {10, 350, 0}, size},
        {Tweens::RotateFrom,    Key::Rotation,     {10, 350, 0}, at,         turned,       size},
        {Tweens::RotateBy,      Key::Amount,       {0, 0.5f, 0}, at,         {0, 270, 0},  size},
        {Tweens::RotateAdd,     Key::Amount,       {30, 40, 0},  at,         {30, 130, 0}, size},
        {Tweens::LookTo,        Key::FacingTarget, {1, 2, -9},   at,         {0, 180, 0},  size},
        {Tweens::LookFrom,      Key::FacingTarget, {1, 2, -9},   at,         turned,       size},
        {Tweens::ShakePosition, Key::Amount,       {1, -2, 3},   at,         turned,       size},
        {Tweens::ShakeRotation, Key::Amount,       {30, 40, 50}, at,         turned,       size},
        {Tweens::ShakeScale,    Key::Amount,       {1, 1, 1},    at,         turned,       size},
        {Tweens::PunchPosition, Key::Amount,       {1, -2, 3},   at,         turned,       size},
        {Tweens::PunchRotation, Key::Amount,       {30, 40, 50}, at,         turned,       size},
        {Tweens::PunchScale,    Key::Amount,       {1, 1, 1},    at,         turned,       size},
    };
    // clang-format on
    for (auto& row : cases) {
        // Long frames overshoot the end by a large part of the way, and short ones add up many
        // small steps; both must arrive.
        for (auto frame : {0.25f, 0.01f}) {
            SCOPED_TRACE(testing::Message() << "row " << &row - cases << ", frames of " << frame);
            // All rows share one object, so the pose and the messages are reset for each run.
            transform.SetPositionAndRotation(at, Quaternion::Euler(turned));
            transform.SetLocalScale(size);
            receiver->messages.clear();
            // Compares rotations by what they do to a vector, because different angles can
            // describe the same rotation.
            auto isAtEnd = [&] {
                return Vector3::Distance(transform.Position(), row.position) < 1e-4f &&
                       Vector3::Distance(transform.LocalScale(), row.scale) < 1e-6f &&
                       Vector3::Distance(transform.Rotation() * size, Quaternion::Euler(row.angles) * size) < 1e-3f;
            };

            row.start(*object, MakeArgs({row.key, row.goal, Key::OnComplete, "Done"}));
            Run(0.5f, frame);
            // Halfway the pose must still differ, or a tween that does nothing or jumps at once
            // would pass.
            EXPECT_FALSE(isAtEnd());
            Run(1, frame);
            EXPECT_TRUE(isAtEnd());
            EXPECT_THAT(receiver->messages, ElementsAre("Done"));
            EXPECT_EQ(Tweens::Count(), 0);
        }
    }
    EXPECT_EQ(Errors() + world.log.Count(LogKind::Warning), 0);
}

TEST_F(TweenTest, EveryOtherTweenArrivesInLongAndShortFramesAndReportsItsEndOnce) {
    auto light = object->AddComponent<Light>();
    auto source = object->AddComponent<AudioSource>();
    const Color colour{0.1f, 0.2f, 0.3f, 0.4f};
    auto arrives = [&](auto start, std::initializer_list<TweenArg> entries, auto isAtEnd) {
        for (auto frame : {0.25f, 0.01f}) {
            // The second entry is the first value, and its type names the case in a failure.
            SCOPED_TRACE(testing::Message() << entries.begin()[1].Any().type().name() << ", frames of " << frame);
            // Light and volume go back to values that differ from every goal, so the second frame
            // length starts afresh.
            light->color = Color::white;
            source->SetVolume(1);
            receiver->messages.clear();
            auto args = MakeArgs(entries);
            args->Add(Key::EaseType, TweenEaseType::ExpoOut);   // the curve itself ends short of 1
            args->Add(Key::OnComplete, "Done");

            start(*object, args);
            Run(0.5f, frame);
            EXPECT_FALSE(isAtEnd());
            Run(1, frame);
            EXPECT_TRUE(isAtEnd());
            // Value tweens also send their updates to this receiver, so only the end messages are
            // counted.
            EXPECT_EQ(std::ranges::count(receiver->messages, "Done"), 1);
            EXPECT_EQ(Tweens::Count(), 0);
        }
    };
    // Starts from a default T. The cast throws if the receiver got another type, so this also
    // checks that the type is kept, and the comparison allows no rounding.
    auto valueArrives = [&]<class T>(const T& end) {
        arrives(Tweens::TweenValue, {Key::From, T(), Key::To, end, Key::OnUpdate, "Update"},
                [&] { return std::any_cast<T>(receiver->lastValue) == end; });
    };

    arrives(Tweens::ColorTo, {Key::Colour, colour}, [&] { return light->color == colour; });
    // AudioTo has overloads, so it can't be passed by name and needs a lambda.
    arrives([](auto& target, auto& args) { Tweens::AudioTo(target, args); }, {Key::Volume, 0.3}, [&] { return source->Volume() == 0.3f; });
    valueArrives(0.7f);
    valueArrives(Vector2{0.1f, 0.2f});
    valueArrives(Vector3{0.1f, 0.2f, 0.3f});
    valueArrives(Rect{0.1f, 0.2f, 0.3f, 0.4f});
    valueArrives(colour);
}

TEST_F(TweenTest, BelowATurnedParentAMoveEndsInItsSpaceAndFacesWhereItGoes) {
    // A turn by 90 degrees makes the parent's x axis point along -z of the world. Moving to x = 8
    // in the parent's space is therefore a move by -8 along the world's z, and a child facing that
    // way has an angle of 180.
    transform.SetPositionAndRotation({0, 0, 50}, Quaternion::Euler({0, 90, 0}));
    const Vector3 right{8, 0, 0};   // of the parent: backwards in the world
    const std::pair<const Tweens::PoseOperation&, Ref<TweenArgs>> cases[] = {
        {Tweens::MoveTo, MakeArgs({Key::Position, right, Key::IsLocal, true})},
        {Tweens::MoveTo, MakeArgs({Key::Path, std::vector{right / 2, right}, Key::IsLocal, true})},
        {Tweens::MoveBy, MakeArgs({Key::Amount, right})},
        {Tweens::MoveBy, MakeArgs({Key::Z, -8, Key::Space, "world"})},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(testing::Message() << "row " << &row - cases);
        // Each row needs a new child, because the moves start from the parent's origin.
        auto child = AddChild();
        row.second->Add(Key::FacePath, true);
        row.second->Add(Key::EaseType, 21);   // linear
        row.first(*child, row.second);
        Run(0.625f);
        EXPECT_LT(Vector3::Distance(child->GetTransform().LocalPosition(), right / 2), 1e-3f);
        EXPECT_NEAR(child->GetTransform().EulerAngles().y, 180, 1);
        Run(1);
        EXPECT_LT(Vector3::Distance(child->GetTransform().LocalPosition(), right), 1e-3f);
    }

    auto follower = AddChild();
    Tweens::MoveUpdate(*follower, MakeArgs({Key::Position, right, Key::IsLocal, true, Key::FacePath, true, Key::LookTime, 0}));
    // No frame has run since the update: with a look time of 0 the turn is complete at once.
    EXPECT_NEAR(follower->GetTransform().EulerAngles().y, 180, 1);
}

TEST_F(TweenTest, NothingMovesByZeroOrTowardsADestroyedGoal) {
    auto child = AddChild(), goal = New<GameObject>();
    child->GetTransform().SetLocalPosition({1, 2, 3});
    // The goal is gone before the move starts, and the child must stay where it is.
    Object::Destroy(goal);
    Tweens::MoveTo(*child, MakeArgs({Key::Position, Ref<Transform>(&goal->GetTransform())}));
    Run(2);
    // A scale of zero can't be inverted, so a position turned into world space and back would be
    // lost. The local position has to survive a tween that doesn't move anything.
    transform.SetLocalScale(Vector3::zero);
    Tweens::Prime(*child);
    Run(0.125f);
    EXPECT_EQ(child->GetTransform().LocalPosition(), Vector3(1, 2, 3));
}

TEST_F(TweenTest, TurnsTheShortWayAtTheGivenSpeed) {
    transform.SetEulerAngles({0, 350, 0});
    // From 350 to 30 is 40 degrees the short way, which takes 2 seconds at a speed of 20. After
    // one second of motion it stands at 350 + 20, which is 10. The name of the easing is found in
    // any case.
    Tweens::RotateTo(*object, MakeArgs({Key::Y, 30, Key::Speed, 20, Key::EaseType, "LINEAR"}));
    Run(1.125f);
    EXPECT_NEAR(transform.EulerAngles().y, 10, 0.01);
}

TEST_F(TweenTest, FollowsAPathFromWhereItIsAndFacesAlongIt) {
    std::vector<Vector3> path{{10, 0, 0}, {20, 0, 0}};
    // The current position is added as the start of the path, so the way is 20 long and its middle
    // is the first given point.
    Tweens::MoveTo(*object, MakeArgs({Key::Path, path, Key::FacePath, true, Key::EaseType, TweenEaseType::Linear}));
    Run(0.625f);
    EXPECT_EQ(transform.Position(), path[0]);
    EXPECT_NEAR(transform.EulerAngles().y, 90, 1);
    Run(1);
    EXPECT_EQ(transform.Position(), path[1]);

    transform.SetPosition({5, 5, 5});
    // The object jumps to the first point at once and then follows the path back to where it
    // stood.
    Tweens::MoveFrom(*object, MakeArgs({Key::Path, path}));
    EXPECT_EQ(transform.Position(), path[0]);
    Run(2);
    EXPECT_EQ(transform.Position(), Vector3(5, 5, 5));
}

TEST_F(TweenTest, ValuesRunThereAndBackWithTheDelayBeforeEachRun) {
    StartValue({Key::LoopType, "pingpong", Key::Delay, 0.5, Key::Time, 0.5, Key::OnStart, "Start", Key::OnComplete, "Done"});
    // Eleven frames hold one run forwards and one back, with three values each. Every run has its
    // own delay, start and end message, and the third run hasn't begun yet.
    Run(2.75f, 0.25f);
    EXPECT_THAT(receiver->numbers, ElementsAre(0, 0.5f, 1, 1, 0.5f, 0));
    EXPECT_THAT(receiver->messages,
                ElementsAre("Start", "Update", "Update", "Update", "Done", "Start", "Update", "Update", "Update", "Done"));
}

TEST_F(TweenTest, ALoopBeginsAgainAtItsStart) {
    Tweens::MoveBy(*object, MakeArgs({Key::X, 8, Key::LoopType, TweenLoopType::Loop, Key::EaseType, "linear"}));
    // A pass takes 1.125 seconds with its starting frame. After two passes, three frames remain:
    // one to start and two that cover a quarter of 8, which is 2. Counting on from the last end
    // would give 18.
    Run(2 * 1.125f + 0.375f);
    EXPECT_EQ(transform.Position().x, 2);
}

TEST_F(TweenTest, ARectangleIsHandedOverExactlyAndAtOnceWithoutTime) {
    Rect end{0.1f, 0.2f, 0.3f, 0.4f};
    // With no time the first frame must deliver the end value and finish the tween.
    Tweens::TweenValue(*object, MakeArgs({Key::From, Rect{7, 7, 7, 7}, Key::To, end, Key::OnUpdate, "Update", Key::Time, 0}));
    Run(0.125f);
    EXPECT_EQ(std::any_cast<Rect>(receiver->lastValue), end);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, APauseLosesNoTime) {
    for (auto realTime : {false, true}) {
        receiver->numbers.clear();
        StartValue({Key::Delay, 1, Key::RealTime, realTime});
        // Pauses twice in a row, in different ways, and resumes once: the second pause must not
        // add to the first or lose its time.
        auto pause = [&] {
            Tweens::PauseAll();
            Run(1);
            Tweens::PauseByType(*object, "VALUE");
            Run(1);
            Tweens::ResumeAll();
        };
        // The first pause falls into the delay and the second into the running tween. Lost or
        // extra time would shift the four values or change their number.
        Run(0.625f);
        pause();
        Run(0.75f);
        pause();
        Run(0.25f);
        EXPECT_THAT(receiver->numbers, ElementsAre(0, 0.125f, 0.25f, 0.375f)) << realTime;
        Tweens::StopAll();
    }
}

TEST_F(TweenTest, OnlyRealTimeRunsWhileTheGameStandsStill) {
    Time::SetTimeScale(0);
    StartValue({Key::RealTime, true});
    // This tween follows game time, so it is the one that must not move.
    Tweens::MoveTo(*object, Vector3::one, 1);
    Run(2);
    EXPECT_EQ(receiver->numbers.back(), 1);
    EXPECT_EQ(transform.Position(), Vector3::zero);
}

TEST_F(TweenTest, ABodyIsMovedInFixedSteps) {
    auto body = object->AddComponent<Rigidbody>();
    body->SetKinematic(true);
    Tweens::MoveTo(*object, MakeArgs({Key::X, 4, Key::OnUpdate, "Update"}));
    Run(2);
    EXPECT_EQ(body->Position().x, 4);
    // The body gets about 50 updates in its second of motion, whereas frames of 0.125 seconds
    // would give only about 9.
    EXPECT_NEAR(receiver->messages.size(), 50, 1);
}

TEST_F(TweenTest, ANewTweenReplacesARunningOneUnlessItIsTheSame) {
    auto move = [&](float x) { Tweens::MoveTo(*object, MakeArgs({Key::X, x, Key::OnComplete, "Done"})); };
    move(4);
    Run(0.75f);
    // An equal tween is already running, so this call is ignored. Had it started again, it would
    // need 1.125 seconds and still be counted after the next half second.
    move(4);
    Run(0.5f);
    EXPECT_EQ(Tweens::Count(), 0);   // the first ran on

    move(9);
    Tweens::ScaleTo(*object, Vector3::zero, 1);
    Run(0.5f);
    // Another goal replaces the move to 9 but leaves the scaling alone, so two tweens remain. The
    // replaced move never sends its end message, which leaves two in the list below.
    move(-1);
    Run(0.125f);
    EXPECT_EQ(Tweens::CountByType("moveto"), 1);
    EXPECT_EQ(Tweens::Count(*object), 2);
    Run(2);
    EXPECT_EQ(transform.Position().x, -1);
    EXPECT_THAT(receiver->messages, ElementsAre("Done", "Done"));
}

TEST_F(TweenTest, StopsByNameTypeAndReachAndNeverOutlivesItsObject) {
    auto child = AddChild();
    for (auto& target : {object, child}) {
        // The arguments refer to the very object that the tween runs on, and this must not keep
        // the tween going once the object is destroyed.
        Tweens::MoveTo(*target, MakeArgs({Key::X, 1, Key::Name, "Slide", Key::OnCompleteTarget, target}));
        Tweens::ScaleBy(*target, Vector3::one, 1);
        Tweens::Prime(*target);
    }
    // Names must match in case, so nothing stops here and all 2 * 3 tweens remain. The call with
    // an object then stops only that object's tween.
    Tweens::StopByName("slide");
    EXPECT_EQ(Tweens::Count(), 6);
    Tweens::StopByName(*object, "Slide");
    EXPECT_EQ(Tweens::Count(), 5);
    // The beginning of a type is enough to match ScaleBy, and the reach includes the child, so two
    // of the five stop. An empty type matches every tween.
    Tweens::StopByType(*object, "scale", Tweens::Reach::WithChildren);
    EXPECT_EQ(Tweens::CountByType(""), 3);
    // The child is destroyed along with its parent, and its tweens go too.
    Object::Destroy(object);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, ACallbackMayStopOrDestroyItsOwnTween) {
    for (std::string moment : {"Start", "Update", "Done"}) {
        for (auto destroys : {false, true}) {
            object = New<GameObject>();
            object->AddComponent<Receiver>()->react = [&](std::string_view message) {
                if (message != moment) return;
                if (destroys) Object::DestroyImmediate(object);
                else Tweens::Stop(*object);
                // Starting another tween from inside the callback makes the running tweens grow
                // just after they shrank. The child hangs below the fixture's first object, so it
                // outlives the destroyed one.
                Tweens::Prime(*AddChild());
            };
            // A loop wouldn't end by itself, so a count of 0 shows that the callback really ended
            // it.
            StartValue({Key::LoopType, "loop", Key::OnStart, "Start", Key::OnComplete, "Done"});
            Run(2);
            EXPECT_EQ(Tweens::Count(), 0) << moment;
        }
    }
    EXPECT_EQ(Errors(), 0);
}

TEST_F(TweenTest, ACallbackMayStartTheSameTweenAgain) {
    // The finished tween must no longer count as running when its end message is sent, or the
    // equal one started from there would be ignored. The third message starts nothing, so three
    // moves of 1 lead to 3.
    auto step = [&] { Tweens::MoveBy(*object, MakeArgs({Key::X, 1, Key::OnComplete, "Done"})); };
    receiver->react = [&](std::string_view) {
        if (receiver->messages.size() < 3) step();
    };
    step();
    Run(5);
    EXPECT_NEAR(transform.Position().x, 3, 1e-5);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, ColoursReachEveryMaterialAndChildButNoOtherObject) {
    auto shared = New<Material>(Shader::Find("tools/Recolour"));
    shared->SetColor("baseColour", Color::white);
    auto renderer = object->AddComponent<MeshRenderer>();
    // Both slots hold the same material. The renderer's colours must change while the shared
    // material stays white, so the tween has to work on materials of its own.
    renderer->sharedMaterials = {shared, shared};
    auto light = AddChild()->AddComponent<Light>();
    auto self = Ref<GameObject>(object);

    // Green and blue aren't given and stay at 1. The child is tweened as well and reports to the
    // same target, so "To" arrives twice.
    Tweens::ColorTo(*object, MakeArgs({Key::Red, 0.5, Key::Alpha, 0.25, Key::OnComplete, "To", Key::OnCompleteTarget, self}));
    Run(2);
    const Color end{0.5f, 1, 1, 0.25f};
    EXPECT_EQ(renderer->sharedMaterials[1]->GetColor("baseColour"), end);
    EXPECT_EQ(light->color, end);
    EXPECT_EQ(shared->GetColor("baseColour"), Color::white);

    Tweens::FadeFrom(*object, MakeArgs({Key::Alpha, 0, Key::OnComplete, "From", Key::OnCompleteTarget, self}));
    // The fade sets its starting alpha in the call itself, before a frame runs.
    EXPECT_EQ(renderer->sharedMaterials[0]->GetColor("baseColour").a, 0);
    Run(2);
    EXPECT_EQ(light->color, end);
    EXPECT_THAT(receiver->messages, ElementsAre("To", "To", "From"));
}

TEST_F(TweenTest, SoundsLastAsLongAsTheirClipAndEndWithTheirSource) {
    // 2000 samples at 1000 per second last 2 seconds, and a pitch of 2 halves that to one.
    auto clip = New<AudioClip>("Two seconds", AudioClipFormat{.samples = 2000, .frequency = 1000}, [](std::span<float>) {});
    Tweens::PlaySoundOnce(*object, MakeArgs({Key::AudioClip, clip, Key::Pitch, 2}));
    Run(1);
    EXPECT_EQ(Tweens::Count(), 1);
    Run(0.125f);
    EXPECT_EQ(Tweens::Count(), 0);

    // The test added no source; playing the sound did, and it left the pitch at 2. Halfway from 1
    // back to 2 is the 1.5 expected below.
    auto source = object->GetComponent<AudioSource>();
    Tweens::AudioFrom(*object, 0, 1, 1);
    EXPECT_EQ(source->Volume(), 0);
    Run(0.625f);
    EXPECT_EQ(source->Volume(), 0.5f);
    EXPECT_EQ(source->Pitch(), 1.5f);
    // Now a running tween has lost its source, another sound is given a destroyed one, and a third
    // has a pitch of 0, which gives no finite length. None of them may stay beyond the next frame.
    Object::Destroy(source);
    Tweens::PlaySoundOnce(*object, MakeArgs({Key::AudioClip, clip, Key::AudioSource, source}));
    Tweens::PlaySoundOnce(*object, MakeArgs({Key::AudioClip, clip, Key::Pitch, 0}));
    Run(0.125f);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, ABadTableIsReportedAndLeavesNoTween) {
    // Each case makes one mistake and names the text of the error it must log. All run on the same
    // object, so a case that left a tween behind would disturb the next.
    const std::pair<std::function<void()>, std::string_view> cases[] = {
        {[&] {
             // An odd number of entries gives no table at all, not a shortened one.
             EXPECT_FALSE(MakeArgs({Key::X, 1, Key::Y}));
         },
         Key::OddArgsMessage},
        {[&] {
             Tweens::MoveTo(*object, MakeArgs({Key::Path, std::vector{Vector3::one}}));
         },
         Key::ShortPathMessage},
        {[&] {
             Tweens::MoveTo(*object, MakeArgs({Key::X, 1, Key::OnStart, 7}));
         },
         Key::CallbackTypeMessage},
        {[&] {
             Tweens::MoveTo(*object, MakeArgs({Key::X, "far"}));
         },
         "wrong type"},
        {[&] { Tweens::LookTo(*object, MakeArgs({})); }, Key::NoFacingTargetMessage},
        {[&] { Tweens::AudioTo(*object, 1, 1, 1); }, Key::NoAudioSourceMessage},
        {[&] { Tweens::AudioFrom(*object, 1, 1, 1); }, Key::NoAudioSourceFromMessage},
        {[&] {
             // Without an update callback nobody would receive the values, so the tween is
             // refused.
             Tweens::TweenValue(*object, MakeArgs({Key::From, 0, Key::To, 1}));
         },
         Key::ValueKeysMessage},
        {[&] {
             Tweens::TweenValue(*object, MakeArgs({Key::From, "a", Key::To, "b", Key::OnUpdate, "c"}));
         },
         Key::ValueTypeMessage},
    };
    for (auto& [start, message] : cases) {
        start();
        Run(0.25f);
        EXPECT_EQ(Errors(message), 1) << message;
        EXPECT_EQ(Tweens::Count(), 0) << message;
    }
    EXPECT_EQ(transform.Position(), Vector3::zero);

    // The target must be a GameObject, and a component in its place throws to the caller instead
    // of being logged.
    EXPECT_THROW(StartValue({Key::OnUpdateTarget, receiver}), CastError);
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, AnUnknownEasingWarnsAndTakesTheDefault) {
    int warnings = 0;
    // Covers an unknown name, codes on both sides of the range, and Punch, which is a known type
    // without a plain curve.
    for (auto& easing : std::initializer_list<TweenArg>{"Wobbly", 99, -1, TweenEaseType(33), TweenEaseType::Punch}) {
        StartValue({Key::EaseType, easing});
        Run(0.2f, 0.1f);
        EXPECT_EQ(world.log.Count(LogKind::Warning), ++warnings);
        // One frame starts the tween and the next brings it to 0.1, where the default ExpoOut
        // gives 1 - 2^-1 = 0.5.
        EXPECT_NEAR(receiver->numbers.back(), 0.5, 1e-5) << warnings;
        Tweens::StopAll();
    }
}

TEST_F(TweenTest, AnUpdateCoversAFramesShareOfTheWay) {
    constexpr float Share = 0.1451f;
    // The updates work with the length of the last frame, so one must run first to make it 1/60 of
    // a second.
    world.RunFrame(1 / 60.0f);
    auto light = AddChild()->AddComponent<Light>();
    auto source = object->AddComponent<AudioSource>();
    transform.SetEulerAngles({0, 350, 0});
    Tweens::MoveUpdate(*object, {10, 0, 0}, 1);
    Tweens::ScaleUpdate(*object, MakeArgs({Key::Y, 2}));
    // From 350 to 10 is 20 degrees the short way, so the angle grows past 350 instead of falling.
    Tweens::RotateUpdate(*object, {0, 10, 0}, 1);
    Tweens::FadeUpdate(*object, 0, 1);
    Tweens::AudioUpdate(*object, 0, 2, 1);
    EXPECT_NEAR(transform.Position().x, 10 * Share, 0.01);
    EXPECT_NEAR(transform.LocalScale().y, 1 + Share, 0.001);
    EXPECT_NEAR(transform.EulerAngles().y, 350 + 20 * Share, 0.01);
    EXPECT_NEAR(light->color.a, 1 - Share, 0.001);
    EXPECT_NEAR(source->Volume(), 1 - Share, 0.001);
    EXPECT_NEAR(source->Pitch(), 1 + Share, 0.001);
    // A speed of 6 for 1/60 of a second covers 0.1 of the way from white to black.
    EXPECT_NEAR(Tweens::Approach(Color::white, Color::black, 6).g, 0.9, 1e-5);

    transform.SetPositionAndRotation({}, {});
    // The goal also lies higher, but the axis limits the turn to y. Facing it takes 90 degrees,
    // and the other angles must stay at 0.
    Tweens::LookUpdate(*object, MakeArgs({Key::FacingTarget, Vector3{1, 1, 0}, Key::Axis, Key::Y, Key::LookTime, 1}));
    EXPECT_LT(Vector3::Distance(transform.EulerAngles(), {0, 90 * Share, 0}), 0.02);
}

}
}
