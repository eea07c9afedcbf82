/*
 * Checks sources and clips by listening to the mix sample by sample. Most tests play a counting
 * clip, whose sample values tell the position they came from, and compare what Listen records with
 * the output of Counted. A call to Listen advances the world by frames of 750 samples, so the
 * positions in one test build on the calls before it. Sounds are summed without clipping, which
 * lets a test count voices by the level.
 */
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioTest.h"
#include "engine/audio/mixing/MixingDevice.h"

namespace engine {
namespace {

using AudioSources = AudioTest;
using AudioClips = AudioTest;

// A frame of 1/70 second is 685.71 samples, so the fraction has to be carried over for 70 frames
// to give exactly 48000. The second world is asked for its clock only after three hours, which
// must have been counted nonetheless.
TEST_F(AudioSources, TheClockFollowsUnscaledTimeWithoutDriftAlsoInAWorldThatFirstAsksLate) {
    Time::SetTimeScale(0);
    EXPECT_EQ(game::RecordFrames(70, 1 / 70.0f).left.size(), 48000u);
    EXPECT_EQ(AudioSettings::DspTime(), 1);

    World late(Application::Below(folder.path));
    late.RunFrames(3, 3600);
    EXPECT_EQ(AudioSettings::DspTime(), 3 * 3600);
}

TEST_F(AudioSources, ScheduledStartAndEndAreExactToTheSample) {
    auto source = AddSource(Counting(3000));
    source->PlayScheduled(Seconds(1237));
    // The end is exclusive: sample 2001 is already silent. Both times fall inside a frame of 750
    // samples, not on its border.
    source->SetScheduledEndTime(Seconds(2001));
    EXPECT_TRUE(source->IsPlaying());

    auto heard = Listen(4);
    EXPECT_EQ(heard.left.FirstSounding(), 1237);
    EXPECT_EQ(heard.left.LastSounding(), 2000);
    EXPECT_EQ(heard.left[1237], 1);
    EXPECT_EQ(heard.left, heard.right);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->TimeSamples(), 0);
}

// The second half starts at sample 100 + 7500 = 7600. There the sine is at 69.21875 periods, in
// the middle of a wave, so a gap or overlap of a single sample would break the equality.
TEST_F(AudioSources, TwoHalvesOfASineScheduledEndToStartGiveTheWholeSine) {
    constexpr int Start = 100;
    constexpr int Half = 7500;
    auto first = AddSource(MakeClip({.samples = Half}, [](int i) { return Sine(443, i); }));
    auto second = AddSource(MakeClip({.samples = Half}, [](int i) { return Sine(443, Half + i); }));
    first->PlayScheduled(Seconds(Start));
    second->PlayScheduled(Seconds(Start) + first->Clip()->Length());

    game::Track whole(24000);
    for (int i = 0; i < 2 * Half; ++i) whole[Start + i] = Sine(443, i);
    EXPECT_EQ(game::RecordFrames(1, 0.5f).left, whole);   // one frame of several blocks
}

TEST_F(AudioSources, PauseAndPitchZeroHoldThePositionWithoutAVoice) {
    auto source = AddSource(Counting(3000));
    source->Play();
    Listen(1);
    source->Pause();
    EXPECT_TRUE(Listen(2).left.IsSilent());
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Time(), float(Seconds(750)));
    // Play after Pause resumes at 750, while Play on a running source, further down, goes back to
    // 0.
    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(750, 1500, 750));

    source->SetPitch(0);
    EXPECT_TRUE(Listen(10).left.IsSilent());
    EXPECT_TRUE(source->IsPlaying());
    // With pitch 0 the source still counts as playing, yet it occupies no voice; the position
    // alone is kept for later.
    EXPECT_EQ(audio.VoiceCount(), 0);
    source->SetPitch(1);
    EXPECT_EQ(Listen(1).left, Counted(1500, 2250, 750));

    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750)) << "playing again restarts";
}

// The clock reaches 2250 during the pause, well past the end at 1000. Moving the end by the 1500
// samples of the pause, to 2500, leaves the 250 samples that were still due: positions 750 to
// 1000.
TEST_F(AudioSources, APausedSourceOutlivesItsScheduledEndSoThatTheEndCanBeMoved) {
    auto source = AddSource(Counting(3000));
    source->Play();
    source->SetScheduledEndTime(Seconds(1000));
    Listen(1);
    source->Pause();
    Listen(2);
    source->Play();
    source->SetScheduledEndTime(Seconds(1000 + 1500));
    EXPECT_EQ(Listen(1).left, Counted(750, 1000, 750));
}

TEST_F(AudioSources, SeekingWorksBeforeAndDuringPlayAndIsClampedToTheClip) {
    auto source = AddSource(Counting(3000));
    source->SetTimeSamples(100);
    // A source that isn't playing keeps the position it was given while time passes.
    Listen(1);
    EXPECT_EQ(source->TimeSamples(), 100);
    source->PlayScheduled(0);   // already past
    EXPECT_EQ(Listen(1).left, Counted(100, 850, 750));
    // A seek right before Play decides where the restart begins, although the source was already
    // playing.
    source->SetTimeSamples(200);
    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(200, 950, 750));
    // 0.05 seconds are sample 2400, so 600 samples remain and the last 150 of the frame are
    // silent.
    source->SetTime(0.05f);
    EXPECT_EQ(Listen(1).left, Counted(2400, 3000, 750));
    EXPECT_FALSE(source->IsPlaying());

    source->Play();
    // Clamped to the end of the clip, which leaves nothing to play; the source finishes in the
    // next frame.
    source->SetTime(1e30f);
    EXPECT_EQ(source->TimeSamples(), 3000);
    EXPECT_TRUE(Listen(1).left.IsSilent());
    EXPECT_FALSE(source->IsPlaying());

    source->loop = true;
    // With loop set, the same end position wraps to the start instead of finishing.
    source->SetTimeSamples(3000);
    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750));
    source->SetTimeSamples(-5);
    EXPECT_EQ(source->TimeSamples(), 0);
}

TEST_F(AudioSources, ALoopWrapsWithoutAGapAndPlaysOutOnceItIsSwitchedOff) {
    auto source = Looping(Counting(500));
    auto heard = Listen(1).left;
    // Index 499 holds the last value of the clip, 500, and the next sample is the first one again.
    // After 750 samples the position is 750 - 500 = 250.
    EXPECT_THAT(std::vector(&heard[498], &heard[502]), testing::ElementsAre(499, 500, 1, 2));
    EXPECT_EQ(source->TimeSamples(), 250);
    source->loop = false;
    EXPECT_EQ(Listen(1).left, Counted(250, 500, 750));
}

// Played backwards from position 0, the clip begins at its end: 1000 down to 250, then down to 0.
// The position afterwards is 1000, not 0, and playing forwards from there begins at 0 again.
TEST_F(AudioSources, ANegativePitchPlaysBackwardsAndEndsWithAJumpOfThePosition) {
    auto source = AddSource(Counting(1000));
    source->SetPitch(-1);
    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(1000, 250, 750));
    EXPECT_EQ(source->TimeSamples(), 250);
    EXPECT_EQ(Listen(1).left, Counted(250, 0, 750));
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->TimeSamples(), 1000);

    source->SetPitch(1);
    source->Play();
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750));
    // Turning round in the middle of play continues from the current position, 750.
    source->SetPitch(-1);
    EXPECT_EQ(Listen(1).left, Counted(750, 0, 750));
}

TEST_F(AudioSources, OneShotsOverlapAndNeverLoop) {
    auto source = AddSource(MakeClip({.samples = 1000}, [](int) { return 0.25f; }));
    source->loop = true;
    source->PlayOneShot(source->Clip());
    Listen(1);
    source->PlayOneShot(source->Clip());
    EXPECT_TRUE(source->IsPlaying());

    // The first shot has 250 samples left and the second starts now, so both add up to 0.5 until
    // index 249. The second alone lasts until index 999. The loop flag of the source has no effect
    // on either.
    auto heard = Listen(2).left;
    EXPECT_EQ(heard[249], 0.5f);
    EXPECT_EQ(heard[250], 0.25f);
    EXPECT_EQ(heard.LastSounding(), 999);
    EXPECT_FALSE(source->IsPlaying());
}

// When the pause begins at 750, the end of one source and the start of the other are both 250
// samples ahead, and they still are when it is lifted. So 750 to 1000 from the first and 1000 to
// 1500 from the second join without a gap.
TEST_F(AudioSources, TheListenersPauseHoldsSourcesAndPostponesTheirSchedules) {
    auto running = AddSource(Counting(3000));
    running->Play();
    running->SetScheduledEndTime(Seconds(1000));
    auto next = AddSource(Counting(3000));
    next->SetTimeSamples(1000);
    next->PlayScheduled(Seconds(1000));
    Listen(1);

    AudioListener::SetPaused(true);
    auto exempt = AddSource(Counting(100));
    exempt->ignoreListenerPause = true;
    exempt->Play();
    // The exempt source is the one sound heard during the 2250 paused samples.
    EXPECT_EQ(Listen(3).left, Counted(0, 100, 2250));
    AudioListener::SetPaused(false);
    EXPECT_EQ(Listen(1).left, Counted(750, 1500, 750));
}

TEST_F(AudioSources, OnlyAnEnabledSourcePlaysAndPlayOnAwakeStartsIt) {
    auto source = AddSource(Counting(3000));
    source->SetEnabled(false);
    source->Play();
    EXPECT_TRUE(Listen(1).left.IsSilent());
    EXPECT_EQ(world.log.Count(LogKind::Warning, "disabled"), 1);

    // Enabling starts the source through playOnAwake, and assigning the clip it already has
    // doesn't stop it.
    source->SetEnabled(true);
    source->SetClip(source->Clip());
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750));

    source->playOnAwake = false;
    source->SetEnabled(false);
    source->SetEnabled(true);
    EXPECT_TRUE(Listen(1).left.IsSilent());
}

// The counts are exact and not relative, so a way that kept a voice or a buffer would also fail
// the round after it.
TEST_F(AudioSources, EveryWayOfEndingGivesBackTheVoiceAndTheDeviceMemory) {
    const std::pair<const char*, void (*)(AudioSource&)> ways[] = {
        {"stopped", [](AudioSource& source) { source.Stop(); }},
        {"clip removed", [](AudioSource& source) { source.SetClip({}); }},
        {"clip destroyed", [](AudioSource& source) { Object::Destroy(source.Clip()); }},
        {"deactivated", [](AudioSource& source) { source.GetGameObject().SetActive(false); }},
        {"destroyed", [](AudioSource& source) { Object::DestroyImmediate(&source); }},
        {"object destroyed", [](AudioSource& source) { Object::Destroy(&source.GetGameObject()); }},
    };
    for (auto [name, end] : ways) {
        SCOPED_TRACE(name);
        auto source = Looping(Tone(440));
        source->Clip()->UnloadAudioData();
        EXPECT_FALSE(Listen(1).left.IsSilent()) << "unloading doesn't interrupt";
        EXPECT_EQ(audio.VoiceCount(), 1);
        EXPECT_EQ(audio.BufferCount(), 1);

        end(*source);
        // Object::Destroy may take effect later than the call, but the sound has to be gone within
        // the very next frame.
        EXPECT_TRUE(Listen(1).left.IsSilent());
        EXPECT_FALSE(source->IsPlaying());
        EXPECT_EQ(audio.VoiceCount(), 0);
        EXPECT_EQ(audio.BufferCount(), 0);
    }
}

// A higher priority number means less important. The important source takes the voice of
// sources[7], and the other newcomer with 200 gets none. The clip is a constant 1, so the level of
// the mix equals the number of voices, and one buffer serves them all.
TEST_F(AudioSources, WhenAllVoicesAreTakenTheLeastImportantSoundGivesWay) {
    auto clip = MakeClip({.samples = 1000}, [](int) { return 1.0f; });
    std::vector<Ref<AudioSource>> sources;
    for (int i = 0; i < MixingDevice::MaxVoices; ++i) sources.push_back(Looping(clip));
    sources[7]->priority = 200;
    Listen(1);
    auto unimportant = Looping(clip);
    unimportant->priority = 200;
    auto important = Looping(clip);
    important->priority = 16;

    EXPECT_THAT(Listen(1).left, testing::Each(MixingDevice::MaxVoices));
    EXPECT_FALSE(unimportant->IsPlaying());
    EXPECT_FALSE(sources[7]->IsPlaying());
    EXPECT_TRUE(important->IsPlaying());
    EXPECT_EQ(audio.BufferCount(), 1);
}

TEST_F(AudioSources, ValuesThatAreNoNumbersAreLoggedAndChangeNothing) {
    auto source = AddSource(Counting(3000));
    source->Play();
    for (float bad : {NAN, INFINITY, -INFINITY}) {
        for (auto set : {&AudioSource::SetPitch, &AudioSource::SetVolume, &AudioSource::SetTime, &AudioSource::SetSpatialBlend,
                         &AudioSource::SetMinDistance, &AudioSource::SetMaxDistance})
            std::invoke(set, *source, bad);
        source->PlayScheduled(bad);
        source->SetScheduledEndTime(bad);
    }
    // Six setters and two scheduling calls make 8 errors for each of the three values.
    EXPECT_EQ(world.log.Count(LogKind::Error, "NaN or infinite"), 3 * 8);
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750));
}

TEST_F(AudioSources, ExtremeValuesLeaveTheMixFinite) {
    // 3e38 is close to the largest float, so a product or square of it overflows to infinity
    // unless that is guarded against.
    for (float extreme : {1e-38f, 3e38f, -3e38f}) {
        auto source = Looping(Counting(1));
        source->SetPitch(extreme);
        source->SetSpatialBlend(1);
        source->SetMinDistance(extreme);
        source->GetTransform().SetPosition({extreme, 0, 0});
        // The end is at least one second away, beyond the 1500 samples heard, so the three sources
        // still hold their voices.
        source->SetScheduledEndTime(std::abs(extreme) + 1);
    }
    EXPECT_TRUE(std::isfinite(Listen(2).left.Level()));
    EXPECT_EQ(audio.VoiceCount(), 3);
}

// Creating the clip runs nothing. The first Play loads it and the second uses the loaded data; its
// length of 12000 / 24000 = 0.5 seconds comes from the format alone.
TEST_F(AudioClips, TheRecipeRunsAtTheFirstLoadAndAgainAfterUnloading) {
    int runs = 0;
    auto clip = New<AudioClip>("Counted", AudioClipFormat{.samples = 12000, .frequency = 24000}, [&](std::span<float>) { ++runs; });
    auto source = AddSource(clip);
    EXPECT_EQ(clip->Length(), 0.5f);
    EXPECT_EQ(clip->LoadState(), AudioDataLoadState::Unloaded);
    source->Play();
    source->Play();
    EXPECT_EQ(clip->LoadState(), AudioDataLoadState::Loaded);
    EXPECT_EQ(runs, 1);

    EXPECT_TRUE(clip->UnloadAudioData());
    EXPECT_TRUE(clip->LoadAudioData());
    EXPECT_EQ(runs, 2);
}

// Looping and PlayOneShot each try the clip, but the failed state is remembered, so two clips give
// two errors and not four. A single NaN among the samples makes the load fail just like an
// exception.
TEST_F(AudioClips, AClipThatCantBeLoadedIsLoggedOnceAndSpoilsNoOtherSound) {
    auto throwing = [](int) -> float { throw game::Error("No notes."); };
    AddSource(Counting(750))->Play();
    for (auto& clip : {MakeClip({.samples = 100}, throwing), MakeClip({.samples = 100}, [](int i) { return i == 50 ? NAN : 0; })}) {
        auto source = Looping(clip);
        source->PlayOneShot(clip);
        EXPECT_FALSE(source->IsPlaying());
        EXPECT_EQ(clip->LoadState(), AudioDataLoadState::Failed);
    }
    EXPECT_EQ(world.log.Count(LogKind::Error, "can't be loaded"), 2);
    EXPECT_EQ(Listen(1).left, Counted(0, 750, 750));
}

TEST_F(AudioClips, InvalidFormatsAreRefused) {
    const AudioClipFormat formats[] = {
        {.samples = 0}, {.samples = INT32_MAX, .channels = 2}, {.samples = 1, .channels = 3}, {.samples = 1, .frequency = 0}};
    for (auto& format : formats) EXPECT_THROW(New<AudioClip>("Bad", format, nullptr), game::ArgumentRangeError);
}

// Values are interleaved: the frames are (1, 2) and (3, 4). Playing backwards reverses the frames
// but not the values within them, or left and right would swap.
TEST_F(AudioClips, StereoChannelsStayApartAlsoBackwards) {
    auto source = AddSource(MakeClip({.samples = 2, .channels = 2}, [](int i) { return float(i + 1); }));
    source->SetPitch(-1);
    source->Play();
    auto heard = game::RecordFrames(1, float(Seconds(3)));
    EXPECT_THAT(heard.left, testing::ElementsAre(3, 1, 0));
    EXPECT_THAT(heard.right, testing::ElementsAre(4, 2, 0));
}

}
}
