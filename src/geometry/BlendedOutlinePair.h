#pragma once
#include "geometry/Outline2D.h"

namespace game {

/// A lazy blend of two outlines: each query evaluates both and interpolates.
/// It only points at the outlines, which must outlive it.
struct BlendedOutlinePair {
    const Outline2D* first;
    /// Null when `first` stands alone.
    const Outline2D* second = nullptr;
    /// 0 is `first` and 1 is `second`; the queries clamp it.
    float factor = 0;

    explicit BlendedOutlinePair(const Outline2D& only) : first(&only) {}
    /// Keeps only one outline when t is within 0.001 of its end.
    BlendedOutlinePair(const Outline2D& from, const Outline2D& to, float t);

    engine::Vector2 TangentAt(float u) const;
    /// Returns the point in units of the outline's size.
    engine::Vector2 NormalizedPointAt(float u) const;
    /// Returns the parameter at a height. When neither outline reaches it: 0 below `first`, else 1.
    float ParameterAt(float y) const;
    /// Returns the parameters at which x is that fraction of the outline's width. When one of two outlines has none, logs an
    /// error and returns none.
    std::vector<float> ParametersAt(float fraction) const;
    /// Returns the point of greatest x.
    engine::Vector2 BlendedAnchor() const;
};

}
