/*
 * A seeding request is turned into brush values here, by mixing between the limits that the
 * settings of the chosen dressing give.
 */
#include "world/dressing/DressingStroke.h"
#include "core/values/SeededRandom.h"
#include "models/scatter/ScatterSet.h"

namespace game {

using namespace engine;

const Ref<SurfaceScatterSettings>& SeedingRequest::Pick(SeededRandom& random) const {
    return candidates[std::size_t(random.Range(0, int(candidates.size())))];
}

DressingStroke SeedingRequest::StrokeFor(const SurfaceScatterSettings& settings, float spread) const {
    // `Lerp` keeps the cap between both coefficients, but the scale may leave its range: from 1 to
    // 3, a mix of 1.5 gives 4.
    return {
        .spread = spread,
        .densityCap = Mathf::Lerp(settings.densityCoefficientSmall, settings.densityCoefficientLarge, coverage),
        .pieceScale = Mathf::LerpUnclamped(settings.scaleAtSmallest, settings.scaleAtLargest, scaleMix),
    };
}

}
