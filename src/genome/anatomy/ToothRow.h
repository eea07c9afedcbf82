#pragma once
#include "engine/math/Vector.h"
#include <cstdint>

namespace game {

/// The teeth along one jaw of a hinged mouth. Each tooth draws its length, width and direction between the limits.
struct ToothRow {
    std::int32_t choice = 0;       ///< bred and otherwise unused
    float startFraction = 0.02f;   ///< along the jaw, from the hinge
    float endFraction = 0.8f;
    float rimPull = 1;         ///< how far the row is pulled from the lip towards the hinge; `FishDesign::Relink` keeps it in 0.01 to 0.9
    float backOffset = 0.5f;   ///< how deep a tooth is sunk into the jaw
    float lengthMin = 1;
    float lengthMax = 2;
    float widthMin = 0.2f;
    float widthMax = 0.3f;
    engine::Vector3 directionMin{0, 1, 0};
    engine::Vector3 directionMax{0, 1, 0};
    std::int32_t count = 5;

    bool operator==(const ToothRow&) const = default;

    /// The lengths lean towards the shorter teeth.
    static ToothRow Blend(const ToothRow& first, const ToothRow& second, float t);
};

}
