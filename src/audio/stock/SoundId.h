#pragma once
#include <cstdint>
#include <string_view>

namespace game {

/// The game's sounds. Of several that are requested in one frame, the one with the largest number is played.
enum class SoundId : std::int32_t {
    FoodDrop = 0,
    Splash = 1,
    TankLoop = 2,
    Knock = 3,
    FoodThrow = 20,
    CameraTarget = 23,
    Brush = 24,
    FishTended = 25,
    Scan = 27,
    DiveLoop = 28,
};

/// The name of the sound's group, which is that of the enumerator. Empty for any other number.
constexpr std::string_view GroupNameOf(SoundId sound) {
    switch (sound) {
        case SoundId::FoodDrop: return "FoodDrop";
        case SoundId::Splash: return "Splash";
        case SoundId::TankLoop: return "TankLoop";
        case SoundId::Knock: return "Knock";
        case SoundId::FoodThrow: return "FoodThrow";
        case SoundId::CameraTarget: return "CameraTarget";
        case SoundId::Brush: return "Brush";
        case SoundId::FishTended: return "FishTended";
        case SoundId::Scan: return "Scan";
        case SoundId::DiveLoop: return "DiveLoop";
    }
    return {};
}

}
