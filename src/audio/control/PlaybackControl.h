#pragma once
#include "engine/scene/Component.h"
#include <string_view>

namespace game {

class AudioManager;
struct SoundGroupEntry;

enum class VoiceAction : std::uint8_t { Stop, Pause, Unpause };

/// Stops, pauses and resumes voices: by group, by bus, by scene object, by age, or all of them. A stop also ends a group's chain.
/// An unknown group or bus is logged and changes nothing.
class PlaybackControl {
public:
    explicit PlaybackControl(AudioManager& manager) : manager_(manager) {}

    void StopGroup(std::string_view groupName);
    void PauseGroup(std::string_view groupName);
    void UnpauseGroup(std::string_view groupName);

    // A sound that is started by one of these two stops, such as the one that follows another's end, plays on.
    void StopBus(std::string_view busName);
    void StopAllGroups();
    void PauseBus(std::string_view busName);
    void UnpauseBus(std::string_view busName);
    void PauseAllGroups();
    void UnpauseAllGroups();

    // All groups, then the music.
    void StopEverything();
    void PauseEverything();
    void UnpauseEverything();

    // These act on the voices that follow the transform or were placed at it.
    static void ActOnVoicesOfTransform(const engine::Transform& transform, SoundGroupEntry& group, VoiceAction action);
    void StopGroupOfTransform(const engine::Transform& transform, std::string_view groupName);
    void PauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName);
    void UnpauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName);
    void StopAllOfTransform(const engine::Transform& transform);
    void PauseAllOfTransform(const engine::Transform& transform);
    void UnpauseAllOfTransform(const engine::Transform& transform);

    // In unscaled seconds. Both silently ignore an unknown group.
    void StopVoicesOlderThan(std::string_view groupName, float age);
    /// A fade time of 0 stops them at once.
    void FadeOutVoicesOlderThan(std::string_view groupName, float age, float fadeSeconds);

private:
    void ActOnGroup(SoundGroupEntry& group, VoiceAction action);
    void ActOnBus(std::string_view busName, VoiceAction action);
    void ActOnAllGroups(VoiceAction action);
    void ActOnGroupOfTransform(const engine::Transform& transform, std::string_view groupName, VoiceAction action);
    void ActOnAllOfTransform(const engine::Transform& transform, VoiceAction action);

    AudioManager& manager_;
};

}
