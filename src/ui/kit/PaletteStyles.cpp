#include "ui/kit/PaletteStyles.h"

namespace game {

void SelectableColorStyle::Apply(engine::Selectable& widget, const Ref<engine::Graphic>& target) const {
    widget.navigation = engine::Selectable::Navigation::None;
    widget.transition = engine::Selectable::Transition::ColorTint;
    auto highlight = GetPaletteColor(highlightKey);
    widget.SetColors({.normal = GetPaletteColor(normalKey),
                      .highlighted = highlight,
                      .pressed = highlight,
                      .selected = GetPaletteColor(selectedKey),
                      .disabled = GetPaletteColor(disabledKey),
                      .colorMultiplier = colorMultiplier,
                      .fadeDuration = 0});
    widget.SetTargetGraphic(target);
}

void TintStyle::Apply(ColorKey key) const {
    if (engine::Alive(target)) target->CrossFadeColor(GetPaletteColor(key) * multiplier, 0);
}

}
