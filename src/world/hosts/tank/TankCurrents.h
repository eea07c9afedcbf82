#pragma once
#include "world/ISceneSource.h"
#include "world/hosts/FlowSource.h"

namespace game {

/// A part of the surface that a pump or jet keeps restless.
struct DripZone {
    engine::Rect area;   ///< its y runs along z
    float strength = 0;
    float rate = 0;   ///< drips a second
};

/// What a tank's pumps and jets do to its water.
struct TankCurrents {
    std::vector<FlowSource> sources;
    std::vector<DripZone> dripZones;

    /// A pump blows across the tank from the left, a second one from the right. The jets stand along the right wall from back to
    /// front, and blow downwards.
    static TankCurrents Of(const FlowOutputs& outputs, const engine::Bounds& volume, float surfaceHeight);
    /// Adds the water that a stream of bubbles draws up with it.
    void AddBubbles(const engine::Vector3& outlet, float surfaceHeight);
};

}
