#pragma once
#include "rendering/ColorRemapPalette.h"
#include "world/dressing/DressingAnchorData.h"
#include "world/ground/GroundGrid.h"
#include <optional>

namespace game {

class DataReader;
class DataWriter;
class PartDressing;

/// Returns the anchors of a part in the scene, and after them those of `stored` whose dressing the scene doesn't know.
DressingSource MergeAnchors(const PartDressing& shown, const DressingSource& stored);

// What the scene's services save beside their records. Each state starts with a version of its own; the README lists the bytes.
// Reading throws DataFormatException for a newer version, a count that the data can't fill, and a number that isn't finite.

struct FishState {
    static constexpr std::uint16_t Version = 1;

    std::int32_t variant = 0;
    std::optional<ColorRemapPalette> palette{};   ///< empty while the fish has its own colours

    bool operator==(const FishState&) const = default;
    void Write(DataWriter& writer) const;
    static FishState Read(DataReader& reader);
};

struct ItemPose {
    engine::Vector3 position;
    engine::Vector3 angles;   ///< Euler angles, in degrees

    bool operator==(const ItemPose&) const = default;
};

struct DecorationState {
    static constexpr std::uint16_t Version = 1;

    std::int32_t variant = 0;
    std::optional<ItemPose> pose{};   ///< empty until the item has had a place in a scene
    DressingSource anchors{};

    bool operator==(const DecorationState& other) const;
    void Write(DataWriter& writer) const;
    static DecorationState Read(DataReader& reader);
};

struct GroundState {
    static constexpr std::uint16_t Version = 1;
    /// The most columns, and the most rows.
    static constexpr std::int32_t MaxSide = 400;

    GroundGrid cells{};   ///< empty until the ground has been shown
    engine::Vector4 textureOffset{};
    DressingSource anchors{};

    bool operator==(const GroundState& other) const;
    void Write(DataWriter& writer) const;
    static GroundState Read(DataReader& reader);
};

/// Of a relief wall. Flat backgrounds have no state.
struct WallState {
    static constexpr std::uint16_t Version = 1;

    std::int32_t seed = 0;
    DressingSource anchors{};

    bool operator==(const WallState& other) const;
    void Write(DataWriter& writer) const;
    static WallState Read(DataReader& reader);
};

}
