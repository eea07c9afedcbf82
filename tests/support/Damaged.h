#pragma once
#include "base/Bytes.h"
#include <span>

namespace game {

/// Returns valid bytes with some of them replaced: `edits` holds pairs of a distance from the last edit and the new byte.
/// Fuzzers need this, because random bytes alone would hardly ever spell an identity.
inline Bytes Damaged(Bytes bytes, std::span<const std::uint8_t> edits) {
    for (std::size_t edit = 0, position = 0; edit + 1 < edits.size(); edit += 2) {
        position = (position + edits[edit]) % bytes.size();
        bytes[position] = edits[edit + 1];
    }
    return bytes;
}

}
