/*
 * Plays the same 32 looping voices through the engine's audio sources and through bare OpenAL
 * calls on a loopback device, and times a frame of each. Both sides share the tone, the pitches
 * and the volume curve, so their output can be compared sample by sample. One recorded frame of
 * the engine must equal the bare mix exactly, which shows that both do the same mixing.
 * Allocations are counted for the engine's frames alone.
 */
#include "Allocations.h"
#include "Ratio.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioSystem.h"
#include "engine/audio/mixing/AudioDevice.h"
#include "engine/audio/mixing/OpenAl.h"
#include "support/TempFolder.h"
#include <algorithm>
#include <array>
#include <cmath>

using namespace engine;

namespace {

constexpr int Voices = 32;
constexpr int FrameSamples = 750;
// The world is advanced by exactly the time that 750 samples last, so a frame of the engine
// matches one Render of the bare side.
constexpr float FrameSeconds = float(FrameSamples) / AudioSettings::SampleRate;
constexpr AudioClipFormat Format{.samples = AudioSettings::SampleRate, .channels = 2};

enum class Load : std::uint8_t {
    Plain,           ///< the least work for OpenAL, so the engine's share shows most
    PitchedFading,   ///< every voice is resampled and changes its volume in every frame
};

// Dividing by the number of voices keeps the sum of 32 unpitched voices at full volume within -1
// and 1.
void Tone(std::span<float> values) {
    for (std::size_t i = 0; i < values.size(); ++i) values[i] = std::sin(float(i) * 0.02f) / Voices;
}
// Pitched voices run from 0.8 for voice 0 to 1.203 for voice 31, so no two share a pitch and none
// has exactly 1.
float PitchOf(int voice, Load load) { return load == Load::Plain ? 1 : 0.8f + 0.013f * float(voice); }
// Climbs from 0.5 to 0.995 over 100 frames, then drops back to 0.5, so the volume differs from one
// frame to the next.
float VolumeAt(int frame) { return 0.5f + 0.005f * float(frame % 100); }

struct EngineVoices {
    explicit EngineVoices(Load load) : load(load) {
        auto clip = New<AudioClip>("Tone", Format, Tone);
        for (int i = 0; i < Voices; ++i) {
            auto& source = sources.emplace_back(New<GameObject>()->AddComponent<AudioSource>());
            source->SetClip(clip);
            source->SetPitch(PitchOf(i, load));
            source->loop = true;
            source->Play();
        }
    }
    void RunFrame() {
        if (load == Load::PitchedFading)
            for (auto& source : sources) source->SetVolume(VolumeAt(world.clock.frameCount));
        world.RunFrame(FrameSeconds);
    }

    const Load load;
    game::TempFolder folder;
    // Built after the folder whose path it takes, and destroyed before it.
    World world{Application::Below(folder.path)};
    std::vector<Ref<AudioSource>> sources;
};

struct BareVoices {
    explicit BareVoices(Load load) : load(load) {
        std::vector<float> values(Format.samples * Format.channels);
        Tone(values);
        device->MakeCurrent();
        alGenBuffers(1, &buffer);
        alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, values.data(), ALsizei(values.size() * sizeof(float)), Format.frequency);
        alGenSources(Voices, sources.data());
        for (int i = 0; i < Voices; ++i) {
            alSourcei(sources[i], AL_BUFFER, ALint(buffer));
            // Sends the two channels straight to their outputs, without virtual speakers in
            // between.
            alSourcei(sources[i], AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
            alSourcei(sources[i], AL_LOOPING, AL_TRUE);
            alSourcef(sources[i], AL_PITCH, PitchOf(i, load));
            alSourcePlay(sources[i]);
        }
    }
    // The engine's device may be the current one by now, so this one is chosen again. Sources go
    // first, because OpenAL refuses to delete a buffer that a source still uses.
    ~BareVoices() {
        device->MakeCurrent();
        alDeleteSources(Voices, sources.data());
        alDeleteBuffers(1, &buffer);
    }
    void RunFrame() {
        // OpenAL calls act on the current context, and the engine's frames run in between these.
        device->MakeCurrent();
        if (load == Load::PitchedFading)
            for (auto source : sources) alSourcef(source, AL_GAIN, VolumeAt(frame));
        device->Render(mix);
        ++frame;
    }

    const Load load;
    std::unique_ptr<AudioDevice> device = AudioDevice::OpenLoopback();
    ALuint buffer = 0;
    std::array<ALuint, Voices> sources{};
    std::array<float, FrameSamples * AudioSettings::Channels> mix{};
    int frame = 0;
};

void FrameOf32Voices(benchmark::State& state, Load load) {
    EngineVoices own(load);
    BareVoices bare(load);
    auto& audio = AudioSystem::Current();
    // Recording covers just the first frame of both sides, before their frame counts can part.
    audio.StartRecording();
    own.RunFrame();
    bare.RunFrame();
    if (!std::ranges::equal(audio.StopRecording(), bare.mix)) state.SkipWithError("The bare mix is no longer that of the engine.");

    long allocated = 0;
    auto countedFrame = [&] {
        auto before = allocations;
        own.RunFrame();
        allocated += allocations - before;
    };
    game::MeasureBeside(state, "bare OpenAL", countedFrame, [&] { bare.RunFrame(); });
    state.counters["allocations"] = double(allocated);
}
BENCHMARK_CAPTURE(FrameOf32Voices, Plain, Load::Plain)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOf32Voices, PitchedFading, Load::PitchedFading)->Unit(benchmark::kMicrosecond);

}
