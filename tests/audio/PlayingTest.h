#pragma once
#include "audio/control/PlaybackControl.h"
#include "audio/control/VolumeFades.h"
#include "audio/groups/RuntimeGroups.h"
#include "audio/playing/SoundPlayer.h"
#include "support/AudioFixture.h"

namespace game {

/// Voices loop steady values that are powers of two, so the mix tells which of them sound.
struct PlayingTest : AudioFixture {
    /// Calls a function from an event.
    struct Listener : Shared {
        explicit Listener(std::function<void()> action) : action(std::move(action)) {}
        void Run() { action(); }
        std::function<void()> action;
    };

    /// Each voice is named by its value. The group takes them in turn, unless it was told otherwise afterwards.
    Ref<SoundGroup> AddLoops(std::string name, std::initializer_list<int> values, SoundGroupSettings settings = {}) {
        settings.voiceChoiceMode = VoiceChoiceMode::InTurn;
        auto group = AddGroup(std::move(name), std::move(settings));
        for (auto value : values) SoundObjects::CreateVoice(*group, std::to_string(value), {.clip = Steady(float(value)), .loop = true});
        return group;
    }
    Ref<SoundBus> LimitBus(std::string_view name, int limit, VoiceLimitAction action) {
        auto bus = manager->Buses().FindBus(name);
        bus->voiceLimit = limit;
        bus->limitAction = action;
        return bus;
    }
    static engine::Transform& ObjectAt(float x, std::string name = "Fish") {
        auto& transform = New<engine::GameObject>(std::move(name))->GetTransform();
        transform.SetPosition({x, 0, 0});
        return transform;
    }
    Handler<> Calling(std::function<void()> action) { return Bind<&Listener::Run>(listeners.emplace_back(New<Listener>(action)).Get()); }

    PlayResult Play(std::string_view groupName, const PlayRequest& request = {}) { return sounds.PlaySoundByName(groupName, request); }
    /// Returns what one play of the group sounds like, and stops it.
    float Sample(std::string_view groupName, const PlayRequest& request = {}) {
        Play(groupName, request);
        auto value = Heard();
        control.StopAllGroups();
        return value;
    }

    SoundPlayer& sounds = manager->Sounds();
    PlaybackControl& control = manager->Control();
    VolumeFades& fades = manager->Fades();
    GroupRegistry& groups = manager->Groups();
    RuntimeGroups& runtime = manager->Runtime();
    std::vector<Ref<Listener>> listeners;
};

}
