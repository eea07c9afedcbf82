#pragma once
#include <array>
#include <cstdint>
#include <string>

namespace game {

/// One of the ten slots in which games are saved: Main, and the numbers from 1 to Last.
enum class SaveSlot : std::uint8_t { Main, Last = 9 };
inline constexpr std::array AllSaveSlots{SaveSlot::Main, SaveSlot{1}, SaveSlot{2}, SaveSlot{3}, SaveSlot{4},
                                         SaveSlot{5},    SaveSlot{6}, SaveSlot{7}, SaveSlot{8}, SaveSlot::Last};

/// Returns the name of the slot's folder. It is empty for Main and for unknown slots, whose files lie in the storage root.
inline std::string FolderName(SaveSlot slot) {
    return slot == SaveSlot::Main || slot > SaveSlot::Last ? std::string() : "Slot" + std::to_string(int(slot));
}

}
