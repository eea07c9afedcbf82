#pragma once
#include <cstdint>

namespace game {

// Options of the world that the options screen shows too. The numbers are stored.

enum class WorldLevelOption : std::uint8_t { MasterVolume, MusicVolume, EffectsVolume, CameraSpeed, AmbientVolume };
enum class WorldChoiceOption : std::uint8_t { MusicMode, VerticalSync, Shading };

}
