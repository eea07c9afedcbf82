#pragma once
#include "genome/FishDesign.h"
#include "genome/body/ShapeUtil.h"

// A piece keeps its place on another body by its relative height: 0 on the back, 1 on the belly.

namespace game {

inline float RelativeHeightIn(const FishDesign& design, const engine::Vector2& point) {
    return ShapeUtil::GetRelativeHeight(design.sideOutline, point);
}

/// Returns the y of that relative height. One beyond 0 to 1 lies outside the body.
inline float YAtRelativeHeight(const FishDesign& design, float x, float relativeHeight) {
    auto range = ShapeUtil::GetCrossingRange(design.sideOutline, x);
    return engine::Mathf::LerpUnclamped(range.low, range.high, relativeHeight);
}

}
