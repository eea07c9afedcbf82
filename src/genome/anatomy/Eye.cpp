/*
 * Keeps the eyeball at least as large as its rim, which a smaller sphere could not span.
 */
#include "genome/anatomy/Eye.h"

namespace game {

void Eye::Relink() {
    sphereRadius = std::max(sphereRadius, radius);
    materialSlot.SetSurfaceCode(SurfaceCode::Eye);
}

}
