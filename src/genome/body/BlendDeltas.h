#pragma once
#include "engine/math/Vector.h"
#include <map>

namespace game {

/// How far a blend shape moves each vertex, by vertex index. Vertices without an entry stay. Like normals, deltas have y pointing up.
using BlendDeltas = std::map<int, engine::Vector3>;

/// The names of a fish mesh's blend shapes, in the mesh's order. A fish without gill covers has only the second.
inline constexpr const char* GillShapeName = "Gills";
inline constexpr const char* BulgeShapeName = "Bulge";

}
