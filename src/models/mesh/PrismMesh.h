#pragma once
#include "engine/assets/Mesh.h"

namespace game {

/// Returns `count` points around the y axis at distance 1: the first on +z, the next `2π / sides` further towards +x.
std::vector<engine::Vector3> UnitRing(int sides, int count);

/// Returns a closed mesh of positions and triangles between two rings of equally many points, which run as `UnitRing`'s do.
Ref<engine::Mesh> BuildPrismMesh(std::span<const engine::Vector3> startRing, std::span<const engine::Vector3> endRing);

}
