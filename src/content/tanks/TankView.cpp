#include "content/tanks/TankView.h"
#include "engine/scene/Time.h"
#include <cmath>

namespace game {

bool TankView::IsBlinkOn(bool isSuppressed) { return !isSuppressed && std::fmod(engine::Time::NowAsDouble(), 20) < 10; }

StatusValue<float> TankView::LimitBelow(float limit, float value) {
    return value < limit ? StatusValue(ValueStatus::Accepted, value) : StatusValue<float>::Adjusted(limit);
}

StatusValue<float> TankView::LimitAbove(float limit, float value) {
    return value > limit ? StatusValue(ValueStatus::Accepted, value) : StatusValue<float>::Adjusted(limit);
}

}
