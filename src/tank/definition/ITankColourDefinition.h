#pragma once
#include "base/Ranges.h"
#include "base/Ref.h"
#include "engine/math/Color.h"

namespace game {

class VesselShape;

/// The limits of a tank's colour values, and those of a new tank of a given shape.
class ITankColourDefinition : public virtual Shared {
public:
    // The first value is the thickness of the glass, the second how strongly it is tinted.
    virtual FloatRange FirstRange() const = 0;
    virtual FloatRange SecondRange() const = 0;

    virtual float FirstValue(const VesselShape& shape) const = 0;
    virtual float SecondValue(const VesselShape& shape) const = 0;
    virtual engine::Color32 Colour(const VesselShape& shape) const = 0;
};

}
