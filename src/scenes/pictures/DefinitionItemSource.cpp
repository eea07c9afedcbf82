/*
 * Makes clear items around the shared default sprite; their ownership flags don't endanger it,
 * because DefinitionListItem::Release spares it.
 */
#include "scenes/pictures/DefinitionItemSource.h"
#include "rendering/RenderManager.h"

namespace game {

Ref<DefinitionListItem> SharedImageItemSource::CreateItem() const {
    auto item = New<DefinitionListItem>(Context(), GetKey(), RenderManager::Instance()->defaultItemSprite);
    item->colour = {0, 0, 0, 0};
    item->ownsTexture = item->ownsSprite = true;
    return item;
}

}
