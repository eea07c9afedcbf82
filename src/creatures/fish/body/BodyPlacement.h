#pragma once
#include "engine/math/Vector.h"

namespace game {

/// Maps design space onto the body of one fish: scaled to its length, with y upwards, and moved onto the axis of its segments.
struct BodyPlacement {
    float modelScale = 1;   ///< centimetres per design unit
    float bandOffset = 0;   ///< in design units; see `FishDesign::ComputeBandOffset`

    bool operator==(const BodyPlacement&) const = default;

    engine::Vector3 ToBody(const engine::Vector3& point) const {
        return engine::Vector3(point.x, -(point.y + bandOffset), point.z) * modelScale;
    }
    /// The offset in design units, as the meshes take it.
    engine::Vector3 ScaledOffset() const { return {0, bandOffset, 0}; }
    /// In centimetres.
    float GetVerticalOffset() const { return bandOffset * modelScale; }
};

}
