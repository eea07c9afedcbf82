#pragma once
#include "models/definitions/RigModelDefinition.h"

namespace game {

/// Returns the plants that come with the game. `PlantStock` has their textures.
std::vector<Ref<RigModelDefinition>> CreatePlantModels(int iconSize);

}
