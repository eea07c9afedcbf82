#pragma once
#include <cstdint>

namespace game {

/// The status of a failed `Outcome`: whose data could not be stored or read. Status 1 is success. The numbers are fixed.
enum class FailureCode : std::uint8_t {
    File = 2,
    Stream = 4,
    Texture = 5,
    Bytes = 6,
    Mesh = 7,
    GameState = 9,
    Tank = 12,
    Fish = 13,
    Decoration = 14,
    Ground = 15,
    WallBackground = 16,
    DecorationGroup = 17,
    Dressing = 18,
    DecorationCoating = 19,
    GroundCoating = 20,
    Export = 21,
    FileDialog = 22,
    Support = 23,
    Workshop = 25,
    WaterBody = 26,
    Room = 27,
    WallCoating = 28,
    WaterFilter = 29,
    Regulator = 30,
    WaterChanger = 31,
    DosingUnit = 32,
    Supply = 33,
    StatePart = 35,
    PlayerSettings = 34,
    GameLists = 36,
    DiveSite = 37,
    DiveSiteDialog = 38,
};

constexpr std::uint8_t ToStatus(FailureCode code) { return std::uint8_t(code); }

}
