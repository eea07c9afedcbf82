/*
 * Plays voices and groups through the mixer and compares the recorded samples with what the
 * settings call for, often sample by sample. A counting clip shows which part was played, a steady
 * one shows the volume, and a tone shows the pitch. Sounds are mostly set up before Wake, then
 * started by group name, and time passes only as frames are run. The numbers rest on 64 frames of
 * 750 samples in a second, so a fade of 0.25 seconds takes 16 frames. After a play the tests look
 * for a voice that is fully back in its pool, since leftover state would spoil the next one.
 */
#include "audio/AudioManagerCompanion.h"
#include "audio/clips/ResourceClips.h"
#include "audio/control/PlaybackControl.h"
#include "audio/groups/RuntimeGroups.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/voices/OcclusionDriver.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioListener.h"
#include "engine/scene/Random.h"
#include "engine/view/DebugLines.h"
#include "support/AudioFixture.h"
#include <numeric>
#include <sanitizer/allocator_interface.h>
#include <set>

namespace game {
namespace {

using SoundObjects::SourceSetup;
using testing::ElementsAre;

/// Lets a lambda listen to a voice or a group.
struct Listener : Shared {
    // The action may be empty, in which case the listener only counts. It can also be replaced
    // between plays, as the chain test does.
    explicit Listener(AudioCallback action = {}) : action(std::move(action)) {}
    void OnEvent() {
        // The call is counted before the action runs, so a call whose action throws is counted
        // too.
        ++calls;
        if (action) action();
    }
    void OnLoop(int count) {
        loops.push_back(count);
        OnEvent();
    }
    AudioCallback action;
    int calls = 0;
    std::vector<int> loops;
};

struct VoiceTest : AudioFixture {
    /// Adds a group of one voice, both of this name.
    Ref<SoundVoice> AddSound(std::string name, const SourceSetup& source, SoundVoiceSettings voice = {}, SoundGroupSettings group = {}) {
        // Voice and group share a name, so Start can find the voice through its group, and as the
        // group's only voice it is the one that plays.
        return SoundObjects::CreateVoice(*AddGroup(name, std::move(group)), name, source, std::move(voice));
    }
    SoundVoice& Start(const Ref<SoundVoice>& voice) { return StartVoice(voice->GetGroupName()); }
    Ref<Listener> ListenTo(Event<>& event, AudioCallback action = {}) {
        // The event is bound to the listener's address, and the listeners vector keeps a reference
        // to it. A growing vector moves the references but not the listeners, so the address stays
        // good.
        event.Add(Bind<&Listener::OnEvent>(listeners.emplace_back(New<Listener>(std::move(action))).Get()));
        return listeners.back();
    }
    Ref<Listener> ListenTo(Event<int>& event, AudioCallback action = {}) {
        event.Add(Bind<&Listener::OnLoop>(listeners.emplace_back(New<Listener>(std::move(action))).Get()));
        return listeners.back();
    }
    // A pooled voice is idle in every respect: it can be taken, its object and updater are off,
    // and its group no longer lists it as active. The voice's group must still exist, so a voice
    // that may have been destroyed has to be checked for that first.
    static bool IsPooled(const Ref<SoundVoice>& voice) {
        return !voice->IsActive() && voice->IsReusable() && !voice->GetGameObject().IsActiveSelf() && !voice->GetUpdater()->IsEnabled() &&
               !voice->GetGroup()->GetActiveVoiceIds().Contains(voice->GetInstanceId());
    }
    // Returns the greatest step between neighbouring samples, which is heard as a click when it is
    // large. A track of fewer than two samples gives 0.
    static float LargestJump(const Track& track) {
        float largest = 0;
        for (std::size_t i = 1; i < track.size(); ++i) largest = std::max(largest, std::abs(track[i] - track[i - 1]));
        return largest;
    }
    // Counts the samples that are not exactly 0, so even the faintest end of a fade counts as
    // sounding.
    static int SoundingSamples(const Track& track) { return int(track.size() - std::ranges::count(track, 0.0f)); }
    // Puts silence before the track and cuts as much off its end, so the length stays the same:
    // with 1440 samples of silence a track of 7500 keeps its first 6060.
    static Track Delayed(int silence, Track track) {
        track.insert(track.begin(), silence, 0);
        track.resize(track.size() - silence);
        return track;
    }

    std::vector<Ref<Listener>> listeners;
};

TEST_F(VoiceTest, APlaySoundsExactlyItsSamplesAndReturnsTheVoiceToItsPool) {
    constexpr int Frames = 10;
    constexpr int Size = Frames * FrameSamples;
    struct Case {
        Ref<SoundVoice> voice;
        SoundVoicePlayInfo play;
        Track expected;
    } cases[] = {
        {AddSound("Whole", {.clip = Counting(3000)}), {}, Counted(0, 3000, Size)},
        {AddSound("Shorter than a frame", {.clip = Counting(100)}), {}, Counted(0, 100, Size)},
        {AddSound("Backwards", {.clip = Counting(3000), .pitch = -1}), {}, Counted(3000, 0, Size)},
        {AddSound("Loop turned off", {.clip = Counting(1000), .loop = true}), {.forceNoLoop = true}, Counted(0, 1000, Size)},
        {AddSound("Delayed", {.clip = Counting(1000)}, {.useRandomDelay = true, .randomDelayMin = 0.01f, .randomDelayMax = 0.01f}),
         {.delay = 0.02f},
         Delayed(1440, Counted(0, 1000, Size))},
        {AddSound("Part", {.clip = Counting(3000), .loop = true},
                  {.useCustomPositions = true, .startPercentMin = 10, .startPercentMax = 10, .endPercent = 60}),
         {},
         Counted(300, 1800, Size)},
        {AddSound("Pitch 0", {.clip = Counting(1000), .loop = true}), {.pitchOverride = 0}, Track(Size)},
    };
    Wake();
    for (auto& [voice, play, expected] : cases) {
        SCOPED_TRACE(voice->GetName());
        ASSERT_TRUE(IsPooled(voice));
        auto pitch = voice->GetAudioSource().Pitch();
        // The voice is played directly and not through its group, so the test sets the source's
        // volume itself.
        voice->GetAudioSource().SetVolume(1);
        voice->Play(play);
        auto finished = ListenTo(voice->finished);
        EXPECT_FALSE(voice->IsReusable());
        EXPECT_TRUE(Listen(Frames).left == expected);
        EXPECT_TRUE(IsPooled(voice));
        EXPECT_EQ(finished->calls, 1);
        // A pitch override holds for one play only, and the source's own pitch must be back
        // afterwards.
        EXPECT_EQ(voice->GetAudioSource().Pitch(), pitch);
    }
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(VoiceTest, LoopsJoinWithoutAClickAndALimitEndsThemWithTheLastSample) {
    auto endless = AddSound("Hum", {.clip = Tone(100), .loop = true});
    auto forwards = AddSound("Forwards", {.clip = Counting(2000), .loop = true}, {.limitLoops = true, .minLoops = 3, .maxLoops = 3});
    // The first voice is passed as the settings, so this one gets the same limit of three loops.
    auto backwards = AddSound("Backwards", {.clip = Counting(2000), .pitch = -1, .loop = true}, *forwards);
    Wake();
    Start(endless);
    auto hum = Listen(40).left;
    // The recording runs to 30000 samples, and every one must lie on an unbroken sine. A sample
    // lost or doubled where the loop joins would shift all that follow.
    for (int i = 0; i < int(hum.size()); ++i) ASSERT_NEAR(hum[i], Sine(100, i), 1e-6) << i;
    endless->Stop();

    for (auto [voice, once] : {std::pair(forwards, Counted(0, 2000, 2000)), {backwards, Counted(2000, 0, 2000)}}) {
        auto wraps = ListenTo(Start(voice).loopCompleted);
        Track expected;
        // Three loops make 6000 samples, and the 12 frames hold 9000, so the last 3000 must be
        // silent.
        for (int i = 0; i < 3; ++i) expected.insert(expected.end(), once.begin(), once.end());
        expected.resize(12 * FrameSamples);
        EXPECT_TRUE(Listen(12).left == expected) << voice->GetName();
        // Only the passes from one loop into the next are reported. The third loop ends the play
        // and is not counted here.
        EXPECT_THAT(wraps->loops, ElementsAre(1, 2));
        EXPECT_TRUE(IsPooled(voice));
    }
}

TEST_F(VoiceTest, AVoiceThatIsTakenAgainInMidPlaySoundsLikeAFreshOne) {
    // The voice is taken again after 3 frames, or 2250 samples: within the first loop of 3000
    // here, and past the fade-in of 2000 below. Loop count, position and fade must all start
    // afresh, and the 16 frames compared hold the whole play in both cases.
    auto looping = AddSound("Loops", {.clip = Counting(3000), .loop = true}, {.limitLoops = true, .minLoops = 2, .maxLoops = 2});
    auto fading = AddSound("Fades", {.clip = Steady(1, 9000)}, {.useFades = true, .fadeInTime = float(Seconds(2000))});
    Wake();
    for (auto& voice : {looping, fading}) {
        Start(voice);
        auto fresh = Listen(16).left;
        Start(voice);
        Listen(3);
        Start(voice);
        EXPECT_TRUE(Listen(16).left == fresh) << voice->GetName();
    }
}

TEST_F(VoiceTest, APauseLosesNoSampleWheneverItComes) {
    auto voice = AddSound("Part", {.clip = Counting(6000)}, {.useCustomPositions = true, .startPercentMax = 0, .endPercent = 50});
    Wake();
    // The delay of 1500 samples fills two frames, and half of the 6000-sample clip fills the next
    // four. The play thus ends exactly with frame 6.
    auto expected = Delayed(1500, Counted(0, 3000, 10 * FrameSamples));
    // before the first tick, in the delay, in the clip, and just after its end
    for (int framesBefore : {0, 1, 3, 6}) {
        voice->GetAudioSource().SetVolume(1);
        voice->Play({.delay = float(Seconds(1500))});
        auto heard = Listen(framesBefore).left;
        // The second pass pauses a voice that is paused already, which must neither resume it nor
        // lose its place.
        for (int i = 0; i < 2; ++i) {
            voice->Pause();
            EXPECT_TRUE(Listen(5).left.IsSilent());
        }
        // With 6 frames before the pause every sample has sounded, but the voice hasn't yet
        // noticed its end. It must stay active until it is unpaused.
        EXPECT_TRUE(voice->IsActive());
        voice->Unpause();
        std::ranges::copy(Listen(10 - framesBefore).left, std::back_inserter(heard));
        EXPECT_TRUE(heard == expected) << framesBefore;
        EXPECT_TRUE(IsPooled(voice));
    }
}

TEST_F(VoiceTest, SeekingBackDoesNotEndThePlayAndTheRetriggerShareFreesTheVoice) {
    // Half of 3000 samples is 1500, or two frames. The voice is therefore still held after one
    // frame and free to be taken after two.
    auto voice = AddSound("Knock", {.clip = Counting(3000)}, {}, {.retriggerPercent = 50});
    Wake();
    Start(voice);
    Listen(1);
    EXPECT_FALSE(voice->IsReusable());
    Listen(1);
    EXPECT_TRUE(voice->IsReusable());
    // A position that falls from 1500 to 100 looks much like a loop or an end, but the play must
    // go on and sound the remaining 2900 samples.
    voice->SetTime(float(Seconds(100)));
    EXPECT_TRUE(Listen(4).left == Counted(100, 3000, 3000));
}

TEST_F(VoiceTest, PlayFadesAreSmoothAndFollowTheMasterVolume) {
    auto once = AddSound("Once", {.clip = Steady(1, 48000), .volume = 0.8f}, {.useFades = true, .fadeInTime = 0.25f, .fadeOutTime = 0.25f});
    auto loop = AddSound("Loop", {.clip = Steady(), .loop = true}, {.useFades = true, .fadeInTime = 0.5f});
    Wake();
    Start(once);
    auto heard = Listen(FramesPerSecond).left;
    // a volume is reached at the end of the frame that sets it
    for (auto [sample, level] : {std::pair(0, 0.0), {6750, 0.4}, {24000, 0.8}, {42750, 0.4}, {47999, 0.05}})
        EXPECT_NEAR(heard[sample], level, 0.005) << sample;
    // A step of 0.05 spread over the 750 samples of a frame is far below this bound, while a
    // volume that jumped at once would exceed it.
    EXPECT_LT(LargestJump(heard), 0.001);

    Start(loop);
    // The fade takes 32 frames and lags by one, so 17 frames bring it to 16/32 = 0.5. The level
    // must not drop where the clip starts over.
    heard = Listen(17).left;
    EXPECT_TRUE(std::ranges::is_sorted(heard)) << "the fade-in is longer than the loop";
    EXPECT_NEAR(heard.back(), 0.5, 0.005);
    manager->Levels().SetMasterVolume(0);
    // The change to the new master volume takes up this frame, so silence is expected only after
    // it.
    Listen(1);
    EXPECT_TRUE(Listen(20).left.IsSilent());
    // The fade went on while nothing could be heard and is complete by now, so the level is 1 *
    // 0.5.
    manager->Levels().SetMasterVolume(0.5f);
    EXPECT_EQ(Heard(), 0.5f);
}

TEST_F(VoiceTest, AFadeOutStopsTheVoiceInTimeAndRunsItsCallbackOnce) {
    auto loop = AddLoop("Loop");
    auto brief = AddSound("Brief", {.clip = Steady(1, 24000)});
    auto fast = AddSound("Fast", {.clip = Steady(1, 24000), .pitch = 2});
    Wake();
    struct Case {
        Ref<SoundVoice> voice;
        float seconds;
        int soundingFrames;
    };
    for (auto [voice, seconds, soundingFrames] :
         {Case{loop, 0.5f, 31}, {loop, 0, 0}, {loop, -1, 0}, {loop, NAN, 0}, {brief, 2, 29}, {fast, 2, 13}}) {
        SCOPED_TRACE(voice->GetName() + std::to_string(seconds));
        Start(voice);
        Listen(2);
        int calls = 0;
        // Adding the result of IsPooled counts a call only if the voice is back in its pool by the
        // time the callback runs.
        voice->FadeOutAndStop(seconds, [&calls, voice = voice] { calls += IsPooled(voice); });
        auto heard = Listen(40).left;
        EXPECT_EQ(heard.LastSounding() + 1, soundingFrames * FrameSamples);
        // Read from its end, the track must never fall, which means that the fade never gets
        // louder.
        EXPECT_TRUE(std::is_sorted(heard.rbegin(), heard.rend()));
        EXPECT_EQ(calls, 1);
    }
    // After 32 of 64 frames the fade is at a half, and the master volume halves that again to
    // 0.25. A fade must follow a master volume that changes on its way.
    Start(loop).FadeOutAndStop(1);
    Listen(31);
    manager->Levels().SetMasterVolume(0.5f);
    EXPECT_NEAR(Heard(), 0.25, 0.001);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(VoiceTest, TheVolumeCanBeSetOrFadedWithinItsRange) {
    auto voice = AddLoop("Hum");
    Wake();
    Start(voice).ApplyVolume(0.5f);
    manager->Levels().SetMasterVolume(0.5f);
    // Each value outside 0 to 1, and NaN too, is logged as an error and leaves the level at 0.5 *
    // 0.5 = 0.25.
    for (float refused : {1.5f, -0.1f, NAN}) voice->SetVolumeChecked(refused, 0);
    EXPECT_EQ(Errors(), 3);
    EXPECT_EQ(Heard(), 0.25f);

    int calls = 0;
    voice->SetVolumeChecked(0, 0.25f, [&] { ++calls; });
    // Eight of the fade's 16 frames bring the level from 0.25 to half of that.
    EXPECT_NEAR(Listen(8).left.back(), 0.125, 0.001);
    EXPECT_EQ(Listen(10).left.back(), 0);
    // A fade to 0 leaves the voice playing silently. Only a further request for 0, made when the
    // volume is there already, stops it, and it does so at once. The two callbacks run once
    // between them.
    EXPECT_TRUE(voice->IsActive());
    voice->SetVolumeChecked(0, 0.1f, [&] { ++calls; });
    EXPECT_TRUE(IsPooled(voice));
    EXPECT_EQ(calls, 1);
}

TEST_F(VoiceTest, ThePitchJumpsOrGlidesWithinItsRangeAndEndsThePlayAtZero) {
    auto voice = AddSound("Tone", {.clip = Tone(1000), .loop = true});
    Wake();
    int calls = 0;
    auto count = [&] { ++calls; };
    // Pitch 1 plus 10 is held to the limit of 3, so the 1000 Hz tone sounds at 3000 Hz.
    Start(voice).AddPitch(10, 0, count);
    EXPECT_NEAR(Listen(8).left.Frequency(), 3000, 10);
    // The glide from 3 to 1 takes 32 frames and passes evenly through the pitches between, so the
    // mean over that time is 2, or 2000 Hz.
    voice->AddPitch(-2, 0.5f, count);
    EXPECT_NEAR(Listen(32).left.Frequency(), 2000, 40);
    EXPECT_NEAR(Listen(8).left.Frequency(), 1000, 10);
    EXPECT_EQ(calls, 2);

    // From 1 down by 2 is -1, which plays the tone backwards at the same 1000 Hz.
    voice->AddPitch(-2, 0.25f);
    Listen(20);
    EXPECT_NEAR(Listen(8).left.Frequency(), 1000, 10) << "a glide may pass through 0";
    // This glide goes from -1 to 0 and stays there. A play that has come to rest at pitch 0 can
    // never end by itself, so it is ended here.
    voice->AddPitch(1, 0.25f, count);
    Listen(18);
    EXPECT_TRUE(IsPooled(voice));

    Start(voice).AddPitch(1, 1, count);
    voice->Stop();
    EXPECT_EQ(calls, 4) << "a stop runs the glide's callback";
    Start(voice).AddPitch(1, 1, count);
    voice->Pause();
    voice->Stop();
    EXPECT_EQ(calls, 4) << "a pause drops it";
}

struct ResourceVoiceTest : VoiceTest {
    Ref<SoundVoice> AddResource(const std::string& name) {
        // The source gets no clip, only the name of a resource that the voice loads when it plays.
        return AddSound(name, {}, {.clipSource = VoiceClipSource::Resource, .resourceName = name});
    }
    ResourceVoiceTest() {
        manager->settings.runStartupSequence = false;
        engine::Resources::Register("Drip", [] { return Counting(1000); });
    }
};

TEST_F(ResourceVoiceTest, TheClipIsLoadedForThePlayAndReleasedAfterIt) {
    auto voice = AddResource("Drip");
    // The settings of the first voice carry the same resource name, so the two voices share one
    // clip.
    auto other = AddSound("Other", {}, *voice);
    Wake();
    Start(voice);
    // The voice counts as active in its group while it waits for its clip, though nothing has
    // sounded yet.
    EXPECT_EQ(voice->GetVoiceState(), VoiceState::WaitingToStart);
    EXPECT_EQ(voice->GetGroup()->GetActiveVoiceCount(), 1);
    EXPECT_TRUE(Listen(1).left == Counted(0, 750, 750));
    EXPECT_TRUE(Start(other).IsInPlayingState()) << "a loaded clip needs no wait";
    other->Pause();
    EXPECT_TRUE(IsPooled(other)) << "a resource clip isn't kept for a pause";
    // Only the first voice is heard, with the last 250 of its 1000 samples. Ending the other one
    // must not take the shared clip away from it.
    EXPECT_TRUE(Listen(4).left == Counted(750, 1000, 3000));
    EXPECT_TRUE(IsPooled(voice));
    EXPECT_FALSE(ResourceClips::IsLoaded("Drip"));

    // A stop during the load ends the play at once, but the voice can't be taken again until the
    // load is over. The loaded clip is then released unheard.
    Start(voice).Stop();
    EXPECT_FALSE(voice->IsActive() || voice->IsReusable());
    EXPECT_TRUE(Listen(2).left.IsSilent());
    EXPECT_TRUE(IsPooled(voice));
    EXPECT_FALSE(ResourceClips::IsLoaded("Drip"));

    Start(voice).GetGameObject().SetActive(false);
    EXPECT_TRUE(IsPooled(voice)) << "deactivating ends the load, so nothing may wait for it";
    EXPECT_EQ(Errors(), 0);
}

TEST_F(ResourceVoiceTest, AClipThatCantBeLoadedFreesItsVoice) {
    // The three voices fail in different ways: nothing is registered under the first name, the
    // second loads an object that is no clip, and the third has a clip with a sample that is not a
    // number.
    engine::Resources::Register("Picture", [] { return New<engine::Object>(); });
    auto broken = New<engine::AudioClip>("Broken", engine::AudioClipFormat{.samples = 10}, [](auto values) { values[0] = NAN; });
    auto voices = {AddResource("Missing"), AddResource("Picture"), AddSound("Broken", {.clip = broken, .loop = true})};
    Wake();
    for (auto& voice : voices) {
        SCOPED_TRACE(voice->GetName());
        // The listener is added after the start, so the failure has to be reported in a later
        // frame and not from within the call that plays.
        auto finished = ListenTo(Start(voice).finished);
        EXPECT_TRUE(Listen(3).left.IsSilent());
        EXPECT_TRUE(IsPooled(voice));
        EXPECT_EQ(finished->calls, 1);
        EXPECT_EQ(Errors(voice->GetName()), 1);
    }
}

// Says which callback carries out the deed. Glide waits for the end of a pitch glide, while
// GlideAtStop has the same callback run early by a stop.
enum class Hook { Finished, LoopCompleted, FadeOut, VolumeFade, Glide, GlideAtStop };
// Says what the callback does to its own group. Delete goes through the manager, while
// DestroyAtOnce destroys the group's object while its voice is still within the callback.
enum class Deed { Stop, Restart, Delete, DestroyAtOnce, Throw };

TEST_F(VoiceTest, EveryCallbackMayStopRestartOrDeleteItsOwnGroup) {
    // The 6 hooks and 5 deeds make 30 cases, each with a group of its own, since some deeds
    // destroy it. The name holds both numbers, as in "1/3", and so tells a failed case apart.
    std::vector<std::tuple<Hook, Deed, Ref<SoundVoice>>> cases;
    for (auto hook : {Hook::Finished, Hook::LoopCompleted, Hook::FadeOut, Hook::VolumeFade, Hook::Glide, Hook::GlideAtStop})
        for (auto deed : {Deed::Stop, Deed::Restart, Deed::Delete, Deed::DestroyAtOnce, Deed::Throw})
            cases.emplace_back(hook, deed, AddLoop(std::to_string(int(hook)) + "/" + std::to_string(int(deed)), 1, {.busIndex = 2}));
    AddBus("Effects");
    Wake();
    for (auto& row : cases) {
        auto hook = std::get<Hook>(row);
        auto deed = std::get<Deed>(row);
        // A reference of the test's own keeps the voice valid for the checks after its group has
        // been destroyed.
        auto voice = std::get<2>(row);
        SCOPED_TRACE(voice->GetName());
        int calls = 0;
        auto act = [&] {
            // Only the first call acts. A loop that plays on calls again at each wrap, and a
            // second deed would blur the result.
            if (++calls > 1) return;
            if (deed == Deed::Throw) throw InvalidOperationError("From a callback");
            if (deed == Deed::Delete) return manager->Runtime().DeleteGroup(voice->GetGroupName());
            if (deed == Deed::DestroyAtOnce) return engine::Object::DestroyImmediate(&voice->GetGroup()->GetGameObject());
            // Restart stops the group first and then plays it, so it shares this line with Stop.
            manager->Control().StopGroup(voice->GetGroupName());
            if (deed == Deed::Restart) manager->Sounds().PlaySoundByName(voice->GetGroupName());
        };
        Start(voice);
        Listen(1);
        switch (hook) {
            case Hook::Finished: ListenTo(voice->finished, act); break;
            case Hook::LoopCompleted: ListenTo(voice->loopCompleted, act); break;
            // At 64 frames a second 0.11 seconds are 7.04 frames, so the fades and glides are over
            // within the 8 frames run below.
            case Hook::FadeOut: voice->FadeOutAndStop(0.11f, act); break;
            case Hook::VolumeFade: voice->SetVolumeChecked(0.5f, 0.11f, act); break;
            case Hook::Glide:
            case Hook::GlideAtStop: voice->AddPitch(0.5f, 0.11f, act); break;
        }
        // These two hooks wait for a stop, so the test makes one. The others come up by themselves
        // as frames pass.
        if (hook == Hook::Finished || hook == Hook::GlideAtStop) voice->Stop();
        Listen(8);

        auto stopsAnyway = hook == Hook::Finished || hook == Hook::FadeOut || hook == Hook::GlideAtStop;
        // Sound goes on after a restart, or after a throw from a callback that doesn't belong to
        // the end of the play. A throw from a volume fade leaves the loop running, for example,
        // while one from a fade-out doesn't keep the voice from stopping.
        auto playsOn = deed == Deed::Restart || (deed == Deed::Throw && !stopsAnyway);
        EXPECT_EQ(Heard() > 0, playsOn);
        // The bus must agree with what is heard: an id left behind by a voice that was stopped or
        // destroyed would show up here.
        EXPECT_EQ(manager->Buses().buses[0]->playingVoiceIds.Count(), int(playsOn));
        EXPECT_TRUE(calls == 1 || (hook == Hook::LoopCompleted && deed == Deed::Throw));
        voice->Stop();
        EXPECT_TRUE(voice->IsDestroyed() || IsPooled(voice));
    }
    // Each of the 6 hooks throws in one case, and each throw is logged once. The equal counts show
    // that no other error was logged.
    EXPECT_EQ(Errors(), 6);
    EXPECT_EQ(Errors("From a callback"), 6);
}

TEST_F(VoiceTest, AVoiceFollowsItsTargetAndReactsToItsLoss) {
    struct Case {
        Ref<SoundVoice> voice;
        int soundingFrames;
    } cases[] = {{AddLoop("Stops", 1, {.followLostAction = FollowLostAction::Stop}), 0},
                 {AddLoop("Fades", 1, {.followLostFadeTime = 0.125f}), 7},
                 {AddLoop("Stays", 1, {.followLostAction = FollowLostAction::None}), 12}};
    Wake();
    for (auto& [voice, soundingFrames] : cases) {
        auto fish = New<engine::GameObject>("Fish");
        voice->GetAudioSource().SetVolume(1);
        voice->SetFollowTarget(&fish->GetTransform());
        voice->Play({.origin = &fish->GetTransform(), .followOrigin = true});
        fish->GetTransform().SetPosition({1, 2, 3});
        Listen(1);
        EXPECT_EQ(voice->GetTransform().Position(), engine::Vector3(1, 2, 3));
        engine::Object::Destroy(fish);
        EXPECT_EQ(SoundingSamples(Listen(12).left), soundingFrames * FrameSamples) << voice->GetName();
        voice->Stop();
        // A stop puts the voice back at its place in the group, here the origin, so the next play
        // doesn't begin where the last target was.
        EXPECT_EQ(voice->GetTransform().Position(), engine::Vector3());
    }
}

TEST_F(VoiceTest, TheSameSeedGivesTheSameSamples) {
    auto voice = AddSound("Bubble", {.clip = Tone(500), .loop = true},
                          {.useRandomPitch = true,
                           .randomPitchMin = -0.2f,
                           .randomPitchMax = 0.2f,
                           .useRandomDelay = true,
                           .randomDelayMax = 0.02f,
                           .limitLoops = true,
                           .minLoops = 2,
                           .maxLoops = 4,
                           .useCustomPositions = true});
    Wake();
    auto record = [&](int seed) {
        // The seed is set before the start, since pitch, delay, loops and positions are all drawn
        // for the play.
        engine::Random::InitState(seed);
        Start(voice);
        return Listen(40);
    };
    auto first = record(1);
    EXPECT_FALSE(first.left.IsSilent());
    EXPECT_FALSE(record(2) == first);
    EXPECT_TRUE(record(1) == first);

    std::set<int> loops;
    // The generator goes on from seed 1, so these 50 draws are the same in each run. They must
    // bring up both limits, 2 and 4, as well as 3.
    for (int i = 0; i < 50; ++i) {
        loops.insert(Start(voice).GetLoopsToPlay());
        EXPECT_NEAR(voice->GetAudioSource().Pitch(), 1, 0.2);
        voice->Stop();
    }
    EXPECT_THAT(loops, ElementsAre(2, 3, 4));
}

TEST_F(VoiceTest, APlayAllocatesNothingBeyondWhatTheMixerNeeds) {
    // OpenAL has a thread of its own, which allocates whenever it gets to start.
    static thread_local int allocations;
    // The hook is called for each allocation in the program, but the counter is local to its
    // thread, so the test sees only the allocations made by its own.
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    // A long name makes each copy of the string allocate, so a copy made on the way would be
    // counted.
    auto voice = AddSound("A name that is too long for a string's own buffer", {.clip = Steady(1, 24000)},
                          {.useFades = true, .fadeInTime = 0.05f}, {.busIndex = AddBus("Effects")});
    Wake();
    // One play covers a start with a fade-in, a pitch glide and a fade-out. The 8 frames after the
    // fade-out begins outlast its 0.1 seconds, so the voice is pooled at the end. Frames are run
    // directly, to keep a recording's own memory out of the count.
    auto play = [&] {
        Start(voice).AddPitch(1, 0.15f);
        world.RunFrames(8, 1.0f / FramesPerSecond);
        voice->FadeOutAndStop(0.1f);
        world.RunFrames(8, 1.0f / FramesPerSecond);
    };
    allocations = 0;
    play();
    // This also proves that the hook works, without which the comparison below would hold for no
    // reason.
    ASSERT_GT(allocations, 0) << "the first play loads the clip";
    // OpenAL allocates a little for each sound that it begins to mix
    auto bare = AddSource(voice->GetAudioSource().Clip());
    // Creating the bare source allocates too, so the count starts again just before it plays.
    allocations = 0;
    bare->Play();
    world.RunFrames(40, 1.0f / FramesPerSecond);
    // Takes the count and sets it back to 0 in one step, ready for the play to be compared.
    auto ofTheMixer = std::exchange(allocations, 0);
    play();
    EXPECT_EQ(allocations, ofTheMixer);
    EXPECT_TRUE(IsPooled(voice));
}

TEST_F(VoiceTest, AGroupAnswersForTheManagerWhereThatLeavesItTheChoice) {
    auto group = AddGroup("Knock", {.groupCullMode = CullMode::Always});
    Wake();
    // The manager's own mode wins over the group's until the manager is set to PerGroup.
    EXPECT_EQ(group->GetEffectiveCullMode(), CullMode::Never);
    EXPECT_FALSE(group->IsLoggingEnabled());
    manager->settings.cullOutOfRangeMode = CullMode::PerGroup;
    manager->settings.logAllPlays = true;
    EXPECT_EQ(group->GetEffectiveCullMode(), CullMode::Always);
    EXPECT_TRUE(group->IsLoggingEnabled());
    // Now each leaves the choice to the other, so there is no mode to return, and the call throws.
    group->groupCullMode = CullMode::PerGroup;
    EXPECT_THROW(group->GetEffectiveCullMode(), ArgumentError);
}

TEST_F(VoiceTest, AChainPlaysItsVariationsWithoutAGapUpToItsLimit) {
    auto group = AddGroup("Chain", {.playMode = GroupPlayMode::Chained,
                                    .chainLimitMode = ChainLimitMode::Counted,
                                    .chainMaxCount = 2,
                                    .voiceChoiceMode = VoiceChoiceMode::InTurn});
    for (float value : {1, 2})
        SoundObjects::CreateVoice(*group, std::to_string(value), {.clip = Steady(value, 12000)},
                                  {.useCustomPositions = true, .startPercentMax = 0});
    Wake();
    auto cycles = ListenTo(group->allVariationsPlayed);
    manager->Sounds().PlaySoundByName("Chain");
    Track expected;
    // Two cycles of two clips make four stretches of 12000 samples, each exactly 16 frames long.
    // With the silent stretch they fill the 80 frames, so a gap of one sample or a fifth play
    // would show.
    for (float value : {1, 2, 1, 2, 0}) expected.insert(expected.end(), 12000, value);
    EXPECT_TRUE(Listen(80).left == expected);
    EXPECT_EQ(cycles->calls, 2);
    EXPECT_TRUE(std::ranges::all_of(group->voices, IsPooled));
}

TEST_F(VoiceTest, AChainWaitsForTheGroupsDelayOrElseThatOfItsFirstPlay) {
    // This chain has no delay of its own and so takes the 0.125 seconds of the play that started
    // it. The second group's 0.25 takes precedence over that.
    SoundGroupSettings chain{.playMode = GroupPlayMode::Chained};
    AddSound("Inherited", {.clip = Steady()}, {}, chain);
    chain.chainDelayMin = chain.chainDelayMax = 0.25f;
    AddSound("Own", {.clip = Steady()}, {}, chain);
    Wake();
    for (auto [name, delay] : {std::pair("Inherited", 0.125f), {"Own", 0.25f}}) {
        auto voice = manager->Sounds().PlaySoundByName(name, {.delay = 0.125f}).voice;
        auto heard = Listen(36).left;
        // Finds the first silent sample after the sound has begun, which is where the gap before
        // the next play starts.
        auto end = std::find(heard.begin() + heard.FirstSounding(), heard.end(), 0.0f);
        // noticing the end takes up to two frames
        EXPECT_NEAR(Seconds(Track(end, heard.end()).FirstSounding() - FrameSamples), delay, Seconds(FrameSamples + 1)) << name;
        voice->Stop({.endPlayPhaseFirst = true});
    }
}

TEST_F(VoiceTest, AChainEndsWhenItsOwnListenerStopsOrDeletesItOrNothingCanPlay) {
    SoundGroupSettings chained{.playMode = GroupPlayMode::Chained};
    auto voice = AddSound("Chain", {.clip = Steady(1, 750), .loop = true}, {}, chained);
    Wake();
    auto& group = *voice->GetGroup();
    auto playsHeard = [&] {
        manager->Sounds().PlaySoundByName("Chain");
        // The clip fills one frame of 750 samples at level 1, so dividing the sounding samples by
        // 750 gives the number of plays.
        return SoundingSamples(Listen(30).left) / 750;
    };
    // A play takes one frame, and noticing its end up to two more, so 30 frames hold at least 10
    // plays.
    EXPECT_GE(playsHeard(), 10);

    voice->Stop();
    auto listener = ListenTo(group.allVariationsPlayed, [&] { manager->Control().StopGroup("Chain"); });
    EXPECT_EQ(playsHeard(), 1);
    // The listener stays on the group, so only its action is changed. With a chance of 0 no voice
    // can play, and the chain must end instead of trying on.
    listener->action = [&] { voice->playChancePercent = 0; };
    EXPECT_EQ(playsHeard(), 1);
    EXPECT_TRUE(IsPooled(voice));

    voice->playChancePercent = 100;
    // This case comes last because it destroys the group, after which neither the group nor its
    // voice may be used.
    listener->action = [&] { manager->Runtime().DeleteGroup("Chain"); };
    EXPECT_EQ(playsHeard(), 1);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(VoiceTest, LinkedGroupsPlayOnceWhenAVoiceEnds) {
    auto first = AddSound("First", {.clip = Steady(1, 1500)}, {}, {.linkedEndGroups = {"Two", "Four"}});
    AddSound("Two", {.clip = Steady(2, 1500)});
    AddSound("Four", {.clip = Steady(4, 1500)});
    Wake();
    auto sumHeard = [&](int frames) {
        auto heard = Listen(frames).left;
        // Each clip lasts 1500 samples, so one at level 2 adds 2 to the result, and the sum tells
        // which groups played.
        return std::accumulate(heard.begin(), heard.end(), 0.0) / 1500;
    };
    // The linked groups take over the volume of the play that ended: (1 + 2 + 4) * 0.5 = 3.5.
    StartVoice("First", 0, 0.5f);
    EXPECT_EQ(sumHeard(12), 3.5);

    first->GetGroup()->linkedEndMode = LinkedGroupMode::OneAtRandom;
    Start(first);
    // One linked group of the two follows, giving 1 + 2 = 3 or 1 + 4 = 5.
    EXPECT_THAT(sumHeard(12), testing::AnyOf(3, 5));

    Start(first);
    Listen(1);
    // The first play has sounded for a frame, so only the option keeps the linked groups quiet.
    // The next is stopped before it sounds and needs no option.
    first->Stop({.skipLinkedEndGroups = true});
    Start(first).Stop();
    EXPECT_EQ(sumHeard(8), 0) << "nor after a play that never sounded";
}

TEST_F(VoiceTest, AGroupThatEndsAtOnceAndLinksToItselfDoesNotHoldUpTheFrame) {
    auto voice = AddLoop("Echo", 1, {.retriggerPercent = 0, .followLostAction = FollowLostAction::Stop, .linkedEndGroups = {"Echo"}});
    auto fish = New<engine::GameObject>("Fish");
    Wake();
    manager->Sounds().PlaySoundFollowing("Echo", fish->GetTransform());
    auto plays = voice->GetPlayNumber();
    // An inactive target counts as lost, so the voice stops at once, and its link starts the group
    // again with the same target.
    fish->SetActive(false);
    Listen(3);
    // One new play a frame is the limit. If the link were followed within the same frame, each
    // play would end at once and start the next without end.
    EXPECT_EQ(voice->GetPlayNumber(), plays + 3);
}

TEST_F(VoiceTest, TheOcclusionDriverChecksAFewVoicesInRangeInEachFrame) {
    std::vector<Ref<SoundVoice>> voices;
    for (int i = 0; i < 9; ++i) voices.push_back(AddLoop(std::to_string(i), 1, {.customRayDistance = true, .rayDistance = 50}));
    manager->settings.occlusionEnabled = true;
    manager->settings.occlusionCastMode = OcclusionCastMode::Rays;
    auto listener = Add<engine::AudioListener>();
    listener->GetTransform().SetPosition({0, 1, 0});
    Wake();
    AudioManager::SetListenerTransform(*listener);
    for (int i = 0; i < 9; ++i) {
        // The source is made fully spatial, as the test is about voices whose distance from the
        // listener matters.
        Start(voices[i]).GetAudioSource().SetSpatialBlend(1);
        // the range is 500, and the tested point lies 50 nearer than the voice
        voices[i]->GetTransform().SetPosition({i < 3 ? 560.0f : 540.0f, 1, 0});
    }
    // One frame brings the driver to the listener's position, from which the distances are
    // measured.
    Listen(1);
    auto& driver = manager->Companion().GetOcclusionDriver();
    EXPECT_EQ(driver.GetTransform().Position(), engine::Vector3(0, 1, 0));
    // The lines must be collected from before the pass, as each ray that it casts is drawn as one
    // line.
    engine::DebugLines drawn;
    driver.RunOcclusionPass();
    ASSERT_EQ(drawn.Lines().size(), 4u);
    EXPECT_NEAR(drawn.Lines()[0].from.x, 490, 1e-3);
    EXPECT_EQ(drawn.Lines()[0].to, engine::Vector3(0, 1, 0));
    for (int i = 0; i < 9; ++i) {
        // Voices 3 to 6 are the four that were tested and now have a filter. Voices 7 and 8 are in
        // range but still wait for their turn, and the first three, out of range, neither wait nor
        // get a filter.
        EXPECT_EQ(voices[i]->GetUpdater()->IsOcclusionBusy(), i >= 7) << i;
        EXPECT_EQ(voices[i]->HasActiveFilter(), i >= 3 && i < 7) << i;
    }
}

}
}
