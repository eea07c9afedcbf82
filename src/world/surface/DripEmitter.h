#pragma once
#include "engine/math/Shapes.h"

namespace game {

class WaterSurface;

/// Drops ripples of random strength on a rectangle of the surface, at a steady rate.
class DripEmitter {
public:
    /// The area's y runs along z. `rate` is in drips a second, and counts as at least 1.
    DripEmitter(const engine::Rect& area, float strength, float rate)
        : area_(area), strength_(strength), interval_(1 / std::max(1.0f, rate)) {}

    /// Emits the drips that are due, and returns their number.
    int Update(WaterSurface& surface, float deltaTime);
    void EmitOne(WaterSurface& surface) const;

private:
    engine::Rect area_;
    float strength_;
    float interval_;
    float accumulator_ = 0;   ///< the time since the last drip was due
};

}
