#pragma once
#include "rendering/RenderManager.h"

/// The materials that every fish copies.
namespace game::FishMaterials {

/// Gives the manager its two creature templates, skin and fins, unless it has them.
void AddTemplates(RenderManager& manager);

}
