#pragma once
#include "engine/math/Color.h"
#include <cstdint>

namespace game {

/// The colours that views ask for by name. The numbers are fixed. `Normal` and `Highlight` are factors: twice them is what a graphic is tinted with.
enum class ColorKey : std::int32_t {
    Normal = 23,
    Highlight = 24,
    Text = 1,
    SoftText,
    Accent,
    OnAccent,
    Good,
    Warning,
    Danger,
    Surface,
    Line,
    TextSelection = 75,
};

/// Returns white for a colour that the palette doesn't have.
engine::Color GetPaletteColor(ColorKey key);

}
