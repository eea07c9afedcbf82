#pragma once
#include "engine/math/Color.h"
#include <vector>

namespace engine {

/// Colours from 0 to 1, with keys of their own for the alpha. Between two keys they are mixed evenly.
struct Gradient {
    struct ColorKey {
        Color color;   ///< its alpha is ignored
        float time = 0;
    };
    struct AlphaKey {
        float alpha = 1;
        float time = 0;
    };

    // By rising time.
    std::vector<ColorKey> colorKeys;
    std::vector<AlphaKey> alphaKeys;

    /// Returns white where there are no colours, and full alpha where there are no alphas.
    Color Evaluate(float time) const;
};

}
