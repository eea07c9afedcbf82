#include "rendering/atlas/AtlasPacker.h"
#include "base/Errors.h"
#include "rendering/atlas/AtlasNode.h"
#include <algorithm>
#include <cmath>

namespace game::AtlasPacker {

using namespace engine;

namespace {

/// Up to here a float holds every whole number.
constexpr double MaxSide = 1 << 24;

struct SideRange {
    int low;    ///< a square of the sizes' area
    int high;   ///< a square that holds them side by side, or one above the other
};

SideRange RangeOfSides(std::span<const Vector2> sizes) {
    double area = 0;
    double widths = 0;
    double heights = 0;
    for (auto size : sizes) {
        area += std::floor(size.x * size.y);
        widths += std::ceil(size.x);
        heights += std::ceil(size.y);
        if (!(size.x >= 0 && size.y >= 0 && widths <= MaxSide && heights <= MaxSide))
            throw ArgumentRangeError("A size for an atlas is negative, too large or not a number.");
    }
    return {.low = int(std::ceil(std::sqrt(area))), .high = int(std::max(widths, heights))};
}

}

std::optional<std::vector<Rect>> TryPack(std::span<const Vector2> sizes, int side) {
    AtlasNode root({0, 0, float(side), float(side)});
    std::vector<Rect> placements;
    placements.reserve(sizes.size());
    for (auto size : sizes) {
        auto node = root.Insert(int(placements.size()), size);
        if (!node) return {};
        placements.push_back(node->Area());
    }
    return placements;
}

Packing FindSmallestSize(std::span<const Vector2> sizes) {
    auto [low, high] = RangeOfSides(sizes);
    auto best = TryPack(sizes, high);
    // Only sizes without area, or rounding, can make the upper bound too small.
    while (!best) {
        low = high;
        high = 2 * high + 1;
        best = TryPack(sizes, high);
    }
    while (high - low >= 2) {
        auto side = (low + high) / 2;
        auto placements = TryPack(sizes, side);
        (placements ? high : low) = side;
        if (placements) best = std::move(placements);
    }
    return {.side = high, .placements = std::move(*best)};
}

}
