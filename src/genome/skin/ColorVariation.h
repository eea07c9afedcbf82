#pragma once
#include "engine/math/Color.h"

namespace game {

class SubtractiveRandom;

/// How far a colour may be pushed down and up, so that no two fish of a species look quite alike. Hue runs from 0 to 1.
struct ColorVariation {
    float hueMinus = 0;
    float saturationMinus = 0;
    float valueMinus = 0;
    float alphaMinus = 0;
    float huePlus = 0;
    float saturationPlus = 0;
    float valuePlus = 0;
    float alphaPlus = 0;

    bool operator==(const ColorVariation&) const = default;

    /// Whether the reaches add up to zero. Colours then pass unchanged.
    bool IsZero() const;
    /// A factor of 0 gives the full downward reach, 1 the full upward reach.
    engine::Color Apply(const engine::Color& color, float hueFactor, float saturationFactor, float valueFactor, float alphaFactor) const;
    /// Draws four numbers, or none when the variation is zero.
    engine::Color ApplyRandom(const engine::Color& color, SubtractiveRandom& random) const;
};

}
