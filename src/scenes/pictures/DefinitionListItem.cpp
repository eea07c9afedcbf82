/*
 * Destroys what an item owns, the texture before the sprite, because it is reached through the
 * sprite.
 */
#include "scenes/pictures/DefinitionListItem.h"
#include "rendering/RenderManager.h"

namespace game {

void DefinitionListItem::Release() const {
    if (!sprite || sprite == RenderManager::Instance()->defaultItemSprite) return;
    if (ownsTexture) engine::Object::Destroy(sprite->texture);
    if (ownsSprite) engine::Object::Destroy(sprite);
}

}
