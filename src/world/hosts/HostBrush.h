#pragma once
#include "base/Ref.h"

namespace game {

class SurfaceScatterSettings;

/// The brush with which the player paints dressing in a host.
struct HostBrush {
    Ref<SurfaceScatterSettings> settings;   ///< may be empty
    float radius = 3;
    float strength = 0.5f;   ///< 0 paints the smallest pieces, 1 the largest
    float falloff = 0.5f;    ///< 0 paints them sparsely, 1 densely
};

}
