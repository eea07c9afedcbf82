#pragma once
#include "engine/math/Shapes.h"

namespace game {

class FishDesign;

/// How large one fish is, in centimetres.
class CreatureMeasures {
public:
    /// Takes a built design and the size that was asked for. Throws `ArgumentRangeError` for a size that rounds to nothing.
    CreatureMeasures(const FishDesign& design, float size);

    /// The length that the body is built with.
    float BaseSize() const { return baseSize_; }
    /// The growth since.
    float Scale() const { return scale_; }
    void SetScale(float scale) { scale_ = scale; }
    float CurrentSize() const { return baseSize_ * scale_; }

    float GetBodyHeight() const { return heightFactor_ * CurrentSize(); }
    float GetBodyWidth() const { return widthFactor_ * CurrentSize(); }
    /// The larger of height and width: what a mouth has to take in order to swallow it.
    float GetBodyMeasure() const { return std::max(GetBodyHeight(), GetBodyWidth()); }
    /// What its open mouth takes; 0 for a sliding mouth.
    float GetBiteMeasure() const { return mouthFactor_ * CurrentSize(); }
    /// The body without fins, centred along its length, at the size that was asked for.
    const engine::Bounds& GetLocalBounds() const { return localBounds_; }

private:
    float baseSize_;
    float scale_ = 1;
    float heightFactor_;   ///< the factors are shares of the length
    float widthFactor_;
    float mouthFactor_;
    engine::Bounds localBounds_;
};

}
