#include "ui/kit/Palette.h"
#include "ui/kit/Style.h"

namespace game {

engine::Color GetPaletteColor(ColorKey key) {
    switch (key) {
        case ColorKey::Normal: return {0.5f, 0.5f, 0.5f, 0.5f};
        case ColorKey::Highlight: return {0.5f, 0.5f, 0.5f, 0.95f};
        case ColorKey::Text: return Style::Ink;
        case ColorKey::SoftText: return Style::SoftInk;
        case ColorKey::Accent:
        case ColorKey::Good: return Style::Accent;
        case ColorKey::OnAccent: return Style::OnAccent;
        case ColorKey::Warning: return Style::Warning;
        case ColorKey::Danger: return Style::Danger;
        case ColorKey::Surface: return Style::Fill;
        case ColorKey::Line: return Style::Line;
        case ColorKey::TextSelection: return {Style::Accent.r, Style::Accent.g, Style::Accent.b, 0.35f};
    }
    return engine::Color::white;
}

}
