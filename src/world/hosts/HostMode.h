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

/// Whether the life in the tank stands still in this mode.
constexpr bool IsEditingMode(HostMode mode) {
    return mode != HostMode::Normal && mode != HostMode::Watch && mode != HostMode::EditLighting;
}

/// Whether the dressing is out of the way in this mode.
constexpr bool HidesDressing(HostMode mode) { return mode == HostMode::EditGround || mode == HostMode::EditDecorations; }

}
