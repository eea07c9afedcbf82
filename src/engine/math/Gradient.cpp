/*
 * Mixes colour and alpha from two separate key lists through one shared template, holding the end
 * keys' values outside their range.
 */
#include "engine/math/Gradient.h"
#include "engine/math/Mathf.h"
#include <algorithm>

namespace engine {

/// Mixes the values of the keys before and after a time.
template <class Key, class Value> static Value Mix(const std::vector<Key>& keys, float time, Value Key::*value, const Value& fallback) {
    if (keys.empty()) return fallback;
    // Keys at the same time make a hard step: at that very time the last of them is `from`.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;
    auto& from = *std::prev(next);
    auto share = Mathf::InverseLerp(from.time, next->time, time);
    return from.*value * (1 - share) + (*next).*value * share;
}

Color Gradient::Evaluate(float time) const {
    auto color = Mix(colorKeys, time, &ColorKey::color, Color::white);
    // Replaces the alpha that was mixed from the colour keys.
    color.a = Mix(alphaKeys, time, &AlphaKey::alpha, 1.0f);
    return color;
}

}
