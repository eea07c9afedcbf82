#pragma once
#include "engine/math/Color.h"
#include "modules/walls/WallBackgroundKind.h"
#include <variant>

namespace game {

/// The place on a tank that a background is mounted in. The tank's model assigns the numbers; they are stored.
enum class MountClass : std::uint8_t {};

struct PlainWall {
    bool operator==(const PlainWall&) const = default;
};
struct ColouredWall {
    engine::Color32 first{0, 0, 0, 255};
    engine::Color32 second{0, 0, 0, 255};
    bool operator==(const ColouredWall&) const = default;
};
/// The picture itself is a file of its own.
struct PictureWall {
    bool operator==(const PictureWall&) const = default;
};
struct ModelledWall {
    bool operator==(const ModelledWall&) const = default;
};

/// The values of each kind of background, in the order of WallBackgroundKind.
using WallLook = std::variant<PlainWall, ColouredWall, PictureWall, ModelledWall>;

/// `colours` are used only for a coloured background.
constexpr WallLook LookOf(WallBackgroundKind kind, const ColouredWall& colours = {}) {
    switch (kind) {
        case WallBackgroundKind::Coloured: return colours;
        case WallBackgroundKind::Picture: return PictureWall{};
        case WallBackgroundKind::Modelled: return ModelledWall{};
        default: return PlainWall{};
    }
}

/// The saved values of a wall background.
struct WallBackgroundValues {
    WallBackgroundKind BackgroundKind() const { return WallBackgroundKind(look.index()); }

    MountClass mountClass{};
    WallLook look = ColouredWall{};
    bool operator==(const WallBackgroundValues&) const = default;
};

}
