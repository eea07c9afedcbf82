/*
 * Packs a set of layers into one 32-bit word, so set operations are plain bit operations.
 */
#pragma once
#include <cstdint>
#include <initializer_list>

namespace engine {

/// A set of layers, one bit each.
struct LayerMask {
    static constexpr int LayerCount = 32;

    std::uint32_t bits = 0;

    static constexpr bool IsLayer(int layer) { return layer >= 0 && layer < LayerCount; }
    /// Ignores numbers that are no layers.
    static constexpr LayerMask Of(std::initializer_list<int> layers) {
        LayerMask mask;
        for (auto layer : layers)
            if (IsLayer(layer)) mask.bits |= 1u << layer;
        return mask;
    }
    static constexpr LayerMask All() { return {~0u}; }

    // `IsLayer` has to come first, since shifting a 32-bit value by a negative count or by 32 or
    // more is undefined. With bits 5 (layers 0 and 2), layer 2 is found and layer 1 is not.
    constexpr bool Contains(int layer) const { return IsLayer(layer) && (bits >> layer & 1); }
    constexpr bool operator==(const LayerMask&) const = default;
    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return {a.bits | b.bits}; }
    friend constexpr LayerMask operator&(LayerMask a, LayerMask b) { return {a.bits & b.bits}; }
    friend constexpr LayerMask operator~(LayerMask mask) { return {~mask.bits}; }
};

}
