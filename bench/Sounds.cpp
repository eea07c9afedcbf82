/*
 * Times one second of 32 fading voices played through the audio manager, beside the same clips on
 * bare sources with their volume set by hand. SoundScene builds both sets in one world, and each
 * way stops its voices at the end, so that the other is mixed alone. The count of allocations
 * covers only the calls that start the voices, not the fades or the frames.
 */
#include "Allocations.h"
#include "Ratio.h"
#include "audio/AudioManager.h"
#include "audio/control/PlaybackControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/voices/SoundObjects.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioSystem.h"
#include "support/TempFolder.h"
#include <array>
#include <cmath>

using namespace engine;
using namespace game;

namespace {

constexpr int VoicesPerGroup = 4;
constexpr std::array GroupNames = {"Bubbles", "Filter hum", "Splash", "Knock on the glass", "Food", "Gravel", "Pump", "Waves"};
constexpr int Voices = VoicesPerGroup * int(GroupNames.size());
constexpr int FramesPerSecond = 64;
// A power of two, so 64 of these frames add up to exactly one second even in floats.
constexpr float FrameSeconds = 1.0f / FramesPerSecond;

void Tone(std::span<float> values) {
    // Divided by the number of voices, so that all 32 at full volume sum to 1 at most.
    for (std::size_t i = 0; i < values.size(); ++i) values[i] = std::sin(float(i) * 0.02f) / Voices;
}
// Runs from 0.8 for voice 0 to 1.203 for voice 31 and never hits 1.
float PitchOf(int voice) { return 0.8f + 0.013f * float(voice); }

/// One world with the same 32 clips twice: as the voices of an audio manager, and on bare sources. Only one set plays at a time.
struct SoundScene {
    SoundScene() {
        auto object = New<GameObject>("Audio");
        // Inactive until the bus, the groups and their voices are in place, so that the manager
        // starts with all of them.
        object->SetActive(false);
        manager = object->AddComponent<AudioManager>();
        manager->Buses().buses.push_back(New<SoundBus>("Effects"));
        for (auto name : GroupNames) {
            auto group = SoundObjects::CreateGroup(manager->GetTransform(), name, {.busIndex = AudioBuses::FirstIndex});
            for (int i = 0; i < VoicesPerGroup; ++i) AddClip(*group, std::to_string(i));
        }
        object->SetActive(true);
        world.RunFrame(FrameSeconds);
    }

    void AddClip(SoundGroup& group, std::string name) {
        auto clip = New<AudioClip>("Tone", AudioClipFormat{.samples = AudioSettings::SampleRate, .channels = 2}, Tone);
        clip->LoadAudioData();
        // The sources made so far number the voice, so this has to come before the new source is
        // added. The voice and its bare twin get the same pitch.
        auto pitch = PitchOf(int(sources.size()));
        SoundObjects::CreateVoice(group, std::move(name), {.clip = clip, .pitch = pitch, .loop = true},
                                  {.useFades = true, .fadeInTime = 1});
        auto& source = sources.emplace_back(New<GameObject>()->AddComponent<AudioSource>());
        source->SetClip(clip);
        source->SetPitch(pitch);
        // The clip holds one second at pitch 1. At 1.203 it ends after 0.83 seconds, so it has to
        // loop to fill the measured second.
        source->loop = true;
    }

    /// Every voice fades in while its group and the bus fade down.
    void PlayASecondByName() {
        auto before = allocations;
        // Four calls for each group of four voices need every voice to be free, which is why the
        // second ends with StopAllGroups.
        for (auto name : GroupNames)
            for (int i = 0; i < VoicesPerGroup; ++i) refused += !manager->Sounds().PlaySoundByName(name);
        playAllocations += allocations - before;
        for (auto name : GroupNames) manager->Fades().FadeGroupVolume(name, 0.5f, 1, {.restoreVolume = true});
        manager->Fades().FadeBusVolume("Effects", 0.5f, 1, {.restoreVolume = true});
        world.RunFrames(FramesPerSecond, FrameSeconds);
        manager->Control().StopAllGroups();
    }

    void PlayASecondBare() {
        for (auto& source : sources) source->Play();
        for (int frame = 0; frame < FramesPerSecond; ++frame) {
            // A linear fade from 1/64 in the first frame to 1 in the last, like the voices'
            // fade-in of one second.
            for (auto& source : sources) source->SetVolume(float(frame + 1) / FramesPerSecond);
            world.RunFrame(FrameSeconds);
        }
        for (auto& source : sources) source->Stop();
    }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<AudioManager> manager;
    std::vector<Ref<AudioSource>> sources;
    long playAllocations = 0;
    int refused = 0;
};

void SecondOf32FadingVoices(benchmark::State& state) {
    SoundScene scene;
    // opens the mixer, and lets the manager's lists grow
    scene.PlayASecondByName();
    scene.playAllocations = 0;
    MeasureBeside(
        state, "the engine's bare mixing", [&] { scene.PlayASecondByName(); }, [&] { scene.PlayASecondBare(); });
    // Refusals in the warm-up count as well, since only the allocations were set back to zero.
    if (scene.refused > 0) state.SkipWithError("Not all of the voices played.");
    state.counters["allocations of playing by name"] = double(scene.playAllocations);
}
BENCHMARK(SecondOf32FadingVoices)->Unit(benchmark::kMillisecond);

}
