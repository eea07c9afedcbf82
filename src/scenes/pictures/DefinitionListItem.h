#pragma once
#include "core/values/TypedValue.h"
#include "engine/assets/Sprite.h"

namespace game {

class ServiceContainer;

/// The picture of a definition, as lists show it.
struct DefinitionListItem final : virtual Shared {
    DefinitionListItem(ServiceContainer& context, TypedValue key, Ref<engine::Sprite> sprite)
        : context(context), key(std::move(key)), sprite(std::move(sprite)) {}

    ServiceContainer& context;
    const TypedValue key;
    const Ref<engine::Sprite> sprite;   ///< may be empty
    engine::Color32 colour{255, 255, 255, 255};
    // What `Release` destroys.
    bool ownsTexture = false;
    bool ownsSprite = false;

    /// To be called when the item is no longer shown. Never destroys the sprite that all items without a picture share.
    void Release() const;
};

}
