#pragma once
#include <cstdint>

namespace game {

/// Where a key moves the camera. The numbers are fixed, and opposite directions are neighbours.
enum class StepDirection : std::uint8_t { Forward, Back, Up, Down, Left, Right };

/// Returns an unknown direction unchanged.
constexpr StepDirection Opposite(StepDirection direction) {
    return direction > StepDirection::Right ? direction : StepDirection(std::uint8_t(direction) ^ 1);
}

/// What a held movement key asks of the camera in one frame.
struct StepCommand {
    StepDirection direction = StepDirection::Forward;
    float amount = 0;

    bool operator==(const StepCommand&) const = default;
};

}
