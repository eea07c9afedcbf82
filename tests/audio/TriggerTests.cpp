/*
 * Checks when a trigger reacts and what follows, mostly by adding up splashes: each contributes
 * its volume to a sum, so the sum tells how many events got through, and differing volumes tell
 * which. Tests store their records first and then cause events by activating the object, sending
 * messages or calling the trigger directly. Sounds that last, such as those of a press, are judged
 * by the level of the loop Hum. The last tests hang behaviours on a one-state animator and check
 * at which points of its loop they act.
 */
#include "PlayingTest.h"
#include "audio/events/CustomEvents.h"
#include "audio/triggers/AnimatorStateEventFirer.h"
#include "audio/triggers/AnimatorStateSoundPlayer.h"
#include "audio/triggers/AudioEventTrigger.h"
#include "audio/triggers/ParticleHitSound.h"
#include "audio/triggers/TriggerMessages.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/view/Camera.h"
#include "engine/view/DebugLines.h"
#include "engine/view/MeshRenderer.h"

namespace game {
namespace {

using Kind = TriggerEventKind;

/// "Splash" sounds for one frame at the level 1, and each of its plays takes another voice. "Hum" loops at the level 100.
struct TriggerTest : PlayingTest {
    TriggerTest() {
        auto group = AddGroup("Splash");
        for (int i = 0; i < 20; ++i) SoundObjects::CreateVoice(*group, "Splash", {.clip = Steady(1, FrameSamples)});
        AddLoops("Hum", {100});
        for (auto name : {"Feed", "Knock"}) manager->Events().CreateCustomEvent(name);
        Wake();
        // Inactive before the trigger is added, so the trigger's first Start and Enable come when
        // a test activates the object, after its records are set.
        object->SetActive(false);
        trigger = object->AddComponent<AudioEventTrigger>();
    }
    /// Adds up the volumes of the splashes that begin within some frames.
    static double Splashes(int frames = 3) {
        auto heard = Listen(frames).left;
        // A splash holds its volume for FrameSamples samples, so the quotient is that volume.
        // Overlapping splashes add up: volumes of 1 and 0.5 give 1.5.
        return std::accumulate(heard.begin(), heard.end(), 0.0) / FrameSamples;
    }
    void React(Kind kind, TriggerEventRecord record = {.actions = {{.groupName = "Splash"}}}) { trigger->eventRecords.Set(kind, record); }

    Ref<engine::GameObject> object = New<engine::GameObject>("Fish");
    Ref<AudioEventTrigger> trigger;
};

TEST_F(TriggerTest, EachEventOfTheObjectIsHeardOnce) {
    auto surface = New<engine::GameObject>("Surface");
    surface->GetTransform().SetPosition({0, 0, 1});
    surface->GetTransform().SetRotation(engine::Quaternion::Euler({90, 0, 0}));
    auto stream = object->AddComponent<engine::ParticleSystem>();
    stream->main.playOnAwake = false;
    // Without radius and spread, the particle flies straight at the surface, one unit away. At
    // speed 50 that takes 0.02 seconds, within the 8 frames listened to.
    stream->shape.radius = 0;
    stream->shape.angle = 0;
    stream->main.startSpeed = 50;
    stream->collision = {.plane = &surface->GetTransform(), .sendCollisionMessages = true};
    auto animator = object->AddComponent<engine::Animator>();
    animator->states = {{.name = "Swim"}, {.name = "Bite"}};
    trigger->uiMode = false;
    trigger->handlesPooling = trigger->handlesControls = true;
    trigger->animatorStateRecords = {{.actions = {{.groupName = "Splash"}}, .animatorStateEnabled = true, .animatorStateName = "Bite"}};
    trigger->customEventRecords = {{.actions = {{.groupName = "Splash"}}, .customEventEnabled = true, .customEventName = "Feed"}};

    struct Event {
        Kind kind;
        std::function<void()> cause;
    };
    // The order matters: the first activation counts as Start, a later one as Enable, and the
    // events after that need the object active. Only the kind under test has an entry in
    // eventRecords, so the Enable that comes with Start stays silent.
    const Event events[] = {
        {Kind::Start, [&] { object->SetActive(true); }},
        {Kind::Disable, [&] { object->SetActive(false); }},
        {Kind::Enable, [&] { object->SetActive(true); }},
        {Kind::HierarchyChanged, [&] { object->GetTransform().SetParent(&surface->GetTransform()); }},
        {Kind::LayerChanged, [&] { object->SetLayer(3); }},
        {Kind::ParticleCollision, [&] { stream->Emit({}); }},
        {Kind::CustomEvent, [&] { manager->Events().RaiseCustomEvent("Feed", &surface->GetTransform(), IfRepeated::Warn); }},
        {Kind::AnimatorState, [&] { animator->Play("Bite"); }},
        {Kind::PointerEnter, [&] { object->SendMessage("PointerEnter"); }},
        {Kind::Spawned, [&] { object->SendMessage(TriggerMessages::Spawned); }},
        {Kind::ControlReleased, [&] { object->SendMessage(TriggerMessages::ControlPress, false); }},
        {Kind::ControlEntered, [&] { object->SendMessage(TriggerMessages::ControlHover, true); }},
    };
    for (auto& [kind, cause] : events) {
        SCOPED_TRACE(int(kind));
        React(kind);
        cause();
        EXPECT_EQ(Splashes(8), 1);
        trigger->eventRecords.Remove(kind);
        // The records for custom events and animator states lie in lists of their own, which
        // eventRecords.Remove leaves alone, so these kinds still have a record here.
        if (kind != Kind::CustomEvent && kind != Kind::AnimatorState && kind != Kind::Disable && kind != Kind::Enable) {
            cause();
            EXPECT_EQ(Splashes(), 0) << "without a record";
        }
    }
    EXPECT_TRUE(trigger->FindAnimatorStateRecord("Bite")->animatorStateActive);
    EXPECT_EQ(trigger->FindAnimatorStateRecord("Swim"), nullptr);
    // The animator stays in Bite while the trigger is switched off and on, and staying isn't
    // entering.
    for (auto enabled : {false, true}) trigger->SetEnabled(enabled);
    EXPECT_EQ(Splashes(), 0) << "the state was not entered again";
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(TriggerTest, AnObjectBecomesVisibleAndInvisibleOnce) {
    auto camera = Add<engine::Camera>();
    camera->GetTransform().SetPosition({0, 0, -10});
    auto mesh = New<engine::Mesh>();
    mesh->SetVertices(std::vector<engine::Vector3>{{-1, -1}, {0, 1}, {1, -1}});
    mesh->SetTriangles(std::vector{0, 1, 2});
    object->AddComponent<engine::MeshFilter>()->sharedMesh = mesh;
    object->AddComponent<engine::MeshRenderer>();
    React(Kind::BecameVisible);
    // Half the volume tells going out of view, 0.5, from coming into view, 1.
    React(Kind::BecameInvisible, {.actions = {{.groupName = "Splash", .volume = 0.5f}}});
    object->SetActive(true);
    EXPECT_EQ(Splashes(10), 1);
    // Unrotated, the camera looks along the z axis, so from z = 10 the object lies behind it.
    camera->GetTransform().SetPosition({0, 0, 10});
    EXPECT_EQ(Splashes(10), 0.5);
    camera->GetTransform().SetPosition({0, 0, -10});
    EXPECT_EQ(Splashes(10), 1);
    object->SetActive(false);
    EXPECT_EQ(Splashes(10), 0.5);
}

TEST_F(TriggerTest, ARepeatLimitHoldsEventsBack) {
    object->SetActive(true);
    auto passes = [&](RepeatLimit limit) {
        std::string passed;
        TriggerEventRecord record{.actions = {{.groupName = "Splash"}}, .limit = limit};
        for (int frame = 0; frame < 8; ++frame) {
            passed += trigger->PassGate(record, Kind::LayerChanged) ? 'x' : '.';
            Listen(1);
        }
        return passed;
    };
    EXPECT_EQ(passes({}), "xxxxxxxx");
    // Frames 0 and 5 pass. In the next check, the gap of 2.5 frames is over at frame 3 and again
    // at 6; as it ends between two frames, rounding can't tip the result.
    EXPECT_EQ(passes({.repeatGuard = RepeatGuard::FrameGap, .minFrameGap = 5}), "x....x..");
    EXPECT_EQ(passes({.repeatGuard = RepeatGuard::TimeGap, .minSecondsGap = 2.5f / FramesPerSecond}), "x..x..x.");
}

TEST_F(TriggerTest, EventsDontSetEachOtherOffWithoutEnd) {
    // Each fires the other's event; the trigger on a voice's own object starts and stops that voice.
    TriggerEventRecord knocks{.actions = {{.category = ActionCategory::EventOp, .customEventName = "Knock"}, {.groupName = "Splash"}},
                              .customEventEnabled = true,
                              .customEventName = "Feed"};
    auto feeds = knocks;
    feeds.actions.front().customEventName = "Feed";
    feeds.customEventName = "Knock";
    trigger->customEventRecords = {knocks, feeds};
    // Enable raises Feed, whose record raises Knock, whose record would raise Feed again. The
    // chain is cut after one splash and one error.
    React(Kind::Enable, {.actions = {{.category = ActionCategory::EventOp, .customEventName = "Feed"}}});
    object->SetActive(true);
    EXPECT_EQ(Splashes(), 1);
    EXPECT_EQ(Errors("can't fire"), 1);

    auto& voice = groups.GetGroupEntry("Hum")->voices.front().voice->GetGameObject();
    auto onVoice = voice.AddComponent<AudioEventTrigger>();
    onVoice->eventRecords.Set(Kind::Enable,
                              {.actions = {{.category = ActionCategory::GroupOp, .groupCommand = GroupCommand::Stop, .groupName = "Hum"}}});
    onVoice->eventRecords.Set(Kind::Disable, {.actions = {{.groupName = "Hum"}}});
    // Playing enables the voice's object, whose trigger stops the voice; that disables the object,
    // whose trigger plays it again. Listen must return all the same, and without a further error.
    Play("Hum");
    Listen(3);
    EXPECT_EQ(Errors(), 1);
}

using TriggerStartupTest = AudioFixture;

TEST_F(TriggerStartupTest, NoActionRunsWhileTheManagerStartsUp) {
    // The start-up plays the first group's voice silently.
    auto voice = AddLoop("Hum");
    AddLoop("Echo", 2);
    // It sits on the voice's own object, so playing Hum enables it: during the start-up, when Echo
    // must stay quiet, and later for real, when both are heard as 1 + 2.
    voice->GetGameObject().AddComponent<AudioEventTrigger>()->eventRecords.Set(Kind::Enable, {.actions = {{.groupName = "Echo"}}});
    Wake();
    EXPECT_EQ(Heard(), 0);
    manager->Sounds().PlaySoundByName("Hum");
    EXPECT_EQ(Heard(), 1 + 2);
}

TEST_F(TriggerTest, AReleaseEndsTheSoundOfThePress) {
    trigger->uiMode = false;
    React(Kind::PointerPress, {.actions = {{.groupName = "Hum"}}});
    object->SetActive(true);
    struct Case {
        ReleaseAction action;
        float after;
        float later;
    };
    // With a fade of 0.5 seconds, about 50 of 100 are left after a quarter second, within a
    // tolerance of 4, and nothing after three quarters.
    for (auto [action, after, later] :
         {Case{ReleaseAction::None, 100, 100}, Case{ReleaseAction::Stop, 0, 0}, Case{ReleaseAction::FadeOut, 50, 0}}) {
        React(Kind::PointerRelease, {.releaseAction = action, .releaseFadeSeconds = 0.5f});
        control.StopAllGroups();
        // Hum has a single voice, so the second press adds nothing to the level: 100 is heard, not
        // 200.
        for (int press = 0; press < 2; ++press) trigger->Notify(Kind::PointerPress);
        EXPECT_EQ(Heard(), 100);
        trigger->Notify(Kind::PointerRelease);
        EXPECT_NEAR(Listen(FramesPerSecond / 4).left.back(), after, 4);
        EXPECT_EQ(Listen(FramesPerSecond / 2).left.back(), later);
        EXPECT_EQ(groups.IsGroupPlaying("Hum"), later > 0);
    }

    React(Kind::PointerRelease, {.releaseAction = ReleaseAction::Stop});
    trigger->placement = SoundPlacement::ByName;
    trigger->Notify(Kind::PointerPress);
    // The trigger's own play ends here, and another one starts on the same voice. To leave that
    // one alone on release, the trigger has to tell plays apart, not just voices.
    control.StopAllGroups();
    Play("Hum");
    trigger->Notify(Kind::PointerRelease);
    EXPECT_EQ(Heard(), 100) << "another's play of the same voice goes on";
}

TEST_F(TriggerTest, ASoundFollowsItsObjectUnlessThatGoesAway) {
    React(Kind::Enable, {.actions = {{.groupName = "Hum"}}});
    // Hum has one voice, so it is freed first and then played anew while the object goes away. The
    // new play doesn't follow the object, but still counts as attached to it.
    React(Kind::Disable,
          {.actions = {{.category = ActionCategory::GlobalOp, .globalCommand = GlobalCommand::StopAllGroups}, {.groupName = "Hum"}}});
    auto& voice = *groups.GetGroupEntry("Hum")->voices.front().voice;
    auto& own = object->GetTransform();
    auto isFollowing = [&] { return voice.FollowTarget().Peek() == &own; };
    object->SetActive(true);
    EXPECT_TRUE(isFollowing());
    object->SetActive(false);
    EXPECT_FALSE(isFollowing());
    EXPECT_TRUE(voice.IsAttachedTo(own));

    control.StopAllGroups();
    trigger->disabled = true;
    object->SetActive(true);
    EXPECT_EQ(Heard(), 0);
}

TEST_F(TriggerTest, UndefinedEventsAreReportedAtTheStart) {
    TriggerEventRecord record{.actions = {{.category = ActionCategory::EventOp, .customEventName = "Nobody"},
                                          {.category = ActionCategory::EventOp, .customEventName = "Feed"}}};
    // No button is clicked: the warning comes from a check of the records at the start. Both
    // records name the undefined event, but the second leaves customEventEnabled at its default
    // and adds no second warning.
    React(Kind::ButtonClicked, record);
    record.customEventName = "Feed";
    trigger->customEventRecords = {record};
    object->SetActive(true);
    Listen(1);
    EXPECT_EQ(Warnings("\"Nobody\""), 1);
    EXPECT_EQ(Errors() + Warnings(), 1);
}

TEST_F(TriggerTest, TheRangeOfAnActionIsDrawn) {
    trigger->rangeAction.groupName = "Hum";
    groups.GetGroupEntry("Hum")->voices.front().voice->GetAudioSource().SetMaxDistance(20);
    EXPECT_EQ(SoundRange::FindSources("Splash").size(), 20u);
    engine::DebugLines lines;
    trigger->OnDrawGizmos(SoundRange::GizmoPass::Every);
    ASSERT_FALSE(lines.Lines().empty());
    for (auto& line : lines.Lines()) {
        // The object stands at the origin, so each line begins at the maximum distance of 20 from
        // it.
        EXPECT_NEAR(line.from.Magnitude(), 20, 0.001f);
        EXPECT_EQ(line.colour, manager->settings.rangeGizmoColour);
    }
    auto count = lines.Lines().size();
    trigger->rangeAction.groupName = "Nobody";
    trigger->OnDrawGizmos(SoundRange::GizmoPass::Every);
    manager->settings.drawSelectedRangeGizmos = false;
    trigger->rangeAction.groupName = "Hum";
    trigger->OnDrawGizmos(SoundRange::GizmoPass::Selected);
    // Neither the unknown group nor the selected pass, switched off in the settings, adds a line.
    EXPECT_EQ(lines.Lines().size(), count);
}

TEST_F(TriggerTest, ParticleHitsPlayTheEntriesThatAcceptTheOtherObject) {
    auto stone = New<engine::GameObject>("Stone");
    stone->SetLayer(4);
    stone->tag = "Hard";
    auto hit = object->AddComponent<ParticleHitSound>();
    hit->limit = {.repeatGuard = RepeatGuard::FrameGap, .minFrameGap = 1};
    // The volumes are different powers of two, so the sum names the entries that played. On layer
    // 4 with the tag Hard, the stone gets 1 + 0.5, and the second hit in the same frame is held
    // back. On layer 0 without a tag it gets 1 + 0.25 + 0.125, as the filters with default lists
    // accept just that.
    hit->entries = {
        {.groupName = "Splash"},
        {.groupName = "Splash",
         .volume = 0.5f,
         .filter = {.useLayerFilter = true, .useTagFilter = true, .layers = {1, 4}, .tags = {"Hard"}}},
        {.groupName = "Splash", .volume = 0.25f, .filter = {.useLayerFilter = true}},
        {.groupName = "Splash", .volume = 0.125f, .filter = {.useTagFilter = true}},
    };
    for (int i = 0; i < 2; ++i) hit->OnParticleCollision(*stone);
    EXPECT_EQ(Splashes(), 1.5);
    stone->SetLayer(0);
    stone->tag = "";
    hit->OnParticleCollision(*stone);
    EXPECT_EQ(Splashes(), 1.375);
}

/// The only state lasts 16 frames.
struct AnimatorSoundTest : TriggerTest {
    template <class Behaviour> Ref<Behaviour> AddBehaviour() {
        auto behaviour = New<Behaviour>();
        animator->states.front().behaviours.push_back(behaviour);
        return behaviour;
    }
    // Initialised after TriggerTest's constructor has run, while the object is still inactive, so
    // behaviours can be added before the state is entered.
    Ref<engine::Animator> animator = [this] {
        auto added = object->AddComponent<engine::Animator>();
        added->states = {{.name = "Swim", .length = 16.0f / FramesPerSecond}};
        return added;
    }();
};

TEST_F(AnimatorSoundTest, EventsFireAtPointsOfTheLoop) {
    trigger->customEventRecords = {{.actions = {{.groupName = "Splash"}}, .customEventEnabled = true, .customEventName = "Feed"}};
    auto firer = AddBehaviour<AnimatorStateEventFirer>();
    firer->fireTime = {.time = 0.5f};
    firer->timedEventName = "Feed";
    for (auto repeats : {false, true}) {
        firer->repeatEachLoop = repeats;
        object->SetActive(true);
        // Half of the 16-frame loop is frame 8. In 50 frames that point comes three times, but
        // fires once without repeatEachLoop.
        EXPECT_EQ(Splashes(16 * 3 + 2), repeats ? 3 : 1);
        object->SetActive(false);
    }
    firer->timedEventName = AudioNames::None;
    // The flag repeatEachLoop is still set from the loop above, so two points in two loops fire 4
    // times, and entering the state adds 1.
    firer->severalTimes = {{0.25f}, {0.75f}};
    firer->severalEventName = firer->enterEventName = firer->exitEventName = "Feed";
    object->SetActive(true);
    EXPECT_EQ(Splashes(16 * 2), 1 + 4);
    EXPECT_EQ(Errors() + Warnings(), 0);

    // Standing exactly on a point isn't passing it, unless AtOrBeyond is asked for.
    EXPECT_FALSE(LoopPoint{0.25f}.Pass(0.25f));
    EXPECT_TRUE(LoopPoint{0.25f}.Pass(0.25f, LoopPoint::Reach::AtOrBeyond));
}

TEST_F(AnimatorSoundTest, SoundsPlayAndStopWithTheState) {
    auto player = AddBehaviour<AnimatorStateSoundPlayer>();
    player->enterSound.groupName = "Hum";
    player->stopOnExit = true;
    player->exitSound = {.groupName = "Splash", .variationName = " "};
    player->severalTimes = {{0.25f}, {0.75f}};
    player->severalSound.groupName = "Splash";
    object->SetActive(true);
    Listen(1);
    // Hum gives 15 * 100 = 1500; what remains are the splashes at a quarter and three quarters of
    // the loop.
    EXPECT_EQ(Splashes(15) - 1500, 2);
    object->SetActive(false);
    EXPECT_EQ(Splashes(), 1);

    animator->states.front().behaviours.clear();
    player = AddBehaviour<AnimatorStateSoundPlayer>();
    player->repeatEachLoop = true;
    player->playTime = {.time = 0.25f};
    player->stopTime = {.time = 0.5f};
    player->timedSound.groupName = "Hum";
    object->SetActive(true);
    // Hum plays from 0.25 to 0.5 of the loop, which is frames 4 to 8 of 16. The windows of 4, 3, 4
    // and 5 frames add up to one loop; the third spans the stop and isn't checked.
    for (int loop = 0; loop < 2; ++loop) {
        EXPECT_TRUE(Listen(4).left.IsSilent());
        EXPECT_EQ(Listen(3).left.back(), 100);
        Listen(4);
        EXPECT_TRUE(Listen(5).left.IsSilent());
    }
    EXPECT_EQ(Errors() + Warnings(), 0);
    // A stop at 0.1 lies before the play at 0.25, so nothing plays and one error names the group.
    player->stopTime->time = 0.1f;
    EXPECT_TRUE(Listen(16).left.IsSilent());
    EXPECT_EQ(Errors("\"Hum\""), 1);
}

}
}
