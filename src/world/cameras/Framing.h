#pragma once
#include "engine/math/Vector.h"
#include "world/WallSide.h"

namespace engine {
class Camera;
}

namespace game {
class SceneHost;
}

/// Where a camera has to stand in order to see all of something.
namespace game::Framing {

/// Returns half the width and half the height that the camera sees at a distance of 1, with that vertical field of view.
engine::Vector2 SpreadOf(const engine::Camera& camera, float fieldOfView);
/// Returns the distance from which a rectangle with these half sides just fits into the view.
float DistanceToFit(const engine::Vector2& halfSize, const engine::Vector2& spread);
/// Returns the distance from the origin from which a side of the host just fits into the view.
float DistanceToFitSide(const SceneHost& host, WallSide side, const engine::Vector2& spread);
/// Returns the bearing, in degrees, of a place before that side.
float YawFacing(WallSide side);

}
