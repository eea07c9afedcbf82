/*
 * Steps a variant's number after asking the active profile, and answers with an empty optional
 * while variation is off.
 */
#include "rendering/ProfileStepValue.h"
#include "rendering/RenderManager.h"
#include <limits>

namespace game {

using Limits = std::numeric_limits<std::int32_t>;

bool ProfileStepValue::IsEnabled() { return RenderManager::Instance()->IsVariationEnabled(); }

std::optional<ProfileStepValue> ProfileStepValue::Next() const {
    if (!IsEnabled()) return {};
    // The end is tested first because adding 1 to the largest integer would be undefined.
    return value_ == Limits::max() ? ProfileStepValue(Limits::min()) : ProfileStepValue(value_ + 1, palette_);
}

std::optional<ProfileStepValue> ProfileStepValue::Previous() const {
    if (!IsEnabled()) return {};
    return value_ == Limits::min() ? ProfileStepValue(Limits::max()) : ProfileStepValue(value_ - 1, palette_);
}

}
