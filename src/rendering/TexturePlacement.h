#pragma once
#include "engine/math/Vector.h"

namespace game {

/// A strength with the placement of two textures. The default changes nothing.
struct TexturePlacement {
    float strength = 1;
    engine::Vector2 firstOffset = {0, 0};
    engine::Vector2 secondOffset = {0, 0};
    engine::Vector2 firstScale = {1, 1};
    engine::Vector2 secondScale = {1, 1};

    bool operator==(const TexturePlacement&) const = default;
};

}
