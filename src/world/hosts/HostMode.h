#pragma once
#include <cstdint>

namespace game {

/// What the player is doing in a host's scene.
enum class HostMode : std::uint8_t {
    Normal,
    Watch,
    EditGround,
    EditWallBackground,
    EditDecorations,
    EditDressing,
    EditFish,
    EditLighting,
    Thumbnail,
    PickSurface,
};

}
