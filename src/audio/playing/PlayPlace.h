#pragma once
#include "engine/scene/Transform.h"
#include <optional>

namespace game {

/// Where a requested sound comes from: a position, a scene object, or nowhere.
struct PlayPlace {
    std::optional<engine::Vector3> position;
    Ref<engine::Transform> origin;
    bool followsOrigin = false;
};

}
