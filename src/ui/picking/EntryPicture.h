#pragma once
#include "engine/assets/Texture2D.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "ui/lists/GraphicStyle.h"

// The pictures that lists show. Include it only in source files.

namespace game {

/// Shows the whole texture. Null without one.
inline Ref<GraphicStyle> WholePicture(const Ref<engine::Texture2D>& texture) {
    if (!texture) return {};
    return New<GraphicStyle>(New<engine::Sprite>(texture, engine::Rect{0, 0, float(texture->Width()), float(texture->Height())}));
}

/// Returns the picture of a variant of a catalogue entry, which belongs to the content, or null if the content has none.
inline Ref<GraphicStyle> EntryPicture(const CatalogueData& entry, int choice = 0) {
    auto pictured = dynamic_cast<const IPictured*>(&entry);
    return WholePicture(As<engine::Texture2D>(pictured ? pictured->GetPicture(choice) : nullptr));
}

}
