#pragma once
#include "audio/playing/PlayRequest.h"
#include "audio/playing/PlayResult.h"
#include "engine/scene/Transform.h"

namespace game {

class AudioManager;

/// Plays sound groups by name.
class SoundPlayer {
public:
    explicit SoundPlayer(AudioManager& manager) : manager_(manager) {}

    // All of these return a result that converts to false when the request was refused.
    PlayResult PlaySoundByName(std::string_view groupName, const PlayRequest& request = {});
    /// The voice is placed at the origin once.
    PlayResult PlaySoundAtTransform(std::string_view groupName, engine::Transform& origin, const PlayRequest& request = {});
    /// The voice moves with the origin.
    PlayResult PlaySoundFollowing(std::string_view groupName, engine::Transform& origin, const PlayRequest& request = {});
    PlayResult PlaySoundAtPosition(std::string_view groupName, const engine::Vector3& position, const PlayRequest& request = {});

private:
    [[maybe_unused]] AudioManager& manager_;
};

}
