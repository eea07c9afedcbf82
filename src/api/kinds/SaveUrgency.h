#pragma once
#include <cstdint>

namespace game {

enum class SaveUrgency : std::uint8_t {
    Routine,      ///< skipped within a second of the last save
    Background,   ///< the same, and another thread writes the file while the game goes on
    Forced
};

}
