#pragma once
#include <cstdint>

namespace game {

enum class SaveUrgency : std::uint8_t {
    Routine,   ///< skipped within a second of the last save
    Forced,
    Background   ///< like a routine save, but another thread writes the file while the game goes on
};

}
