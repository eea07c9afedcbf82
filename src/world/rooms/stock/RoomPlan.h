#pragma once
#include "engine/math/Color.h"
#include "world/rooms/RoomDescription.h"

namespace game {

/// What a surface of a room is made of. Each has a texture, which the block's colour tints.
enum class RoomFinish : std::uint8_t { Paint, Planks, Wood, Cloth, Brick, Painting, LampShade };
inline constexpr int RoomFinishCount = int(RoomFinish::LampShade) + 1;

struct RoomBlock {
    engine::Bounds box;
    RoomFinish finish = RoomFinish::Paint;
    engine::Color colour = engine::Color::white;
    /// Of a wall, the floor or the ceiling: the normal of its only face. It is not seen from behind, and casts no shadow.
    std::optional<engine::Vector3> inward = {};
};

/// A lamp under a shade that is open above and below, or a window.
struct RoomLight {
    engine::Vector3 position;
    engine::Color day;
    engine::Color night;
    float reach = 100;   ///< the distance at which half is left
    float radius = 5;    ///< softens its shadows
    bool hasShade = false;
};

/// A room of boxes, with its floor at height 0.
struct RoomPlan {
    std::vector<RoomBlock> blocks;
    std::vector<RoomLight> lights;
    std::vector<engine::Bounds> panes;   ///< of windows in the left wall
    std::vector<RoomStand> stands;
    std::vector<engine::Vector3> views;
};

}
