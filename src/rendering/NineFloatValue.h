#pragma once
#include "engine/math/Vector.h"

namespace game {

/// A strength with the placement of two textures. The default changes nothing.
struct NineFloatValue {
    float strength = 1;
    engine::Vector2 firstOffset = {0, 0};
    engine::Vector2 secondOffset = {0, 0};
    engine::Vector2 firstScale = {1, 1};
    engine::Vector2 secondScale = {1, 1};

    bool operator==(const NineFloatValue&) const = default;
};

}
