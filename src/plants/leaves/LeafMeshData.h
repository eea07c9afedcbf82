#pragma once
#include "engine/math/Vector.h"
#include <cstdint>
#include <vector>

namespace game {

/// A generated leaf, in leaf lengths: x runs from -1 at the tip to 0 at the root, z across the leaf and y out of its plane.
/// Front and back have their own vertices and triangles.
struct LeafMeshData {
    std::vector<engine::Vector3> vertices;
    /// x and y lie in the atlas; z and w are a second coordinate for fine detail, with a random offset for each side.
    std::vector<engine::Vector4> uvs;
    std::vector<std::int32_t> triangles;
    std::vector<bool> spineFlags;   ///< true for the vertices of midrib and stalk
    /// From the tip to the root. For a stalked leaf the x of each cross-section; for a ribbon its x + 1, without the root extension.
    std::vector<float> stations;
    int bladeEndStation = 0;    ///< where the stalk begins; 0 for a ribbon
    float stalkHalfWidth = 0;   ///< 0 for a ribbon
    float widthScale = 0;       ///< the random factor on the width

    bool operator==(const LeafMeshData&) const = default;

    /// What a missing shape generates.
    static const LeafMeshData Empty;
};
inline const LeafMeshData LeafMeshData::Empty{};

}
