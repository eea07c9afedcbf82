#pragma once
#include "base/Ref.h"
#include <span>

namespace game {

class SeededRandom;
class SurfaceScatterSettings;

/// What one stroke of the dressing brush puts down.
struct DressingStroke {
    static constexpr float SmallestSplitSpread = 3;

    float spread = 0;       ///< from `SmallestSplitSpread` on, further rays are cast around the first
    float densityCap = 0;   ///< the most pieces per area
    float pieceScale = 1;
};

/// An ellipse on the floor or on the back wall of a volume. All values are shares of the volume's size.
struct SeedingArea {
    float x = 0.5f;   ///< the centre, from the left
    float y = 0.5f;   ///< the centre, from the front of the floor or from the foot of the wall
    float radiusX = 0;
    float radiusY = 0;
};

/// The dressing that is to be strewn at random over an item, the ground or a wall.
struct SeedingRequest {
    std::span<const Ref<SurfaceScatterSettings>> candidates;
    float scaleMix = 0;   ///< 0 gives a dressing's smallest pieces, 1 its largest
    float coverage = 0;   ///< from 0 to 1

    /// Draws one of the candidates. There must be one.
    const Ref<SurfaceScatterSettings>& Pick(SeededRandom& random) const;
    DressingStroke StrokeFor(const SurfaceScatterSettings& settings, float spread) const;
};

}
