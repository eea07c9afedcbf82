#pragma once
#include "engine/math/Vector.h"
#include <optional>

// What keeps a fish close to the ground, and to what lies on it. "Below" is straight down, however the fish leans.
// Each returns nothing when its ray meets no surface, or one that is too steep to be ground.

namespace game {

class Creature;
struct WallEntry;

/// Returns the direction along the surface that lies within one length on the heading.
std::optional<engine::Vector3> SurfaceAheadCorrection(Creature& creature, const engine::Vector3& heading);
/// Returns the direction along the surface below.
std::optional<engine::Vector3> SurfaceBelowCorrection(Creature& creature);
/// Returns the direction to the surface below, longer the farther away it is; nothing when the fish is close to it already.
std::optional<engine::Vector3> SurfaceDistanceCorrection(Creature& creature);

/// Looks for a place to hold on to: half of the time on a wall of the host, otherwise right under the mouth.
std::optional<WallEntry> FindClingPoint(Creature& creature);

}
