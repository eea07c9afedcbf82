#pragma once
#include "plants/stems/PlantSettings.h"

namespace game {

/// Which plants stand together in a clump, and how.
class PlantClumpSettings : public engine::Object {
public:
    std::vector<Ref<PlantSettings>> plantSettings;
    bool pickPerPlant = false;   ///< each plant picks its own entry; otherwise all share one
    int minCount = 0;
    int maxCount = 0;
    float minSpread = 0;   ///< of a plant's base from the centre
    float maxSpread = 0;
    float minTilt = 0;   ///< degrees from the vertical
    float maxTilt = 0;
    float segmentLengthFactor = 0;   ///< the segments of a single stem, as a fraction of the clump's size
    float overlayScale = 1;          ///< how fine a coating's grain is
};

}
