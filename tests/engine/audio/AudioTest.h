#pragma once
#include "engine/audio/AudioSource.h"
#include "support/Recording.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>
#include <numbers>

namespace engine {

struct AudioTest : game::SceneTest {
    static constexpr int FrameSamples = 750;
    static constexpr double Seconds(int samples) { return double(samples) / AudioSettings::SampleRate; }
    static game::Recording Listen(int frames) { return game::RecordFrames(frames, float(Seconds(FrameSamples))); }

    template <class ValueAt> static Ref<AudioClip> MakeClip(const AudioClipFormat& format, ValueAt valueAt) {
        return New<AudioClip>("Test", format, [=](std::span<float> values) {
            for (std::size_t i = 0; i < values.size(); ++i) values[i] = valueAt(int(i));
        });
    }
    static float Sine(double hertz, int sample) { return float(std::sin(2 * std::numbers::pi * hertz * Seconds(sample))); }
    /// A tone of amplitude 1 that loops cleanly at multiples of 10 Hz.
    static Ref<AudioClip> Tone(double hertz) {
        return MakeClip({.samples = 4800}, [=](int i) { return Sine(hertz, i); });
    }
    /// A clip whose sample i has the value i + 1, so that the mix shows which sample was played.
    static Ref<AudioClip> Counting(int samples) {
        return MakeClip({.samples = samples}, [](int i) { return float(i + 1); });
    }
    /// The samples of a counting clip from position `from` to position `to`, in either direction, then silence up to `size`.
    static game::Track Counted(int from, int to, int size) {
        game::Track track;
        for (int position = from; position < to; ++position) track.push_back(float(position + 1));
        for (int position = from; position > to; --position) track.push_back(float(position));
        track.resize(size);
        return track;
    }

    Ref<AudioSource> AddSource(const Ref<AudioClip>& clip) {
        auto source = Add<AudioSource>();
        source->SetClip(clip);
        return source;
    }
    Ref<AudioSource> Looping(const Ref<AudioClip>& clip) {
        auto source = AddSource(clip);
        source->loop = true;
        source->Play();
        return source;
    }

    AudioSystem& audio = AudioSystem::Current();
};

}
