#pragma once
#include "engine/assets/Mesh.h"
#include "engine/physics/TerrainData.h"

/// The meshes of the seabed demo.
namespace game::SeabedShapes {

/// The side of the square of sand, which is centred on the origin.
inline constexpr float SandSide = 120;
/// The distance from one link of the chain to the next.
inline constexpr float LinkPitch = 0.4f;

/// Returns the point of the sand at x and z.
engine::Vector3 OnSand(float x, float z);
Ref<engine::Mesh> Sand();
/// The sand as a height field, with its corner at the origin.
Ref<engine::TerrainData> SandTerrain();

/// A rounded, convex stone that reaches about `size` from its centre. The seed gives the shape, `rings` the fineness.
Ref<engine::Mesh> Stone(const engine::Vector3& size, std::uint64_t seed, int rings);
/// A tuft of random blades that stands on the sand at x and z, in world space.
Ref<engine::Mesh> Grass(float x, float z, float height);
/// Links along the x axis, each with a bone at its centre.
Ref<engine::Mesh> Chain(int links);

}
