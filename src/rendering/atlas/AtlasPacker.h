#pragma once
#include "engine/math/Shapes.h"
#include <optional>
#include <span>
#include <vector>

/// Packs rectangles into a square, in the order in which they are given, without turning them.
namespace game::AtlasPacker {

struct Packing {
    int side = 0;
    std::vector<engine::Rect> placements;   ///< one for each size, in the same order

    bool operator==(const Packing&) const = default;
};

/// Returns a placement for each size, or nothing when one doesn't fit.
std::optional<std::vector<engine::Rect>> TryPack(std::span<const engine::Vector2> sizes, int side);
/// Searches by bisection for a small square that holds all sizes, and always places them all.
/// Throws `ArgumentRangeError` for a size that is negative or not finite, or when the sizes add up to more than 2^24.
Packing FindSmallestSize(std::span<const engine::Vector2> sizes);

}
