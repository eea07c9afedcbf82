/*
 * Supplies the clock seed, the random direction and the range error for the generator.
 */
#include "core/values/SeededRandom.h"
#include "base/Errors.h"
#include <chrono>

namespace game {

SeededRandom::SeededRandom() : SeededRandom(std::int32_t(std::chrono::system_clock::now().time_since_epoch().count())) {}

engine::Vector3 SeededRandom::NextDirection() {
    // Separate statements fix the order of the three draws; as constructor arguments they could be
    // evaluated in any order.
    auto x = NextFloat01() - 0.5f;
    auto y = NextFloat01() - 0.5f;
    auto z = NextFloat01() - 0.5f;
    return engine::Vector3(x, y, z).Normalized();
}

void SeededRandom::ThrowInvalidRange(std::int32_t minimum, std::int32_t maximum) {
    throw ArgumentRangeError("Nothing can be drawn from " + std::to_string(minimum) + " up to " + std::to_string(maximum) + ".");
}

}
