#pragma once
#include "audio/playing/PlayRequest.h"
#include "audio/playing/PlayResult.h"
#include "engine/scene/Transform.h"

namespace game {

/// Where a scene component puts the sounds that it plays.
enum class SoundPlacement : std::uint8_t {
    ByName,   ///< nowhere in particular
    AtTransform,
    FollowTransform,
};

/// Without a manager, logs an error and plays nothing.
PlayResult PlayPlaced(SoundPlacement placement, engine::Transform& own, std::string_view groupName, const PlayRequest& request);

}
