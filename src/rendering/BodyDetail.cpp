/*
 * Turns a fish's size into mesh counts that grow linearly from a base. Evaluate alone has no upper
 * limit on the size.
 */
#include "rendering/BodyDetail.h"
#include "engine/math/Mathf.h"
#include <algorithm>

namespace game {

using engine::Mathf::RoundToInt;

static constexpr float MaxCountedSize = 20;

std::int32_t BodyDetail::Evaluate(float size) const { return baseRings + RoundToInt(ringsPerSize * size); }

BodyDetail::EdgeCounts BodyDetail::EvaluateEdges(float size) const {
    // With 8 base rings, 0.5 per size and size 30, growth is 10, which gives 18, 9 and 9.
    auto growth = ringsPerSize * std::min(size, MaxCountedSize);
    auto longEdge = 5 + RoundToInt(float(std::max(baseRings - 5, 0)) + growth);
    auto shortEdge = 3 + RoundToInt(float(std::max(baseRings / 2 - 3, 0)) + growth * 0.5f);
    return {longEdge, shortEdge, shortEdge};
}

BodyDetail::CountPair BodyDetail::EvaluatePair(float size) const {
    auto growth = ringsPerSize * std::min(size, MaxCountedSize);
    return {RoundToInt(growth * 0.75f + float(baseRings)), RoundToInt(growth * 1.5f + float(baseRings))};
}

}
