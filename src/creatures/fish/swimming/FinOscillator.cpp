/*
 * Moves a fin's fold up and down in a triangle wave, whose range narrows with speed and widens
 * again, beating faster, when this fin drives a turn.
 */
#include "creatures/fish/swimming/FinOscillator.h"
#include "engine/math/Mathf.h"
#include <algorithm>

namespace game {

using namespace engine;

float FinOscillator::Update(float seconds, float speed, float turn, bool backwards) {
    phase_ = Mathf::Repeat(phase_ + std::max(turn, 0.5f) * seconds * 2, 2);
    float stroke = phase_ <= 1 ? phase_ : 2 - phase_;
    float shortening = Mathf::Clamp01(std::min(speed * 0.02f, 1 - turn));
    return backwards ? Mathf::Lerp(0, 1 - shortening, stroke) : Mathf::Lerp(shortening, 1, stroke);
}

}
