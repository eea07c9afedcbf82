#pragma once
#include "world/hosts/SceneHost.h"

/// The searches for a free place in a host's box of water.
namespace game::TankPlacement {

/// Tries 51 random poses for a level capsule around the bounds, and returns the first that is clear of obstacles and above the ground.
/// If none is, looks for room for the bounds themselves.
std::optional<ScenePose> FindFreePose(const SceneHost& host, const engine::Bounds& bounds);

/// Returns a level pose in which the bounds of a body are in the water and clear of obstacles. Their middle is at the point, or as near to
/// it as random attempts get.
std::optional<ScenePose> FindFreePoseNear(const SceneHost& host, const engine::Bounds& body, const engine::Vector3& point);

/// Returns a random place, somewhat higher than the body, on the wall that its -x axis points at. Returns nothing if that wall is the
/// back or at least `size` away, if the place is within `size` of the surface, or if an item is in the way.
std::optional<WallEntry> FindWallEntry(const SceneHost& host, const engine::Transform& body, float size);

}
