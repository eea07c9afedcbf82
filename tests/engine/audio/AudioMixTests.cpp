/*
 * Plays generated tones through audio sources, captures the mixed output and measures its
 * frequency and level against values worked out by hand. The first tests cover a single source:
 * pitch, volume, filters, clip rate and 3D placement. Another compares whole recordings bit by
 * bit, and the last group drives mixer groups and snapshots. Changes to a playing source are
 * ramped, so tests listen briefly and discard that stretch before measuring.
 */
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioTest.h"

namespace engine {
namespace {

using AudioMix = AudioTest;

// Returns the filter so that a caller can go on to change it, as the disabled case does.
Ref<AudioLowPassFilter> AddLowPass(AudioSource& source, float cutoff) {
    auto filter = source.GetGameObject().AddComponent<AudioLowPassFilter>();
    filter->SetCutoffFrequency(cutoff);
    return filter;
}

TEST_F(AudioMix, ChangesToASoundingToneShowInItsFrequencyAndLevel) {
    const struct {
        const char* name;
        void (*change)(AudioSource&);
        double hertz;
        double level;
        // Rows that give no tolerance get 0.01; the muted row sets 0 because it expects exact
        // silence.
        double tolerance = 0.01;
    } cases[] = {
        {"unchanged", [](AudioSource&) {}, 1000, 1},
        {"higher", [](AudioSource& source) { source.SetPitch(2); }, 2000, 1},
        {"lower", [](AudioSource& source) { source.SetPitch(0.8f); }, 800, 1},
        {"backwards", [](AudioSource& source) { source.SetPitch(-1.5f); }, 1500, 1},
        {"quieter", [](AudioSource& source) { source.SetVolume(0.25f); }, 1000, 0.25},
        {"volume above 1", [](AudioSource& source) { source.SetVolume(3); }, 1000, 1},
        {"muted", [](AudioSource& source) { source.mute = true; }, 0, 0, 0},
        {"flat and far",
         [](AudioSource& source) {
             // The spatial blend is left alone here, so distance has no effect on the level.
             source.GetTransform().SetPosition({100, 0, 0});
         },
         1000, 1},
        {"at the cutoff", [](AudioSource& source) { AddLowPass(source, 1000); }, 1000, 0.72, 0.03},
        {"above the cutoff", [](AudioSource& source) { AddLowPass(source, 250); }, 1000, 0.07, 0.03},
        {"below the cutoff", [](AudioSource& source) { AddLowPass(source, 22000); }, 1000, 1},
        {"cutoff NaN", [](AudioSource& source) { AddLowPass(source, NAN); }, 1000, 1},
        {"filter disabled", [](AudioSource& source) { AddLowPass(source, 250)->SetEnabled(false); }, 1000, 1},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.name);
        auto source = Looping(Tone(1000));
        // Lets the tone sound first, so that the change reaches a source already playing.
        Listen(1);
        row.change(*source);
        Listen(1);   // the ramp
        auto heard = Listen(16).left;
        EXPECT_NEAR(heard.Frequency(), row.hertz, 5);
        EXPECT_NEAR(heard.Level(), row.level, row.tolerance);
        // A looping source would otherwise carry on into the next row's measurement.
        source->Stop();
    }
}

TEST_F(AudioMix, AClipOfAnotherRateKeepsItsPitchAndCountsItsOwnSamples) {
    // At half the output rate, clip sample i falls at the time of output sample 2 * i. The 16
    // blocks last 0.25 s, which is 6000 of the clip's own samples at 24000 per second.
    auto source = Looping(MakeClip({.samples = 12000, .frequency = 24000}, [](int i) { return Sine(1000, 2 * i); }));
    EXPECT_NEAR(Listen(16).left.Frequency(), 1000, 5);
    EXPECT_EQ(source->TimeSamples(), 6000);
    EXPECT_EQ(source->Time(), 0.25f);
}

TEST_F(AudioMix, A3DSourceIsPannedAndAttenuatedAsTheListenerHearsIt) {
    auto listener = Add<AudioListener>();
    // Turned 90 degrees about y, the listener faces +x and has -z on its right, which gives the
    // offsets below their meaning.
    listener->GetTransform().SetPositionAndRotation({0, 0, 50}, Quaternion::Euler({0, 90, 0}));
    // Scale must not enter into distance: divided by 5, a distance of 8 would become 1.6, inside
    // the minimum, and play at full level.
    listener->GetTransform().SetLocalScale({5, 5, 5});
    auto source = Looping(Tone(1000));
    source->SetSpatialBlend(1);
    source->SetMinDistance(2);
    source->SetMaxDistance(10);
    auto listenAt = [&](const Vector3& offset) {
        source->GetTransform().SetPosition(listener->GetTransform().Position() + offset);
        Listen(1);
        return Listen(4);
    };

    auto ahead = listenAt({2, 0, 0});
    // Reference level at the minimum distance. Dividing by it later cancels the panning share and
    // leaves only the rolloff.
    auto full = ahead.left.Level();
    EXPECT_GT(full, 0.4);
    EXPECT_NEAR(ahead.right.Level(), full, 0.01);
    auto onTheRight = listenAt({0, 0, -2});
    EXPECT_GT(onTheRight.right.Level(), 4 * onTheRight.left.Level());

    // Logarithmic gives minimum / distance, with the distance held between 2 and 10: 2 / 8 = 0.25,
    // and 100 counts as 10, giving 0.2. Linear gives (10 - 6) / (10 - 2) = 0.5 and reaches 0 at
    // the maximum.
    const struct {
        AudioRolloffMode rolloff;
        float distance;
        double share;
    } cases[] = {
        {AudioRolloffMode::Logarithmic, 1, 1}, {AudioRolloffMode::Logarithmic, 8, 0.25}, {AudioRolloffMode::Logarithmic, 100, 0.2},
        {AudioRolloffMode::Linear, 6, 0.5},    {AudioRolloffMode::Linear, 100, 0},
    };
    for (auto& row : cases) {
        source->rolloffMode = row.rolloff;
        EXPECT_NEAR(listenAt({row.distance, 0, 0}).left.Level() / full, row.share, 0.01) << row.distance;
    }

    source->SetSpatialBlend(0);
    EXPECT_NEAR(listenAt({0, 0, -100}).left.Level(), 1, 0.01);
}

TEST_F(AudioMix, TwoRunsGiveTheSameBitsAndLeaveAnotherWorldsSoundAlone) {
    // Builds a separate world for each run, with differing pitches, blends, filters and start
    // times. The last source starts at about 0.05 s, well within the 10 frames of 1/61 s.
    auto run = [this] {
        World other(Application::Below(folder.path));
        for (int i = 0; i < 8; ++i) {
            auto source = AddSource(Tone(200 + 130 * i));
            source->SetPitch(0.7f + 0.13f * float(i));
            source->SetSpatialBlend(float(i % 2));
            source->GetTransform().SetPosition({float(i - 4), 0, 2});
            AddLowPass(*source, 700 * float(i + 1));
            source->PlayScheduled(0.0071 * i);
        }
        return game::RecordFrames(10, 1 / 61.0f);
    };
    AddSource(Counting(3000))->Play();
    Listen(1);

    auto first = run();
    // A single full tone measures 1, so this shows that several sources were mixed and that the
    // comparison is not between silences.
    EXPECT_GT(first.left.Level(), 1);
    EXPECT_EQ(run(), first);
    // The outer world's clip resumes at sample 750, where the first block ended, so neither run
    // advanced it.
    EXPECT_EQ(Listen(1).left, Counted(750, 1500, 750));
}

struct AudioMixers : AudioTest {
    using Entries = std::vector<AudioMixerSnapshot::Entry>;
    // Members are built in this order, and each later one needs the mixer or groups above it.
    Ref<AudioMixer> mixer = New<AudioMixer>();
    Ref<AudioMixerGroup> master = New<AudioMixerGroup>("Master", mixer);
    Ref<AudioMixerGroup> music = New<AudioMixerGroup>("Music", mixer, master);
    Ref<AudioMixerSnapshot> loud = New<AudioMixerSnapshot>("Loud", mixer, Entries{});
    Ref<AudioMixerSnapshot> quiet = New<AudioMixerSnapshot>("Quiet", mixer, Entries{{master, 0.5f}, {music, 0.2f}});
};

TEST_F(AudioMixers, GroupsMultiplyIntoTheVolumeAndSnapshotsBlendByWeight) {
    auto source = Looping(Tone(1000));
    source->SetVolume(0.5f);
    source->outputAudioMixerGroup = music;
    // Groups that a snapshot doesn't list count as 1. With weights 3 and 1, master becomes (3 *
    // 0.5 + 1) / 4 = 0.625 and music (3 * 0.2 + 1) / 4 = 0.4.
    mixer->TransitionToSnapshots(std::array{quiet, loud}, std::array{3.0f, 1.0f}, 0);
    EXPECT_NEAR(Listen(4).left.Level(), 0.5 * 0.625 * 0.4, 0.001);

    // Without its group the source plays at its own volume; master's 0.625 no longer applies
    // either.
    Object::Destroy(music);
    Listen(1);
    EXPECT_NEAR(Listen(4).left.Level(), 0.5, 0.001);
}

TEST_F(AudioMixers, ATransitionFollowsTheChosenClockAndTurnsWithoutAJump) {
    // With scaled time stopped, the transition stands still until the mixer switches to unscaled
    // time. Two frames then cover 0.5 of its 1 s, halfway from 1 to 0.5.
    Time::SetTimeScale(0);
    mixer->TransitionToSnapshots(std::array{quiet}, std::array{1.0f}, 1);
    world.RunFrames(2, 0.25f);
    EXPECT_EQ(master->EffectiveGain(), 1);
    mixer->updateMode = AudioMixerUpdateMode::UnscaledTime;
    world.RunFrames(2, 0.25f);
    EXPECT_EQ(master->EffectiveGain(), 0.75f);

    // Starts from the current 0.75, not from either snapshot, so half of the 0.5 s gives 0.875.
    mixer->TransitionToSnapshots(std::array{loud}, std::array{1.0f}, 0.5f);
    world.RunFrame(0.25f);
    EXPECT_EQ(master->EffectiveGain(), 0.875f);
    world.RunFrames(3, 0.25f);
    EXPECT_EQ(master->EffectiveGain(), 1);
}

TEST_F(AudioMixers, InvalidTransitionsChangeNothing) {
    for (float weight : {0.0f, -1.0f, NAN, INFINITY}) mixer->TransitionToSnapshots(std::array{quiet}, std::array{weight}, 0);
    // The sum is positive, but a single negative weight is enough to reject the whole call.
    mixer->TransitionToSnapshots(std::array{quiet, loud}, std::array{2.0f, -1.0f}, 0);
    EXPECT_EQ(world.log.Count(LogKind::Error, "weights"), 5);
    // Bad weights are only logged, while mismatched lengths and objects of another mixer throw.
    EXPECT_THROW(mixer->TransitionToSnapshots(std::array{quiet, loud}, std::array{1.0f}, 0), game::ArgumentError);
    EXPECT_THROW(New<AudioMixer>()->TransitionToSnapshots(std::array{quiet}, std::array{1.0f}, 0), game::ArgumentError);
    EXPECT_THROW(New<AudioMixerSnapshot>("Foreign", New<AudioMixer>(), Entries{{music, 0}}), game::ArgumentError);
    EXPECT_EQ(music->EffectiveGain(), 1);
}

}
}
