#pragma once
#include "dives/shoals/ShoalSettings.h"
#include "engine/assets/Mesh.h"

namespace game {

/// A whole school as one mesh. All fish lie at its origin with the nose towards +z, and the shader moves each to its place:
/// channel 0 holds u, v, the place between nose (0) and tail (1), and a random number for each fish; channel 1 its sway; channel 2 its place.
struct ShoalMesh {
    Ref<engine::Mesh> mesh;
    engine::Bounds localBounds;   ///< of the fish as they are drawn
};

/// Packs copies of the fish, whose nose points along `modelAxis`, so that none touches another as they sway.
/// Logs a warning when some found no room; these overlap others. Throws `ArgumentError` for a fish without a size.
ShoalMesh BuildShoalMesh(const engine::Mesh& fish, const engine::Vector3& modelAxis, const ShoalSettings& settings);

}
