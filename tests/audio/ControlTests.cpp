/*
 * Tests stopping, pausing, fading and pitch glides, then groups that are created and deleted while
 * the game runs. Many voices sound a constant power of two, so one heard sum tells exactly which
 * of them play and at what volume. `ControlTest` starts five such voices, `RuntimeGroupTest`
 * builds group definitions, and `AnySequenceTest` runs random operations on groups made from them
 * and checks limits after each step. Callbacks that change the very group that calls them are a
 * recurring theme.
 */
#include "PlayingTest.h"
#include "audio/control/BusControl.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/support/AudioNames.h"
#include "engine/audio/AudioFilters.h"
#include "engine/scene/Prefab.h"
#include "engine/scene/Random.h"
#include <random>

namespace game {
namespace {

using testing::ElementsAre;
// Every comparison with it is false, so a check such as "below the minimum or above the maximum"
// would let it through.
constexpr float NaN = std::numeric_limits<float>::quiet_NaN();

/// "Fin" and "Gill" are on a bus, "Hum" is not. The voices 1, 4 and 8 belong to the fish.
struct ControlTest : PlayingTest {
    // Groups and buses are added before `Wake`, and the voices start after it.
    ControlTest() {
        auto bus = AddBus("Body");
        fin = AddLoops("Fin", {1, 2}, {.busIndex = bus});
        AddLoops("Gill", {4}, {.busIndex = bus});
        AddLoops("Hum", {8, 16});
        Wake();
        StartAll();
    }
    // Brings the five voices back to a known state, so a test can call it again between its parts.
    // The sum 1 + 2 + 4 + 8 + 16 = 31 proves that all of them play.
    void StartAll() {
        control.StopAllGroups();
        sounds.PlaySoundFollowing("Fin", fish, {.variationName = "1"});
        sounds.PlaySoundFollowing("Fin", ObjectAt(1), {.variationName = "2"});
        sounds.PlaySoundAtTransform("Gill", fish);
        sounds.PlaySoundAtTransform("Hum", fish, {.variationName = "8"});
        Play("Hum", {.variationName = "16"});
        EXPECT_EQ(Heard(), All);
    }
    // Returns only the last sample of the left channel, the level at the end of that time.
    static float HeardAfter(float seconds) { return Listen(int(seconds * FramesPerSecond)).left.back(); }

    static constexpr int All = 31;
    engine::Transform& fish = ObjectAt(0);
    Ref<SoundGroup> fin;
};

TEST_F(ControlTest, EachScopeStopsPausesAndResumesItsVoicesOnly) {
    // `voices` is the sum of the values that the three operations should reach.
    struct Scope {
        int voices;
        std::function<void()> stop, pause, unpause;
    };
    auto& c = control;
    auto& b = manager->BusVoices();
    // clang-format off
    const Scope scopes[] = {
        {1 + 2,     [&] { c.StopGroup("fin"); },                   [&] { c.PauseGroup("fin"); },                   [&] { c.UnpauseGroup("fin"); }},
        {1 + 2 + 4, [&] { c.StopBus("Body"); },                    [&] { c.PauseBus("Body"); },                    [&] { c.UnpauseBus("Body"); }},
        {All,       [&] { c.StopEverything(); },                   [&] { c.PauseEverything(); },                   [&] { c.UnpauseEverything(); }},
        {1,         [&] { c.StopGroupOfTransform(fish, "Fin"); },  [&] { c.PauseGroupOfTransform(fish, "Fin"); },  [&] { c.UnpauseGroupOfTransform(fish, "Fin"); }},
        {1 + 4,     [&] { b.StopBusOfTransform(fish, "Body"); },   [&] { b.PauseBusOfTransform(fish, "Body"); },   [&] { b.UnpauseBusOfTransform(fish, "Body"); }},
        {1 + 4 + 8, [&] { c.StopAllOfTransform(fish); },           [&] { c.PauseAllOfTransform(fish); },           [&] { c.UnpauseAllOfTransform(fish); }},
    };
    // clang-format on
    for (auto& scope : scopes) {
        // The trace gives the scope's position in the list.
        SCOPED_TRACE(&scope - scopes);
        StartAll();
        scope.pause();
        EXPECT_EQ(Heard(), All - scope.voices);
        scope.unpause();
        EXPECT_EQ(Heard(), All);
        // Resuming after a stop must bring nothing back, since stopped voices are not paused ones.
        // For "Fin" that leaves 31 - 3 = 28.
        scope.stop();
        scope.unpause();
        EXPECT_EQ(Heard(), All - scope.voices);
    }
    // Group names ignore case, as "fin" shows, so it causes no warning.
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(ControlTest, UnknownNamesAndBadValuesAreLoggedAndChangeNothing) {
    int calls = 0;
    FadeEnding ending{.done = [&] { ++calls; }, .stop = true};
    // Runs the operation and tells whether it logged exactly these numbers of errors and warnings.
    auto logs = [&](int errors, int warnings, std::function<void()> operation) {
        auto before = std::pair(Errors(), Warnings());
        operation();
        return std::pair(Errors() - errors, Warnings() - warnings) == before;
    };
    EXPECT_TRUE(logs(0, 1, [&] { control.StopGroup("Roar"); }));
    EXPECT_TRUE(logs(1, 0, [&] { control.PauseGroup("Roar"); }));
    EXPECT_TRUE(logs(0, 1, [&] { control.StopGroupOfTransform(fish, "Roar"); }));
    EXPECT_TRUE(logs(0, 0, [&] { control.StopVoicesOlderThan("Roar", 0); }));
    // Bus names respect case, so "body" is unknown although "Body" exists.
    EXPECT_TRUE(logs(0, 1, [&] { control.StopBus("body"); }));
    EXPECT_TRUE(logs(0, 1, [&] { control.PauseBus("body"); }));
    // The placeholder name is skipped without a log.
    EXPECT_TRUE(logs(0, 0, [&] { control.StopGroup(AudioNames::Placeholder); }));
    EXPECT_TRUE(logs(0, 0, [&] { control.StopBus(AudioNames::Placeholder); }));
    EXPECT_TRUE(logs(0, 1, [&] { fades.FadeOutGroup("Roar", 1); }));
    EXPECT_TRUE(logs(1, 0, [&] { fades.FadeGroupVolume("Roar", 0, 0.2f, ending); }));
    EXPECT_TRUE(logs(0, 0, [&] { fades.FadeBusVolume("body", 0, 0.2f, ending); }));
    // An unknown bus in a volume fade is reported as a plain message, neither a warning nor an
    // error.
    EXPECT_EQ(Messages("\"body\""), 1);
    EXPECT_TRUE(logs(1, 0, [&] { fades.GlideGroupPitch("Roar", 1, 0.2f, ending.done); }));
    EXPECT_TRUE(logs(1, 0, [&] { runtime.DeleteGroup("Roar"); }));
    // A pitch offset of 3.1 is just too large, and so is a volume of 3.1 / 3, about 1.03. The time
    // of 0 would make a wrongly accepted value take effect at once.
    for (float bad : {-3.1f, 3.1f, NaN}) {
        EXPECT_TRUE(logs(1, 0, [&] { fades.FadeGroupVolume("Fin", bad / 3, 0, ending); }));
        EXPECT_TRUE(logs(1, 0, [&] { fades.FadeBusVolume("Body", bad / 3, 0, ending); }));
        EXPECT_TRUE(logs(1, 0, [&] { fades.GlideGroupPitch("Fin", bad, 0, ending.done); }));
    }
    // Neither a level nor a callback may show a trace of the refused calls, even over several
    // frames.
    EXPECT_THAT(Listen(20).left, testing::Each(All));
    EXPECT_EQ(calls, 0);
}

TEST_F(ControlTest, ASoundThatAStopStartsSurvivesThatStop) {
    // "Hum" is silenced first, so that the later 16 can only come from the callback.
    control.StopGroup("Hum");
    // Voice 1 raises this event while `StopAllGroups` is still at work. The voice started by it
    // must not be caught by the same stop.
    fin->voices[0]->finished.Add(Calling([&] { Play("Hum", {.variationName = "16"}); }));
    control.StopAllGroups();
    EXPECT_EQ(Heard(), 16);
    // "Fin" no longer plays, so this stop raises no event that would start the sound again.
    control.StopAllGroups();
    EXPECT_EQ(Heard(), 0);
}

TEST_F(ControlTest, VoicesEndByAgeOrByAFadeOut) {
    // Voice 2 starts anew in the current frame, while voice 1 keeps its age. An age limit of 0
    // therefore stops only voice 1.
    fin->voices[1]->Stop();
    Play("Fin", {.variationName = "2"});
    control.StopVoicesOlderThan("Fin", 0);
    EXPECT_EQ(Heard(), All - 1) << "a voice of this very frame has no age";
    // No voice of "Hum" is over a second old, so 8 + 16 = 24 stay at full level.
    control.FadeOutVoicesOlderThan("Hum", 1, 0.5f);
    manager->BusVoices().FadeOutBusVoicesOlderThan("Body", 0.04f, 0.5f);
    // Of the bus's voices only "Gill" is old enough. Halfway through its fade it gives 2, so the
    // sum is 24 + 2 + 2 = 28.
    EXPECT_NEAR(HeardAfter(0.25f), 24 + 2 + 4 / 2.0f, 0.01f);

    StartAll();
    // A fade that takes no time stops the voice immediately.
    fades.FadeOutGroupOfTransform(fish, "Fin", 0);
    EXPECT_EQ(Heard(), All - 1);
    fades.FadeOutAllOfTransform(fish, 0.5f);
    // The fish still has 4 + 8 = 12, now at half level, beside the 2 + 16 = 18 of others: 24 in
    // all.
    EXPECT_NEAR(HeardAfter(0.25f), 18 + 12 / 2.0f, 0.01f);
    EXPECT_EQ(HeardAfter(0.5f), 18);
    // The faded voices have really ended and are not just silent.
    EXPECT_THAT(groups.GetPlayingVoices(), testing::SizeIs(2));
}

TEST_F(ControlTest, AGroupCallsBackBeforeItIsStoppedAndRestoredAndABusAfterwards) {
    std::vector<std::pair<float, bool>> seen;
    // Records the volume and whether "Fin" still plays, at the moment of the callback.
    auto note = [&](float volume) { seen.emplace_back(volume, groups.IsGroupPlaying("Fin")); };
    // The two flags ask for a stop and for the old volume to be restored at the end.
    fades.FadeGroupVolume("Fin", 0.5f, 0.5f, {[&] { note(fin->volume); }, true, true});
    auto track = Listen(FramesPerSecond / 4).left;
    // Halfway from 1 to 0.5 the volume is 0.75, which gives 28 + 2.25 = 30.25.
    EXPECT_NEAR(track.back(), 28 + 3 * 0.75f, 0.01f);
    // `is_sorted` passes the later sample first, so this fails as soon as the level rises by more
    // than the small tolerance.
    EXPECT_TRUE(std::ranges::is_sorted(track, [](float later, float earlier) { return later > earlier + 1e-4f; }));
    EXPECT_EQ(HeardAfter(0.5f), 28);
    EXPECT_EQ(fin->volume, 1);

    StartAll();
    fades.FadeBusVolume("Body", 0.5f, 0.5f, {[&] { note(fin->GetBus()->volume); }, true, true});
    EXPECT_NEAR(HeardAfter(0.25f), 24 + 7 * 0.75f, 0.01f);
    EXPECT_EQ(HeardAfter(0.5f), 24);
    // The group's callback sees the target volume of 0.5 and a playing voice. The bus's callback
    // sees the restored volume of 1 and a stopped one.
    EXPECT_THAT(seen, ElementsAre(std::pair(0.5f, true), std::pair(1.0f, false)));
}

TEST_F(ControlTest, AFadeToZeroStopsOnlyIfTheManagerSaysSo) {
    // The order matters: the first round must leave the voices playing, because the second one
    // fades the same voices without starting them again.
    for (bool stops : {false, true}) {
        manager->settings.stopGroupWhenFadedToZero = manager->settings.stopBusWhenFadedToZero = stops;
        fades.FadeGroupVolume("Hum", 0, 0.125f, {.restoreVolume = true});
        fades.FadeBusVolume("Body", 0, 0.125f, {.restoreVolume = true});
        // Without the setting the voices go on at zero, and the restored volumes make all 31
        // audible again.
        EXPECT_EQ(HeardAfter(0.25f), stops ? 0 : All);
    }
}

TEST_F(ControlTest, ANewFadeReplacesTheRunningOneAndACallbackMayStartTheNext) {
    std::string calls;
    // Both would stop their voices at the end. Being replaced, they must neither do that nor call
    // back.
    fades.FadeGroupVolume("Hum", 0, 0.25f, {[&] { calls += "replaced"; }, true});
    fades.FadeBusVolume("Body", 0, 0.25f, {[&] { calls += "replaced"; }, true});
    Listen(2);
    // This fade of 0.1 seconds has finished before any further frame, just as the one of 0 seconds
    // on the bus has.
    fades.FadeGroupVolume("HUM", 0.5f, 0.1f, {[&] { calls += 'a'; }});
    fades.FadeBusVolume("Body", 0.25f, 0, {[&] { calls += 'b'; }});
    EXPECT_EQ(calls, "ab");
    // 24 * 0.5 + 7 * 0.25 = 13.75, so the voices of the replaced fades still play.
    EXPECT_EQ(HeardAfter(0.5f), 24 * 0.5f + 7 * 0.25f);

    // The next fade of the same group starts inside the callback of the one that is ending. It
    // must not be wiped out when that one finishes; it then stops "Hum" itself.
    fades.FadeGroupVolume("Hum", 0, 0.125f, {[&] { fades.FadeGroupVolume("Hum", 1, 0.125f, {[&] { calls += 'c'; }, true}); }});
    EXPECT_EQ(HeardAfter(0.5f), 7 * 0.25f);
    EXPECT_EQ(manager->Levels().GetGroupVolume("Hum"), 1);

    fades.FadeGroupVolume("Fin", 0, 0.25f, {[&] { calls += "deleted"; }});
    fades.FadeBusVolume("Body", 0, 0.25f, {[&] { calls += "deleted"; }});
    fades.GlideGroupPitch("Fin", 1, 0.25f, [&] { calls += "deleted"; });
    // Deleting the group and the bus drops their running fades and the glide, together with the
    // callbacks.
    runtime.DeleteGroup("Fin");
    manager->Buses().DeleteBus("Body");
    // "Gill" has lost its bus and with it the factor 0.25, so it sounds at its full 4.
    EXPECT_EQ(HeardAfter(0.5f), 4);
    EXPECT_EQ(calls, "abc");
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(PlayingTest, AGroupOrABusGlidesToItsNewPitch) {
    SoundObjects::CreateVoice(*AddGroup("Pump", {.busIndex = AddBus("Loops")}), "Tone", {.clip = Tone(1000), .loop = true});
    Wake();
    std::string calls;
    fades.GlideGroupPitch("Pump", 1, 1, [&] { calls += 'a'; });
    // With no voice to glide, the callback comes immediately.
    EXPECT_EQ(calls, "a") << "nothing plays";
    Play("Pump");
    Listen(1);
    fades.GlideGroupPitch("Pump", 2, 1, [&] { calls += 'b'; });
    // The pitch climbs from 1 to 2 in this half second, so the average frequency is 1500.
    EXPECT_NEAR(Listen(FramesPerSecond / 2).left.Frequency(), 1500, 30);
    fades.GlideGroupPitch("Pump", -0.5f, 0.25f, [&] { calls += 'c'; });
    // The new glide replaces the running one, which calls back at that moment.
    EXPECT_EQ(calls, "ab");
    Listen(FramesPerSecond / 4);
    EXPECT_EQ(calls, "abc");
    // Offsets count from the present pitch: the replaced glide had reached 2, and 2 - 0.5 = 1.5.
    EXPECT_NEAR(Listen(8).left.Frequency(), 1500, 10);
    manager->BusVoices().GlideBusPitch("Loops", -1, 0.25f);
    // The bus takes the pitch from 1.5 to 0.5, which averages 1.
    EXPECT_NEAR(Listen(FramesPerSecond / 4).left.Frequency(), 1000, 40);
    fades.GlideGroupPitch("Pump", 0.5f, 0, [&] { calls += 'd'; });
    EXPECT_EQ(calls, "abcd");
    // The pitch of 0.5 that the bus glide left, plus 0.5, is 1 again.
    EXPECT_NEAR(Listen(8).left.Frequency(), 1000, 10);
}

TEST_F(ControlTest, TheRegistryTellsWhoPlaysWhere) {
    // The fish, and the object that voice 2 follows.
    Ref<engine::Transform> both[] = {&fish, fin->voices[1]->FollowTarget().Lock()};
    EXPECT_EQ(groups.GetVoicesOfTransform(fish).size(), 3u);
    // Voice 16 was started without a transform, so four of the five voices are found.
    EXPECT_EQ(groups.GetVoicesOfTransforms(both).size(), 4u);
    EXPECT_TRUE(groups.IsGroupTiedToTransform("Fin", *both[1]));
    EXPECT_FALSE(groups.IsGroupTiedToTransform("Hum", *both[1]));

    std::string calls;
    fin->allVariationsPlayed.Add(Calling([&] { calls += "replaced"; }));
    // Setting the handler replaces those added before, so raising the event gives just "set".
    groups.SetGroupAllPlayedHandler("Fin", Calling([&] { calls += "set"; }));
    fin->allVariationsPlayed.Raise();
    groups.ClearGroupAllPlayedHandler("Fin");
    fin->allVariationsPlayed.Raise();
    fin->voices[0]->finished.Add(Calling([&] { calls += "cleared"; }));
    // The handler on the voice is gone before the stop that would have raised its event.
    groups.ClearAllVoiceCallbacks();
    control.StopGroup("Fin");
    EXPECT_EQ(calls, "set");

    groups.UnregisterSourcesUnder(*manager);
    // The two that remain belong to "Fin", which the stop above made idle.
    EXPECT_EQ(groups.GetAudioSources().size(), 2u) << "those of the idle voices";
    engine::Object::Destroy(&fin->GetGameObject());
    EXPECT_FALSE(groups.GroupExists("Fin") || groups.IsGroupPlaying("Fin") || Play("Fin"));
    // A new group may take the name of a destroyed one. It has no voices yet, so playing it fails,
    // but without an error.
    auto replacement = AddGroup("Fin");
    EXPECT_EQ(groups.FindSoundGroup("Fin"), replacement);
    EXPECT_FALSE(Play("Fin"));
    EXPECT_EQ(Errors(), 0);
}

struct RuntimeGroupTest : PlayingTest {
    /// The group has one variation, which sounds the value.
    static Ref<RuntimeGroupDefinition> Define(std::string name, float value, int weight = 1, std::string busName = {}) {
        // The definition and its variation are ordinary scene objects. The variation's object is a
        // child, named "Model", and that is also its variation name.
        auto definition = New<engine::GameObject>(std::move(name))->AddComponent<RuntimeGroupDefinition>();
        definition->busName = std::move(busName);
        auto model = New<engine::GameObject>("Model", &definition->GetTransform());
        auto source = model->AddComponent<engine::AudioSource>();
        source->SetClip(Steady(value));
        source->loop = true;
        definition->variations.push_back(model->AddComponent<RuntimeVariationDefinition>(SoundVoiceSettings{.weight = weight}));
        return definition;
    }
};

TEST_F(RuntimeGroupTest, ACreatedGroupPlaysAtOnceAndADeletedOneLeavesNothing) {
    // The spaces around the name are dropped when the group is created, so it is found as "Drip"
    // below.
    auto definition = Define(" Drip\t", 1, 3, "Effects");
    auto& variation = *definition->variations[0];
    variation.GetGameObject().AddComponent<engine::AudioLowPassFilter>()->SetEnabled(false);
    EXPECT_FALSE(variation.HasEnabledFilter());
    EXPECT_EQ(variation.GetGroupDefinition(), definition);
    // Before `Wake` the manager refuses to create groups and logs why.
    EXPECT_FALSE(runtime.CreateGroup(*definition));
    EXPECT_EQ(Errors("isn't ready"), 1);
    AddBus("Effects", 0.5f);
    // The saved volume is applied on creation, while the group's default volume stays 1.
    AudioPrefs::SaveGroupVolume("Drip", 0.25f);
    manager->settings.groupTemplate = New<engine::Prefab>("Template", [](engine::GameObject& object) { object.tag = "Sound"; });
    Wake();
    int changes = 0;
    groups.sourcesChanged.Add(Calling([&] { ++changes; }));

    auto transform = runtime.CreateGroup(*definition, {.creatorId = 7});
    ASSERT_TRUE(transform);
    EXPECT_EQ(runtime.FindGroupTransform("Drip"), transform.Get());
    EXPECT_EQ(transform->GetGameObject().tag, "Sound");
    auto group = groups.FindSoundGroup("Drip");
    EXPECT_TRUE(group->retriggerPercent == 50 && group->defaultVolume == 1 && group->userIds.Contains(7));
    // The filter was disabled in the definition, so the voice gets none.
    EXPECT_FALSE(group->voices[0]->GetLowPassFilter());
    // Reads the flag and resets it, so that the deletion below has to set it again.
    EXPECT_TRUE(std::exchange(groups.groupsChanged, false));
    // A weight of 3 makes three voices, so the fourth request adds nothing. The level is 3 * 0.25
    // * 0.5 = 0.375.
    for (int i = 0; i < 4; ++i) Play("Drip");
    EXPECT_EQ(Heard(), 3 * 0.25f * 0.5f);
    EXPECT_FALSE(runtime.CreateGroup(*definition, {.logIfExists = false}));
    // Group names ignore case, so this is a duplicate, and only this one is logged.
    EXPECT_FALSE(runtime.CreateGroup(*Define("DRIP", 1)));
    EXPECT_EQ(Errors("already"), 1);

    manager->Ducking().AddMusicDuckGroup({.groupName = "Drip"});
    runtime.DeleteGroup("drip");
    EXPECT_TRUE(Listen(2).left.IsSilent());
    // The reference still exists, but the object behind it has been destroyed.
    EXPECT_TRUE(groups.groupsChanged && groups.GetAudioSources().empty() && !engine::Alive(transform));
    EXPECT_FALSE(manager->Ducking().Find("Drip") || runtime.FindGroupTransform("Drip"));
    // One change for the creation and one for the deletion; the refused creations raise none.
    EXPECT_EQ(changes, 2);

    // An unknown bus causes a warning but not a refusal. The group plays without a bus, at 8 *
    // 0.25 = 2.
    runtime.CreateGroup(*Define("Drip", 8, 1, "Nowhere"));
    EXPECT_EQ(Warnings("Nowhere"), 1);
    EXPECT_EQ(Sample("Drip"), 8 * 0.25f);
}

TEST_F(RuntimeGroupTest, ACreatedGroupJoinsThePresentMutesAndSolos) {
    AddBus("Effects");
    AddLoops("Hum", {1});
    Wake();
    auto& muting = manager->Muting();
    // Creates a group of value 2 beside "Hum" with value 1 and returns what is heard: 1, 2 or 3
    // names the audible ones. It deletes the group again, so each call tests a fresh one.
    auto heardWith = [&](std::string busName) {
        runtime.CreateGroup(*Define("New", 2, 1, std::move(busName)));
        Play("Hum");
        Play("New");
        auto heard = Heard();
        runtime.DeleteGroup("New");
        return heard;
    };
    muting.MuteBus("Effects");
    EXPECT_EQ(heardWith("Effects"), 1);
    // The bus is still muted, yet its solo makes the new group audible and silences "Hum".
    muting.SoloBus("Effects");
    EXPECT_EQ(heardWith("Effects"), 2);
    EXPECT_EQ(Heard(), 1) << "the solo went with its only group";
    muting.SoloGroup("Hum");
    EXPECT_EQ(heardWith(""), 1);
    manager->Levels().SetMasterMuted(true);
    EXPECT_EQ(heardWith(""), 0);
}

TEST_F(RuntimeGroupTest, EveryCallbackMayStopOrDeleteItsOwnGroup) {
    Wake();
    auto definition = Define("Drip", 1, 2);
    definition->retriggerPercent = 0;
    // Each hook leads to the action by another route: a fade with and without time, a glide that
    // ends, a glide that is replaced, a deletion, and a stop.
    std::function<void(AudioCallback)> hooks[] = {[&](auto action) {
                                                      fades.FadeGroupVolume("Drip", 0, 0.125f, {action, true, true});
                                                  },
                                                  [&](auto action) {
                                                      fades.FadeGroupVolume("Drip", 0, 0, {action, true, true});
                                                  },
                                                  [&](auto action) { fades.GlideGroupPitch("Drip", 1, 0.125f, action); },
                                                  [&](auto action) {
                                                      fades.GlideGroupPitch("Drip", 1, 5, action);
                                                      // Replacing the first glide runs its callback in the
                                                      // middle of this call.
                                                      fades.GlideGroupPitch("Drip", 1, 5);
                                                  },
                                                  [&](auto action) {
                                                      groups.GetPlayingVoices()[0]->finished.Add(Calling(action));
                                                      // The callback runs during the deletion and may ask
                                                      // for the same deletion again.
                                                      runtime.DeleteGroup("Drip");
                                                  },
                                                  [&](auto action) {
                                                      for (auto& voice : groups.GetPlayingVoices()) voice->finished.Add(Calling(action));
                                                      Play("Drip");
                                                      // The line before may already have run the callback,
                                                      // which may have deleted the group.
                                                      if (groups.GroupExists("Drip")) control.StopGroup("Drip");
                                                  }};
    for (auto& hook : hooks)
        for (bool deletes : {false, true}) {
            SCOPED_TRACE(std::to_string(&hook - hooks) + (deletes ? " deletes" : " stops"));
            runtime.CreateGroup(*definition);
            ASSERT_TRUE(Play("Drip") && Play("Drip"));
            Listen(1);
            int calls = 0;
            hook([&] {
                // Only the first call acts. Several voices may report their end, and the stop
                // itself can cause more calls.
                if (calls++ > 0) return;
                if (deletes) runtime.DeleteGroup("Drip");
                else control.StopGroup("Drip");
            });
            // Ten frames have to be enough for the fade and the glide of 0.125 seconds to call
            // back.
            Listen(10);
            EXPECT_GT(calls, 0);
            EXPECT_TRUE(Listen(1).left.IsSilent());
            // The next round creates a group of the same name, so nothing may be left of this one.
            if (groups.GroupExists("Drip")) runtime.DeleteGroup("Drip");
        }
    EXPECT_EQ(Errors() + Warnings(), 0);
}

/// Random operations, some of them from callbacks, on groups whose every voice sounds the value 1.
struct AnySequenceTest : RuntimeGroupTest, testing::WithParamInterface<int> {
    static constexpr int BusLimit = 3;
    static constexpr int GroupLimit = 2;

    // The eight parameters combine four limit actions with and without a fade for stolen voices.
    // They also seed both sources of random numbers, so a failing case can be repeated.
    AnySequenceTest() {
        engine::Random::InitState(GetParam());
        AddBus("Effects");
        bus = LimitBus("Effects", BusLimit, VoiceLimitAction(GetParam() % 4));
        manager->settings.stolenVoiceFadeTime = GetParam() < 4 ? 0 : 0.125f;
        Wake();
        for (auto name : {"Limited", "Linked", "Chained", "Single"}) definitions.push_back(Define(name, 1, 3, "Effects"));
        definitions[0]->limitVoices = true;
        definitions[0]->maxVoices = GroupLimit;
        // Playing or ending "Linked" starts a sound of "Limited" as well, so the limits are also
        // tested by sounds that no operation asked for directly.
        definitions[1]->linkedStartGroups = definitions[1]->linkedEndGroups = {"Limited"};
        definitions[2]->playMode = GroupPlayMode::Chained;
        definitions[3]->playMode = GroupPlayMode::OneAtATime;
        for (auto& definition : definitions) runtime.CreateGroup(*definition);
    }

    // Performs one random operation on one of the four groups, which may have been deleted
    // earlier. Callbacks given to fades and voices call it again, so operations also happen in the
    // middle of others.
    void DoAnything() {
        auto& definition = *definitions[Draw(4)];
        auto& name = definition.GetGameObject().name;
        auto seconds = float(Draw(3)) * 0.0625f;
        auto anything = [this] {
            if (!isDone) DoAnything();
        };
        // Half of the draws, 10 to 19, match no case and go on to play a sound.
        switch (Draw(20)) {
            case 0: return control.StopGroup(name);
            case 1: return control.PauseGroup(name);
            case 2: return control.PauseBus("Effects");
            case 3: return control.UnpauseAllGroups();
            case 4: return control.UnpauseGroup(name);
            case 5: return fades.FadeOutGroup(name, seconds);
            case 6: return fades.FadeGroupVolume(name, 1, seconds, {anything, Draw(2) == 0});
            case 7: return runtime.DeleteGroup(name);
            case 8:
            case 9: runtime.CreateGroup(definition, {.logIfExists = false}); return;
        }
        auto result = Play(name, {.delay = seconds / 4, .variationName = Draw(4) ? "" : "Model", .noLoop = Draw(2) == 0});
        granted += bool(result);
        if (result && Draw(2)) result.voice->finished.Add(Calling(anything));
    }
    // The standard fixes the numbers of `mt19937`, and a plain remainder keeps the sequence the
    // same everywhere, which its distributions would not guarantee.
    int Draw(unsigned count) { return int(random() % count); }

    std::mt19937 random{unsigned(GetParam())};
    std::vector<Ref<RuntimeGroupDefinition>> definitions;
    Ref<SoundBus> bus;
    int granted = 0;
    bool isDone = false;
};

TEST_P(AnySequenceTest, NoLimitIsPassedAndEveryVoiceReturnsToItsPool) {
    // Beside the voices that the bus allows, one stolen voice may be fading out.
    auto fading = manager->settings.stolenVoiceFadeTime > 0 && bus->limitAction != VoiceLimitAction::DoNothing ? 1 : 0;
    float loudest = 0;
    for (int step = 0; step < 1500; ++step) {
        SCOPED_TRACE(step);
        DoAnything();
        // A frame passes in about a third of the steps, so several operations often fall into the
        // same frame.
        if (Draw(3) == 0) loudest = std::max(loudest, std::ranges::max(Listen(1).left));
        auto voices = groups.GetPlayingVoices();
        auto staying = std::ranges::count_if(voices, [](auto& voice) { return voice->GetFadeState() != VoiceFadeState::FadingOutToStop; });
        // All four groups are on this bus, so its own count has to match the voices that play.
        ASSERT_EQ(bus->playingVoiceIds.Count(), std::ssize(voices));
        ASSERT_LE(std::ssize(voices), BusLimit + fading);
        // Leaving out the voice that fades away, the bus limit holds strictly.
        ASSERT_LE(staying, BusLimit);
        ASSERT_LE(std::ranges::count(voices, "Limited", [](auto& voice) { return voice->GetGroupName(); }), GroupLimit);
        ASSERT_LE(std::ranges::count(voices, "Single", [](auto& voice) { return voice->GetGroupName(); }), 1);
    }
    // Guards against a run in which hardly anything played, where the limits would hold without
    // being tested.
    EXPECT_GT(granted, 100);
    // Each voice sounds 1, so this shows that the bus limit was actually reached.
    EXPECT_GE(loudest, BusLimit);
    EXPECT_LE(loudest, float(BusLimit + fading));

    // Callbacks that are still waiting must start nothing during the final stops.
    isDone = true;
    // the first stop may start linked sounds
    control.StopAllGroups();
    control.StopAllGroups();
    EXPECT_TRUE(Listen(2).left.IsSilent());
    EXPECT_TRUE(bus->playingVoiceIds.IsEmpty());
    // Idle voices with inactive objects and empty groups show that nothing has leaked out of the
    // pools.
    groups.ForEachVoice([](VoiceEntry& entry) {
        EXPECT_TRUE(entry.voice->IsReusable() && entry.voice->GetVoiceState() == VoiceState::Idle);
        EXPECT_FALSE(entry.voice->GetGameObject().IsActiveSelf());
        EXPECT_EQ(entry.voice->GetGroup()->GetActiveVoiceCount(), 0);
    });
    // Operations on a deleted group log this error, and no other error is allowed.
    EXPECT_EQ(Errors(), Errors("There is no sound group named"));
}
// The end of the range is not included, so the parameters are 0 to 7.
INSTANTIATE_TEST_SUITE_P(Seeds, AnySequenceTest, testing::Range(0, 8));

}
}
