#pragma once
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/AudioBuses.h"
#include "audio/mixing/AudioLevels.h"
#include "audio/voices/SoundObjects.h"
#include "engine/audio/AudioTest.h"

namespace game {

/// A scene with an audio manager that sleeps until `Wake`, so that a test can give it settings, buses and groups first.
/// A frame is `FrameSamples` long, a 64th of a second. `Listen`, `Tone` and `Counting` come from the engine's fixture.
struct AudioFixture : engine::AudioTest {
    static constexpr int FramesPerSecond = engine::AudioSettings::SampleRate / FrameSamples;

    static Ref<AudioManager> SleepingManager() {
        auto object = New<engine::GameObject>("Audio");
        object->SetActive(false);
        return object->AddComponent<AudioManager>();
    }
    /// A clip whose samples all have one value, so that the mix shows the sum of the levels.
    static Ref<engine::AudioClip> Steady(float value = 1, int samples = 4 * FrameSamples) {
        return MakeClip({.samples = samples}, [value](int) { return value; });
    }

    /// Returns the bus's index, for a group's `busIndex`.
    int AddBus(std::string name, float volume = 1) {
        manager->Buses().buses.push_back(New<SoundBus>(name));
        manager->Buses().buses.back()->volume = volume;
        return manager->Buses().GetBusIndex(name);
    }
    Ref<SoundGroup> AddGroup(std::string name, SoundGroupSettings settings = {}) {
        return SoundObjects::CreateGroup(manager->GetTransform(), std::move(name), std::move(settings));
    }
    /// Adds a group whose one voice has the same name and loops a steady value. Returns the voice.
    Ref<SoundVoice> AddLoop(std::string name, float value = 1, SoundGroupSettings settings = {}) {
        return SoundObjects::CreateVoice(*AddGroup(name, std::move(settings)), name, {.clip = Steady(value), .loop = true});
    }
    /// Starts the manager, and runs the frame in which the voices get their `Start`.
    void Wake() {
        manager->GetGameObject().SetActive(true);
        Listen(1);
    }

    /// Starts one voice of the group directly, past the rules of a play request.
    SoundVoice& StartVoice(std::string_view groupName, int index = 0, float volume = 1) {
        auto group = manager->Groups().GetGroupEntry(groupName);
        auto& entry = group->voices.at(index);
        entry.requestedVolume = volume;
        entry.voice->GetGameObject().SetActive(true);
        entry.voice->Play({.requestedVolume = volume, .volumeScale = manager->Levels().ApplyVoiceVolume(*group->group, entry)});
        return *entry.voice;
    }
    /// Runs two frames and returns the last sample: the first frame ramps to a changed volume.
    static float Heard() { return Listen(2).left.back(); }

    int Errors(std::string_view text = {}) const { return world.log.Count(engine::LogKind::Error, text); }
    int Warnings(std::string_view text = {}) const { return world.log.Count(engine::LogKind::Warning, text); }
    int Messages(std::string_view text = {}) const { return world.log.Count(engine::LogKind::Info, text); }

    Ref<AudioManager> manager = SleepingManager();
};

}
