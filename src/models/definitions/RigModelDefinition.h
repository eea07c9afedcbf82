#pragma once
#include "models/definitions/ModelDefinition.h"

namespace game {

/// A model with a jointed body: a plant.
class RigModelDefinition final : public ModelDefinition {
public:
    std::string assetAddress;
    float density = 0.01f;

    float MassFromSize(float size) const override { return size * size * size * density; }
};

}
