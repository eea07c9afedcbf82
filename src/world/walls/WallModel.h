#pragma once
#include "engine/scene/Object.h"
#include "world/walls/ReliefNoise.h"
#include <string>
#include <vector>

namespace game {

/// One kind of relief wall.
class WallModel : public engine::Object {
public:
    std::string name;              ///< its key
    std::string settingsAddress;   ///< of its `BackgroundWallSettings`
    float topThickness = 0;
    float bottomThickness = 0;
    std::vector<ReliefNoiseLayer> noiseLayers;
    float vertexDensity = 1;   ///< vertices per unit of length; large tanks get down to half of it

    // What it adds to the water's `WaterEffect`, as a ground material does.
    float nitrifyingRoom = 0;
    float denitrifyingRoom = 0;
    float tannin = 0;
};

}
