#pragma once
#include "world/hosts/SceneHost.h"

namespace game {

struct TankBaseSizes {
    float baseThickness = 0;   ///< how far the rim reaches out from the glass, and up and down from the volume's floor
    float glassThickness = 0;
    float underside = 0;   ///< the height at which the base stands
};

/// Returns the block that carries a tank, with a shallow tray in its top for the glass to stand in.
SurroundMesh BuildBaseMesh(const engine::Bounds& volume, const TankBaseSizes& sizes);

}
