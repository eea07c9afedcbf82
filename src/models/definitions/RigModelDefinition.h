#pragma once
#include "models/definitions/ModelDefinition.h"
#include "plants/clumps/PlantClumpSettings.h"

namespace game {

/// A model with a jointed body: a plant.
class RigModelDefinition final : public ModelDefinition {
public:
    Ref<PlantClumpSettings> rigSettings;
    std::string assetAddress;   ///< of its `PlantTextureSet`
    float density = 0.01f;

    float MassFromSize(float size) const override { return size * size * size * density; }
};

}
