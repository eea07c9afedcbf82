/*
 * Passes the render manager to the fish materials, then adds the stamps.
 */
#include "creatures/CreatureStock.h"
#include "creatures/fish/FishMaterials.h"
#include "genome/species/StampStock.h"

namespace game::CreatureStock {

void AddToScene() {
    FishMaterials::AddTemplates(*RenderManager::Instance());
    StampStock::AddToScene();
}

}
