#pragma once
#include "models/definitions/GeneratedModelDefinition.h"

namespace game {

/// Returns the generated models that come with the game, and registers the addresses of their assets in the current world. An asset
/// is painted when it is loaded.
std::vector<Ref<GeneratedModelDefinition>> RegisterGeneratedModels(int textureSize, int iconSize);

}
