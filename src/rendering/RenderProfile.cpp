#include "rendering/RenderProfile.h"
#include "engine/math/Mathf.h"
#include <algorithm>
#include <cmath>

namespace game {

using namespace engine;

float RenderProfile::LimitSize(float requested, float width, float depth, float height) const {
    auto cap = std::min({width * 0.5f, depth * 0.6f, height * 1.5f, sizeLimitCeiling});
    auto clamped = Mathf::Clamp(requested, sizeLimitFloor, cap);
    auto share = Mathf::Approximately(cap, sizeLimitFloor) ? 1 : (clamped - sizeLimitFloor) / (cap - sizeLimitFloor);
    auto growth = Mathf::Clamp01(std::pow(share, sizeLimitExponent));
    return std::min(requested, sizeLimitBase + (cap - sizeLimitBase) * growth);
}

}
