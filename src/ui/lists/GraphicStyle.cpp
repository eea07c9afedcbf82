#include "ui/lists/GraphicStyle.h"
#include "scenes/pictures/DefinitionListItem.h"

namespace game {

Ref<GraphicStyle> GraphicStyle::Of(const Ref<DefinitionListItem>& item) {
    auto style = New<GraphicStyle>(item->sprite, [item] { item->Release(); });
    style->color = item->colour;
    return style;
}

}
