#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

/// The state of a record's picture. The numbers are fixed.
enum class PictureState : std::uint8_t {
    New,
    Loaded,
    Stored,        ///< the file exists but is not loaded
    Absent,        ///< there is no file
    Undecodable,   ///< the file is not in a format that this version of the game knows
    Unreadable     ///< the file or its pixels could not be read
};

/// What views show about a picture: its state, and the size and format of the texture that was last loaded or captured.
struct ImageSlotStatus {
    /// A destroyed texture counts as none.
    static ImageSlotStatus Of(PictureState state, const Ref<engine::Texture2D>& texture) {
        if (!engine::Alive(texture)) return {state};
        return {.state = state, .hasImage = true, .width = texture->Width(), .height = texture->Height(), .format = texture->Format()};
    }

    bool HasPicture() const { return state == PictureState::Loaded || state == PictureState::Stored; }

    PictureState state = PictureState::New;
    bool hasImage = false;
    int width = 0;
    int height = 0;
    engine::TextureFormat format = engine::TextureFormat::ARGB32;
    bool operator==(const ImageSlotStatus&) const = default;
};

}
