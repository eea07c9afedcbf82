#pragma once
#include "world/rooms/stock/RoomPlan.h"

namespace game {

struct RoomFinishFacts {
    /// In centimetres; 0 stretches the texture over each face. A tile that isn't square has a grain along its x.
    engine::Vector2 tileSize;
    engine::Vector2 fineness = {1, 1};   ///< multiplies the texture's size
    float gloss;
    engine::Color (*colourAt)(engine::Vector2 uv);
};

const RoomFinishFacts& FactsOf(RoomFinish finish);

/// Returns the texture coordinate of a point on the block's face with that normal.
engine::Vector2 FinishCoordinate(const RoomBlock& block, const engine::Vector3& point, const engine::Vector3& normal);
/// Returns the direction to the right on a face that is seen from its front.
engine::Vector3 RightOnFace(const engine::Vector3& normal);

}
