#pragma once
#include "engine/math/Vector.h"
#include <cmath>
#include <limits>
#include <optional>

namespace game {

/// One turn of the scroll wheel.
struct ScrollInput {
    /// Returns nothing if the wheel stood still.
    static std::optional<ScrollInput> FromAxis(float reading, const engine::Vector3& position) {
        if (!(std::abs(reading) > std::numeric_limits<float>::denorm_min())) return std::nullopt;
        return ScrollInput{.isNegative = reading < 0, .position = position, .amount = std::abs(reading)};
    }

    bool isNegative = false;
    engine::Vector3 position;   ///< of the pointer
    float amount = 0;           ///< always positive
};

}
