#pragma once
#include "base/Map.h"
#include "engine/math/Vector.h"
#include <string>
#include <vector>

namespace game {

/// The stored form of a place on a part where dressing grows. The fields stand in their stored order.
struct DressingAnchorData {
    engine::Vector3 position;   ///< in the owner's space, multiplied by its scale
    float radius = 0;
    float densityCap = 0;   ///< the most pieces per area
    std::int32_t seed = 0;
    float pieceScale = 0;
    engine::Vector3 normal;   ///< in the owner's space; points into the surface
    bool operator==(const DressingAnchorData&) const = default;
};

/// The stored anchors of one part, by the key of their dressing.
using DressingSource = Map<std::string, std::vector<DressingAnchorData>>;

}
