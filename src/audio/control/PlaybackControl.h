#pragma once
#include "engine/scene/Component.h"
#include <string_view>

namespace game {

class AudioManager;

/// Stops, pauses and resumes voices: by group, by bus, by scene object, by age, or all of them.
class PlaybackControl {
public:
    explicit PlaybackControl(AudioManager& manager) : manager_(manager) {}

    void StopGroup(std::string_view groupName);

    // These act on the voices that follow the transform or were placed at it.
    void StopGroupOfTransform(const engine::Transform& transform, std::string_view groupName);
    void PauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName);
    void UnpauseGroupOfTransform(const engine::Transform& transform, std::string_view groupName);

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
