/*
 * Sends play requests to the audio manager and checks both the returned result and the samples
 * that reach the mix. A test builds its buses and groups first and then calls Wake, because a
 * request made before that is refused. Play only asks for a voice; Listen and Heard then run
 * frames, so plays requested between two of them fall in the same frame. Looping voices hold
 * distinct powers of two, so a sum such as 5 can only mean that voices 1 and 4 sound at full
 * volume. Sample stops all groups after its play, which leaves the next one free voices.
 */
#include "PlayingTest.h"
#include "audio/events/CustomEvents.h"
#include "audio/support/AudioNames.h"
#include "engine/audio/AudioListener.h"
#include <sanitizer/allocator_interface.h>
#include <set>

namespace game {
namespace {

using engine::Vector3;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using enum VoiceLimitAction;
using PlayTest = PlayingTest;

// Five factors of one half, from the bus, group, voice, master and request, multiply to 1/32. The
// name is matched without regard to case.
TEST_F(PlayTest, ARequestSetsTheLevelThePitchAndTheFirstSample) {
    auto group = AddGroup("Knock", {.busIndex = AddBus("Effects", 0.5f), .volume = 0.5f});
    auto voice = SoundObjects::CreateVoice(*group, "Tone", {.clip = Tone(1000), .volume = 0.5f, .loop = true});
    manager->settings.masterVolume = 0.5f;
    Wake();
    EXPECT_TRUE(Listen(2).left.IsSilent()) << "the warm-up play is not heard";
    EXPECT_FALSE(voice->GetGameObject().IsActiveSelf());

    auto result = Play("kNOCK", {.volume = 0.5f, .pitch = 2});
    EXPECT_TRUE(result.played && !result.scheduled && result.voice == voice);
    auto track = Listen(8).left;
    EXPECT_NEAR(track.Level(), 1 / 32.0, 0.001);
    EXPECT_NEAR(track.Frequency(), 2000, 10);
    control.StopGroup("Knock");

    // Equal bounds make the random value certain. By default it is added to the voice's own
    // volume, 0.5 + 0.25 = 0.75, while Replace drops the 0.5. Bus, group and master supply the
    // remaining 1/8.
    voice->useRandomVolume = true;
    voice->randomVolumeMin = voice->randomVolumeMax = 0.25f;
    voice->GetAudioSource().SetClip(Steady());
    EXPECT_FLOAT_EQ(Sample("Knock"), 0.75f / 8);
    voice->randomVolumeMode = RandomValueMode::Replace;
    EXPECT_FLOAT_EQ(Sample("Knock"), 0.25f / 8);

    // The delay is counted from the scheduled start, so sound begins at sample 237 + 1000 = 1237.
    // The voice loops, but noLoop holds it to one pass of the four-frame clip, which ends at 1236
    // + 4 * FrameSamples.
    result =
        Play("Knock", {.delay = float(Seconds(1000)), .scheduledStart = engine::AudioSettings::DspTime() + Seconds(237), .noLoop = true});
    EXPECT_TRUE(!result.played && result.scheduled);
    track = Listen(8).left;
    EXPECT_EQ(track.FirstSounding(), 1237);
    EXPECT_EQ(track.LastSounding(), 1236 + 4 * FrameSamples);
    EXPECT_EQ(Errors() + Warnings(), 0);
}

// The log counts run on through the whole test, so each expected number includes the messages
// before it.
TEST_F(PlayTest, BadRequestsAreRefused) {
    AddLoops("Hum", {1});
    AddGroup("Empty");
    AddLoops("Hidden", {2});
    EXPECT_FALSE(Play("Hum"));
    EXPECT_EQ(Errors("isn't ready to play \"Hum\""), 1);
    Wake();
    groups.FindSoundGroup("Hidden")->GetGameObject().SetActive(false);

    // These four are refused silently: the total stays at the one error logged before Wake. The
    // placeholder name below does log an error, and an unknown group logs a warning that names the
    // object too.
    for (auto name : {std::string_view(), AudioNames::None, std::string_view("Empty"), std::string_view("Hidden")})
        EXPECT_FALSE(Play(name));
    EXPECT_EQ(Errors() + Warnings(), 1);
    EXPECT_FALSE(Play(AudioNames::Placeholder));
    EXPECT_EQ(Errors(), 2);
    EXPECT_FALSE(sounds.PlaySoundFollowing("Roar", ObjectAt(0, "Guppy")));
    EXPECT_EQ(Warnings("\"Roar\". It was requested for \"Guppy\""), 1);
    manager->settings.loggingDisabled = true;
    EXPECT_FALSE(Play("Roar"));
    EXPECT_EQ(Warnings(), 1);
    EXPECT_TRUE(Listen(2).left.IsSilent());

    // At pitch 0 the clip would not advance to its end, so the play is accepted but has to be
    // ended by other means.
    EXPECT_TRUE(Play("Hum", {.pitch = 0}));
    Listen(4);
    EXPECT_FALSE(groups.IsGroupPlaying("Hum")) << "a pitch of 0 ends the play";
}

// AddLoops sets the group to take its voices in turn. A quarter of a second without a play brings
// the turn back to the first voice, so 1 follows although 4 was due.
TEST_F(PlayTest, EachVoiceHasOneTurnInACycleAndIdlenessBeginsANewOne) {
    auto group = AddLoops("Bubble", {1, 2, 4}, {.resetTurnWhenIdle = true, .resetTurnDelay = 0.25f});
    Wake();
    for (float value : {1, 2, 4, 1, 2}) EXPECT_EQ(Sample("Bubble"), value);
    Listen(FramesPerSecond / 4);
    EXPECT_EQ(Sample("Bubble"), 1);
    EXPECT_EQ(Sample("Bubble", {.variationName = "4"}), 4);
    EXPECT_EQ(Sample("Bubble"), 2) << "a request by name takes no turn";
    EXPECT_EQ(Sample("Bubble"), 4);

    // The idle wait starts a fresh cycle, so each three samples below are one whole cycle.
    group->voiceChoiceMode = VoiceChoiceMode::Random;
    Listen(FramesPerSecond / 4);
    float last = 0;
    for (int cycle = 0; cycle < 10; ++cycle) {
        std::vector heard = {Sample("Bubble"), Sample("Bubble"), Sample("Bubble")};
        EXPECT_THAT(heard, UnorderedElementsAre(1, 2, 4));
        // The exchange yields the last voice of the previous cycle while storing this one's, so no
        // voice may play twice running across the border. The initial 0 matches no voice.
        EXPECT_NE(heard.front(), std::exchange(last, heard.back()));
    }
}

// The two plays come before any frame has run, so a voice must count as busy from the moment it is
// granted. The second request therefore moves on to voice 2, and 1 + 2 = 3 is heard.
TEST_F(PlayTest, BusyVoicesArePassedOverEvenWithinOneFrame) {
    auto group = AddLoops("Bubble", {1, 2, 4});
    Wake();
    group->voices[1]->alternativeName = "Middle";
    EXPECT_TRUE(Play("Bubble", {.variationName = "1"}));
    EXPECT_TRUE(Play("Bubble"));
    EXPECT_EQ(Heard(), 3);
    // The alternative name finds voice 2, which is busy, and that shortage is logged. No voice is
    // called "Last", so that request fails without a message.
    EXPECT_FALSE(Play("Bubble", {.variationName = "Middle"}));
    EXPECT_FALSE(Play("Bubble", {.variationName = "Last"}));
    EXPECT_EQ(Messages("no free voice named \"Middle\""), 1);
    EXPECT_EQ(Messages("Last"), 0) << "only a shortage is logged unasked";
    EXPECT_TRUE(Play("Bubble"));
    EXPECT_FALSE(Play("Bubble"));
    EXPECT_EQ(Messages("none of its 3 voices"), 1);
    EXPECT_EQ(Heard(), 7);

    group->voiceChoiceMode = VoiceChoiceMode::Random;
    // Only the voice just stopped is free, so even a random choice is forced. Passing over busy
    // voices again and again must not make the bag outgrow the group's three voices.
    for (int round = 0; round < 50; ++round) {
        group->voices[round % 3]->Stop();
        EXPECT_EQ(Play("Bubble").voice, group->voices[round % 3]);
        ASSERT_LE(groups.GetVariationBagCount("Bubble"), 3);
    }
}

// A voice with no clip or a zero chance still uses up its turn, which is why two silent samples
// come before each 4. A request doesn't move on to the next voice in its place.
TEST_F(PlayTest, AVoiceWithoutAClipOrAChanceOnlyLosesItsTurn) {
    auto group = AddLoops("Splash", {1, 2, 4});
    auto coin = AddLoops("Coin", {1});
    Wake();
    group->voices[0]->GetAudioSource().SetClip({});
    group->voices[1]->playChancePercent = 0;
    for (float value : {0, 0, 4, 0, 0, 4}) EXPECT_EQ(Sample("Splash"), value);
    group->voices[1]->playChancePercent = 100;
    // Six requests are more than the two usable voices can serve, yet the one without a clip must
    // stay inactive.
    for (int i = 0; i < 6; ++i) Play("Splash");
    EXPECT_FALSE(group->voices[0]->IsActive()) << "nor does it stand in for a busy one";

    // A chance of 25 percent in 400 tries gives 100 plays on average, with a standard deviation of
    // about 9, so a margin of 30 rarely fails by luck. Stopping the group each time keeps its only
    // voice from being refused as busy.
    coin->voices[0]->playChancePercent = 25;
    int played = 0;
    for (int i = 0; i < 400; ++i) {
        played += bool(Play("Coin"));
        control.StopGroup("Coin");
    }
    EXPECT_NEAR(played, 100, 30);
}

// A retrigger percentage of 0 lets the single looping voice restart at once, so the limit alone
// decides. Requests come in each frame, and if refused ones restarted the count, nothing after the
// first would be granted.
TEST_F(PlayTest, ARetriggerLimitCountsFromTheLastGrantedRequest) {
    AddLoops("Frames", {1}, {.retriggerPercent = 0, .retriggerLimitMode = RetriggerLimitMode::Frames, .retriggerMinFrames = 3});
    AddLoops("Seconds", {1}, {.retriggerPercent = 0, .retriggerLimitMode = RetriggerLimitMode::Seconds, .retriggerMinSeconds = 0.05f});
    Wake();
    // Both limits run out within four frames, so nothing that happened earlier can hold back the
    // first request of a row.
    Listen(4);
    // With a minimum of 3 frames, frames 0, 3 and 6 are granted. Three frames are still too short
    // for 0.05 seconds, so the second group is granted at 0, 4 and 8.
    for (auto [name, expected] : {std::pair("Frames", "x..x..x.."), {"Seconds", "x...x...x"}}) {
        std::string granted;
        for (int frame = 0; frame < 9; ++frame) {
            granted += Play(name) ? 'x' : '.';
            Listen(1);
        }
        EXPECT_EQ(granted, expected);
    }
}

// The clip lasts four frames and a voice may restart after 50 percent. One frame in, at 25
// percent, the request is refused; after two frames the playing voice may start over.
TEST_F(PlayTest, AGroupAtItsLimitRestartsAVoiceThatHasPlayedEnough) {
    auto group = AddGroup("Drip", {.retriggerPercent = 50, .limitVoices = true, .maxVoices = 1});
    for (auto name : {"A", "B"}) SoundObjects::CreateVoice(*group, name, {.clip = Counting(4 * FrameSamples)});
    Wake();
    auto first = Play("Drip").voice;
    Listen(1);
    EXPECT_FALSE(Play("Drip"));
    EXPECT_EQ(Messages("limit of voices"), 1);
    Listen(1);
    // Naming the idle voice doesn't help, since it would be a second voice beyond the limit of
    // one. The unnamed request gets the voice that is already playing, from the clip's first
    // sample.
    EXPECT_FALSE(Play("Drip", {.variationName = first->GetName() == "A" ? "B" : "A"}));
    EXPECT_EQ(Play("Drip").voice, first);
    EXPECT_EQ(Listen(1).left, Counted(0, FrameSamples, FrameSamples));
}

/// A bus for three voices: an old and near one, a far one, and a new and unimportant one.
struct FullBusTest : PlayingTest {
    // The group importances 7, 5 and 3 run opposite to the start order's newest-first, so the
    // oldest voice is also the most important. The listener at x = 10 puts Old 2 away and Far 9
    // away.
    FullBusTest() {
        auto index = AddBus("Effects");
        AddLoops("Old", {1}, {.busIndex = index, .importance = 7});
        AddLoops("Far", {2}, {.busIndex = index, .importance = 5});
        minor = AddLoops("Minor", {4}, {.busIndex = index, .importance = 3});
        newcomer = AddLoops("New", {8, 16}, {.busIndex = index});
        bus = LimitBus("Effects", 3, StopOldest);
        Add<engine::AudioListener>()->GetTransform().SetPosition({10, 0, 0});
        Wake();
    }
    // Brings the bus to exactly its limit of three. The frames between the plays give the voices
    // different ages, so this order decides which one is oldest.
    void Fill() {
        control.StopAllGroups();
        sounds.PlaySoundFollowing("Old", ObjectAt(12));
        Listen(1);
        sounds.PlaySoundFollowing("Far", ObjectAt(1));
        Listen(1);
        // not yet started, and still the newest
        sounds.PlaySoundAtTransform("Minor", ObjectAt(99));
    }

    Ref<SoundGroup> minor;
    Ref<SoundGroup> newcomer;
    Ref<SoundBus> bus;
};

// Each sum tells who gave way: Old is 1, Far 2, Minor 4 and the newcomer 8. An equally important
// newcomer may take a place, so 3 displaces Minor and 2 is refused. With Minor protected, Far's
// importance of 5 is the bar. StopFarthest takes Far, although Minor was placed farther off but
// has not started yet.
TEST_F(FullBusTest, TheLimitActionChoosesTheVoiceThatGivesWay) {
    struct Case {
        VoiceLimitAction action;
        int importance;
        bool isMinorProtected;
        float heard;
    };
    // clang-format off
    const Case cases[] = {
        {StopOldest,         0, false, 8 + 4 + 2},
        {DoNothing,          9, false, 4 + 2 + 1},
        {StopFarthest,       0, false, 8 + 4 + 1},
        {StopLeastImportant, 9, false, 8 + 2 + 1},
        {StopLeastImportant, 3, false, 8 + 2 + 1},
        {StopLeastImportant, 2, false, 4 + 2 + 1},
        {StopLeastImportant, 5, true,  8 + 4 + 1},
        {StopLeastImportant, 4, true,  4 + 2 + 1},
    };
    // clang-format on
    manager->settings.stolenVoiceFadeTime = 0;
    for (auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        bus->limitAction = row.action;
        newcomer->importance = row.importance;
        minor->protectedFromStealing = row.isMinorProtected;
        Fill();
        // The three old voices add up to 7, so a sum above 8 means that the newcomer got in.
        EXPECT_EQ(bool(Play("New", {.variationName = "8"})), row.heard > 8);
        EXPECT_EQ(bus->playingVoiceIds.Count(), 3);
        EXPECT_EQ(Heard(), row.heard);
    }
    bus->limitAction = StopOldest;
    Fill();
    EXPECT_TRUE(Play("Old", {.variationName = "1"})) << "the stolen voice itself is free";
    EXPECT_EQ(Heard(), 7);
}

// Eight frames are half of the 0.25 second fade. Old is then at 0.5, and 8 + 4 + 2 + 0.5 = 14.5.
TEST_F(FullBusTest, OneStolenVoiceFadesOutAtATime) {
    manager->settings.stolenVoiceFadeTime = 0.25f;
    Fill();
    Play("New");
    EXPECT_NEAR(Listen(8).left.back(), 14.5f, 0.01f);
    Play("New");
    // The second theft turns to Far, and Old is dropped at once instead of fading on: the four
    // voices are both new ones, Minor and the fading Far. Halfway through its fade, Far adds 1.
    EXPECT_EQ(bus->playingVoiceIds.Count(), 4);
    EXPECT_NEAR(Listen(8).left.back(), 16 + 8 + 4 + 1, 0.01f);
    control.PauseBus("Effects");
    control.UnpauseBus("Effects");
    EXPECT_EQ(Heard(), 16 + 8 + 4) << "a pause doesn't save it";

    // Far is already on its way out, so it is ended in place of Old, which StopOldest would
    // otherwise choose.
    Fill();
    fades.FadeOutGroup("Far", 5);
    Play("New", {.variationName = "8"});
    EXPECT_EQ(Heard(), 8 + 4 + 1) << "a voice that was fading out makes room enough";
    // With all three voices on the bus fading out, one new play silences them all, and only Far's
    // 2 remains.
    fades.FadeOutGroup("Old", 5);
    fades.FadeOutGroup("Minor", 5);
    fades.FadeOutGroup("New", 5);
    EXPECT_EQ(Sample("Far"), 2);
}

// Voice 2 keeps its default importance, which stands above the 4 given to voice 1. It can
// therefore interrupt voice 1, while voice 1 cannot take over from it.
TEST_F(PlayTest, OneAtATimeOnlyAnEquallyImportantVoiceInterrupts) {
    auto group = AddLoops("Speech", {1, 2, 4}, {.playMode = GroupPlayMode::OneAtATime, .interruptFadeTime = 0.25f});
    Wake();
    group->voices[0]->interruptImportance = 4;
    group->voices[2]->uninterruptible = true;
    for (auto [name, heard] : {std::pair("1", 1), {"2", 2}, {"1", 2}}) {
        Play("Speech", {.variationName = name});
        EXPECT_EQ(Heard(), heard);
    }
    group->fadeInterrupted = true;
    // After eight frames voice 2 is halfway through its interrupt fade and adds 1 to the 4.
    EXPECT_TRUE(Play("Speech", {.variationName = "4"}));
    EXPECT_NEAR(Listen(8).left.back(), 5, 0.01f);
    // Even an importance of 9 cannot end an uninterruptible voice. Ten more frames outlast the old
    // fade, which leaves exactly 4.
    group->voices[0]->interruptImportance = 9;
    EXPECT_FALSE(Play("Speech", {.variationName = "1"}));
    EXPECT_EQ(Listen(10).left.back(), 4);
}

TEST_F(PlayTest, AVoiceIsPlacedAndCulledByItsOrigin) {
    auto group = AddLoops("Fin", {1});
    Add<engine::AudioListener>();
    manager->settings.cullOutOfRangeMode = CullMode::Always;
    Wake();
    auto& voice = *group->voices[0];
    auto& fish = ObjectAt(30);
    // Moves the object by 1 before reading the voice, so a following voice differs from one left
    // where it started. Stopping it frees the group's only voice for the next case.
    auto placeAfterMove = [&] {
        fish.SetPosition(fish.Position() + Vector3{1, 0, 0});
        Listen(1);
        auto x = voice.GetTransform().Position().x;
        voice.Stop();
        return x;
    };
    // The first voice stays at 30 while the fish moves to 31. The following one moves with it to
    // 32, and one given a bare position is placed at 900, farther out than the object refused
    // below.
    sounds.PlaySoundAtTransform("Fin", fish);
    EXPECT_EQ(placeAfterMove(), 30);
    sounds.PlaySoundFollowing("Fin", fish);
    EXPECT_EQ(placeAfterMove(), 32);
    sounds.PlaySoundAtPosition("Fin", {900, 0, 0});
    EXPECT_EQ(placeAfterMove(), 900);

    EXPECT_FALSE(sounds.PlaySoundAtTransform("Fin", ObjectAt(501)));
    // A factor of 0 turns culling off for the group, even though the manager's mode is Always.
    group->cullFactor = 0;
    EXPECT_TRUE(sounds.PlaySoundAtTransform("Fin", ObjectAt(501)));
}

// The linked groups get the request's volume as well: (1 + 2 + 4) * 0.5 = 3.5. Echo, linked only
// from Drops, would add another 4, so links are not followed further.
TEST_F(PlayTest, LinkedGroupsStartOnceWithTheSameRequestAndTheEventFires) {
    auto splash = AddLoops("Splash", {1}, {.linkedStartGroups = {"Drops", "Wave"}});
    AddLoops("Drops", {2}, {.linkedStartGroups = {"Echo"}});
    AddLoops("Wave", {4});
    AddLoops("Echo", {8});
    Wake();
    EXPECT_EQ(Heard(), 0);
    splash->fireEventOnPlay = true;
    splash->playEventName = "Wet";
    manager->Events().CreateCustomEvent("Wet");
    // Read before the play, because sampling runs frames and the event must fire within the
    // request itself.
    auto frame = engine::Time::FrameCount();
    EXPECT_EQ(Sample("Splash", {.volume = 0.5f}), 3.5f);
    EXPECT_EQ(manager->Events().FindCustomEvent("Wet")->lastFiredFrame, frame);

    // One linked group now joins Splash, for 1 + 2 = 3 or 1 + 4 = 5.
    splash->linkedStartMode = LinkedGroupMode::OneAtRandom;
    std::set<float> heard;
    for (int i = 0; i < 16; ++i) heard.insert(Sample("Splash"));
    EXPECT_THAT(heard, ElementsAre(3, 5));
}

// The voice loops, yet the routine ends it after one pass of the four-frame clip and only then
// calls back.
TEST_F(PlayTest, AWaitingRoutineCallsBackAfterOnePassThroughTheClip) {
    AddLoops("Hum", {1});
    Wake();
    int calls = 0;
    auto routine = manager->StartCoroutine(SoundPlayer::PlaySoundFollowingAndWait("Hum", ObjectAt(0), {}, [&] { ++calls; }));
    // The only voice is busy, so this routine finishes at once without its callback, which would
    // have added 10.
    EXPECT_FALSE(manager->StartCoroutine(SoundPlayer::PlaySoundAndWait("Hum", {}, [&] { calls += 10; }))->IsRunning());
    EXPECT_EQ(Listen(4).left.back(), 1);
    EXPECT_EQ(calls, 0);
    EXPECT_TRUE(Listen(4).left.IsSilent());
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(routine->IsRunning());
}

// A play that can't be heard still counts as granted. Hum is both muted and shut out by the soloed
// group, and two messages are expected.
TEST_F(PlayTest, ALoggedGroupTellsWhyItIsNotHeard) {
    AddLoops("Hum", {1}, {.muted = true, .loggingEnabled = true});
    AddLoops("Solo", {2}, {.soloed = true});
    Wake();
    EXPECT_EQ(Messages(), 0) << "the warm-up play is not logged";
    EXPECT_TRUE(Play("Hum") && Play("Solo"));
    EXPECT_EQ(Heard(), 2);
    EXPECT_EQ(Messages("\"Hum\" is not heard"), 2);
    EXPECT_EQ(Messages("\"Solo\""), 0);
}

// The counter is static because the hooks are plain function pointers, which a capturing lambda
// can't become. The group name is too long for the usual inline string buffers, so copying it into
// a string would show up as an allocation.
TEST_F(PlayTest, PlayingByNameAllocatesNothing) {
    static int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    auto bus = AddBus("Effects");
    auto name = "Bubbles that rise from the air stone";
    AddLoops(name, {1, 2, 4, 8}, {.busIndex = bus, .linkedStartGroups = {"Echo"}})->voiceChoiceMode = VoiceChoiceMode::Random;
    AddLoops("Echo", {1, 2, 4}, {.busIndex = bus, .resetTurnWhenIdle = true});
    LimitBus("Effects", 3, StopOldest);
    // Writing a shortage message would allocate and spoil the count.
    manager->settings.logVoiceShortage = false;
    Wake();
    // Proves that the hook is counting, since otherwise the zero expected below would mean
    // nothing.
    ASSERT_GT(allocations, 0);
    // the first round lets the manager's list of busy voices grow
    for (int round = 0; round < 2; ++round) {
        int allocated = 0;
        for (int i = 0; i < 40; ++i) {
            // Only the request is measured, not the frame that follows. Every fifth request names
            // voice 4, which may be busy, so only that one may be refused.
            auto before = allocations;
            auto result = Play(name, {.variationName = i % 5 ? "" : "4"});
            allocated += allocations - before;
            EXPECT_TRUE(result || i % 5 == 0);
            Listen(1);
        }
        EXPECT_TRUE(round == 0 || allocated == 0) << allocated;
    }
}

}
}
