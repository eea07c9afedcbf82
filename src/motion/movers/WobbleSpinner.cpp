#include "motion/movers/WobbleSpinner.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace game {

using namespace engine;

void WobbleSpinner::Update() {
    // Angles that only grew would soon be too large for a float to take these steps.
    wobblePhase_ = Mathf::Repeat(wobblePhase_ + Time::DeltaTime() * 4.3f, 2 * Mathf::PI);
    spinAngle_ = Mathf::Repeat(spinAngle_ + Time::DeltaTime() * 100, 360);
    GetTransform().SetLocalEulerAngles({90 + std::sin(wobblePhase_), spinAngle_, 0});
}

}
