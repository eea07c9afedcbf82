#include "genome/skin/SkinStyle.h"
#include <limits>

namespace game {

using engine::Color;

namespace {

SkinStyle SharedStyle(std::string name, const Color& tint, const Color& secondTint) {
    return {.name = std::move(name),
            .tint = tint,
            .secondTint = secondTint,
            .size = {1, 1},
            .secondTextureId = std::numeric_limits<MaterialEntryId>::max(),
            .effectiveTint = tint,   // shared styles are never varied
            .secondEffectiveTint = secondTint};
}

SkinStyle Grey(int percent) {
    auto level = float(percent) / 100;
    return SharedStyle("Grey" + std::to_string(percent), {level, level, level}, {level, level, level});
}

}

void SkinStyle::ApplyVariation(SubtractiveRandom& random) {
    if (hasSecondTexture) secondEffectiveTint = variation.ApplyRandom(secondTint, random);
    effectiveTint = variation.ApplyRandom(tint, random);
}

std::span<const SkinStyle> SharedSkinStyles() {
    // clang-format off
    static const std::array styles{
        SharedStyle("White", Color::white, Color::white),
        SharedStyle("Black", Color::black, Color::black),
        SharedStyle("FlatRelief", {0.5f, 0.5f, 1}, Color::black),
        Grey(10), Grey(20), Grey(30), Grey(40), Grey(50), Grey(60), Grey(70), Grey(80), Grey(90), Grey(45), Grey(55)};
    // clang-format on
    return styles;
}

}
