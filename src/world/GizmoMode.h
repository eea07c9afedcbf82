#pragma once
#include <cstdint>

namespace game {

/// Which handles the gizmo shows.
enum class GizmoMode : std::uint8_t {
    Hidden,
    Move,     ///< arrows and squares
    Rotate,   ///< rings
};

}
