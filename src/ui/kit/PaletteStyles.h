#pragma once
#include "engine/scene/GameObject.h"
#include "engine/ui/widgets/Selectable.h"
#include "ui/kit/Palette.h"

namespace game {

/// Palette colours for the states of a widget. Palette factors are halves, so the usual multiplier 2 leaves the graphic as it is.
struct SelectableColorStyle {
    ColorKey highlightKey = ColorKey::Highlight;   ///< under the pointer, and pressed
    ColorKey disabledKey = ColorKey::Normal;
    ColorKey selectedKey = ColorKey::Normal;
    ColorKey normalKey = ColorKey::Normal;
    float colorMultiplier = 2;

    void Apply(engine::Selectable& widget, const Ref<engine::Graphic>& target) const;
};

/// Tints a graphic for three states. Without a target it does nothing.
struct TintStyle {
    ColorKey highlightKey = ColorKey::Highlight;
    ColorKey offKey = ColorKey::Normal;
    ColorKey onKey = ColorKey::Normal;
    float multiplier = 2;
    Ref<engine::Graphic> target;

    void ApplyHighlight() const { Apply(highlightKey); }
    void ApplyOff() const { Apply(offKey); }
    void ApplyOn() const { Apply(onKey); }

private:
    void Apply(ColorKey key) const;
};

}
