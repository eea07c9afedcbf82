#pragma once
#include "models/definitions/VariantModelDefinition.h"
#include <vector>

namespace game {

/// Returns the prepared models that come with the game, and registers the addresses of their assets with the current world.
std::vector<Ref<VariantModelDefinition>> RegisterPreparedModels(int textureSize, int iconSize);

}
