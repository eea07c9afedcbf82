#pragma once
#include "genome/AtlasRect.h"
#include <vector>

namespace game {

/// A fan of triangles around vertex 0.
struct ToothMesh {
    std::vector<engine::Vector3> vertices;
    std::vector<engine::Vector2> uvs;
    std::vector<int> indices;
};

/// Returns the three-sided spike that every tooth copies: its base on the unit circle, its tip at z = 1.
ToothMesh BuildToothMesh(const AtlasRect& mouthRegion);

}
