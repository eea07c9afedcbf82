#pragma once
#include <cstdint>

namespace game {

/// The numbers are those that WaterEffectsText takes.
enum class BacteriaRoomGrade : std::uint8_t { None, Some, Much };

/// The rough effect of a catalogue entry on the water, as its description states it. The simulation uses WaterEffect instead.
struct WaterEffectGrades {
    BacteriaRoomGrade nitrifyingRoom = BacteriaRoomGrade::None;
    BacteriaRoomGrade denitrifyingRoom = BacteriaRoomGrade::None;
    bool givesTannin = false;
    bool operator==(const WaterEffectGrades&) const = default;
};

}
