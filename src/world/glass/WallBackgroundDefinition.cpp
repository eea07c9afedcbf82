/*
 * Each factory fills the fields for one kind of background and leaves the others at their
 * defaults, so `kind` must be checked before colours, address or texture are used.
 */
#include "world/glass/WallBackgroundDefinition.h"

namespace game {

using namespace engine;

// Doesn't set `kind`, because a new definition is already a gradient.
Ref<WallBackgroundDefinition> WallBackgroundDefinition::Create(const Color& top, const Color& bottom) {
    auto definition = New<WallBackgroundDefinition>();
    definition->topColour = top;
    definition->bottomColour = bottom;
    return definition;
}

Ref<WallBackgroundDefinition> WallBackgroundDefinition::CreateForAddress(std::string address, float aspect) {
    auto definition = New<WallBackgroundDefinition>();
    definition->kind = Kind::StockPicture;
    definition->assetKey = std::move(address);
    definition->aspect = aspect;
    return definition;
}

Ref<WallBackgroundDefinition> WallBackgroundDefinition::CreateForObject(Ref<Texture> picture) {
    auto definition = New<WallBackgroundDefinition>();
    definition->kind = Kind::OwnPicture;
    definition->texture = std::move(picture);
    return definition;
}

}
