#pragma once
#include "creatures/prefabs/PrefabEntry.h"

namespace game {

/// A kind of prepared swimmer. Its `maxSize` is its length.
class SwimmerEntry : public PrefabEntry {
public:
    float restChance = 0;   ///< that it spends its next few seconds on the ground
    float servoAngle = 0;   ///< how far its jaw opens, in degrees
};

}
