#pragma once
#include "engine/math/Vector.h"
#include <string>
#include <string_view>

namespace game {

/// A sprite of the `StampCatalog`, placed on a fish's side view.
/// Its text is 14 hexadecimal digits: four for the id, then a byte each for x, y, size, angle and the mirror flags.
struct MarkingStamp {
    std::uint16_t spriteId = 0;
    engine::Vector2 position = {};   ///< 0 to 1
    float size = 1;
    float angle = 0;   ///< degrees
    bool mirrorX = false;
    bool mirrorY = false;

    bool operator==(const MarkingStamp&) const = default;

    /// Whether the text has the right length. Its characters are not checked.
    static bool IsValid(std::string_view text);
    /// Returns a stamp of zeros for a text of another length. Throws `DataFormatException` for a character that is no digit.
    static MarkingStamp Parse(std::string_view text);
    /// Clamps position and size to 0 to 1, wraps the angle, and rounds each down to a byte.
    std::string ToString() const;
};

}
