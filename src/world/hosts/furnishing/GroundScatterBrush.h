#pragma once
#include "models/scatter/ScatterSet.h"
#include "world/dressing/DressingStroke.h"
#include <vector>

namespace game {

/// Dressing that a layout strews at random: a `SeedingRequest` that owns its candidates.
struct GroundScatterBrush {
    std::vector<Ref<SurfaceScatterSettings>> candidates = {};
    float scaleMix = 0;
    float coverage = 0;
    SeedingArea area = {};   ///< on the ground or the wall; an item's brush has none

    SeedingRequest Request() const { return {candidates, scaleMix, coverage}; }
};

}
