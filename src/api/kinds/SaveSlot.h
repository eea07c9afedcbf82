#pragma once
#include <cstdint>
#include <string>

namespace game {

/// One of the ten slots in which games are saved: Main, and the numbers from 1 to Last.
enum class SaveSlot : std::uint8_t { Main, Last = 9 };

/// Returns the name of the slot's folder. It is empty for Main and for unknown slots, whose files lie in the storage root.
inline std::string FolderName(SaveSlot slot) {
    return slot == SaveSlot::Main || slot > SaveSlot::Last ? std::string() : "Slot" + std::to_string(int(slot));
}

}
