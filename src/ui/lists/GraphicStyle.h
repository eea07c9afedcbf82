#pragma once
#include "base/Event.h"
#include "engine/assets/Material.h"
#include "engine/assets/Sprite.h"
#include <functional>

namespace game {

struct DefinitionListItem;

/// How an item looks in lists: a picture that all cells which show the item share.
struct GraphicStyle final : virtual Shared {
    Ref<engine::Sprite> sprite;
    Ref<engine::Material> material;   ///< usually none
    engine::Color color = engine::Color::white;
    float scale = 1;
    bool isEnabled = true;
    /// Destroys what the style owns. Called once, when no cell needs it any more. May be empty.
    std::function<void()> release;
    /// To be raised after a change.
    Event<> changes;

    explicit GraphicStyle(const Ref<engine::Sprite>& sprite = {}, std::function<void()> release = {})
        : sprite(sprite), release(std::move(release)) {}
    static Ref<GraphicStyle> Of(const Ref<DefinitionListItem>& item);

    bool HasVisibleContent() const { return engine::Alive(material) || color.a > 0; }
};

}
