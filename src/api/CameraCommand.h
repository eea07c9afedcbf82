#pragma once
#include "api/ScrollInput.h"
#include "api/StepCommand.h"
#include <variant>

namespace game {

enum class DragPhase : std::uint8_t;

/// One frame of a drag over the scene.
struct PointerDrag {
    DragPhase phase{};
    engine::Vector2 position{};   ///< in pixels from the screen's lower left
    engine::Vector2 delta{};      ///< in pixels since the last frame, to the right and upwards
};

/// The input with which the player pans, turns or zooms the camera. Each of these takes only some kinds, and refuses the others.
using CameraCommand = std::variant<PointerDrag, StepCommand, ScrollInput>;

/// The answer to a command. The numbers are fixed.
enum class CommandStatus : std::uint8_t {
    Done,      ///< from a check: it would be done
    Limited,   ///< done, but not as far as asked
    Refused,
    Invalid,   ///< the command has an unknown code, or a number that is not finite
    Unavailable = 5,
};

}
