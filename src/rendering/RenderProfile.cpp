/*
 * Relates an item's size to its space: `LimitSize` multiplies the extents by fixed shares, and
 * `SpaceFor` divides by them.
 */
#include "rendering/RenderProfile.h"
#include "engine/math/Mathf.h"
#include <algorithm>
#include <cmath>

namespace game {

using namespace engine;

/// The size that an item may have, as fractions of the space's extents.
static constexpr Vector3 SizeShares(0.5f, 1.5f, 0.6f);

Vector3 RenderProfile::SpaceFor(float size) { return {size / SizeShares.x, size / SizeShares.y, size / SizeShares.z}; }

float RenderProfile::LimitSize(float requested, float width, float depth, float height) const {
    auto cap = std::min({width * SizeShares.x, depth * SizeShares.z, height * SizeShares.y, sizeLimitCeiling});
    auto clamped = Mathf::Clamp(requested, sizeLimitFloor, cap);
    // An equal cap and floor would divide by zero.
    auto share = Mathf::Approximately(cap, sizeLimitFloor) ? 1 : (clamped - sizeLimitFloor) / (cap - sizeLimitFloor);
    auto growth = Mathf::Clamp01(std::pow(share, sizeLimitExponent));
    // With the default fields and a cap of 50, 80 becomes 50; 25.5 has a growth of 0.71, which
    // allows 35.6, so it stays.
    return std::min(requested, sizeLimitBase + (cap - sizeLimitBase) * growth);
}

}
