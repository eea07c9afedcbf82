#pragma once
#include "base/Errors.h"
#include <cstdint>

namespace game {

/// How the serialized bytes are encoded. The mode is not stored in the data, so the reader must know it.
enum class StreamMode : std::uint8_t {
    Plain,
    Compressed,             ///< gzip
    Enciphered,             ///< 16 bytes of initialisation vector, then the cipher text
    CompressedEnciphered,   ///< compressed first, then enciphered
    EncipheredCompressed    ///< enciphered first, then compressed; the initialisation vector comes first, uncompressed
};

/// Throws ArgumentRangeError for a value that is none of the modes above.
inline void RequireKnownMode(StreamMode mode) {
    if (mode > StreamMode::EncipheredCompressed) throw ArgumentRangeError("The stream mode is unknown.");
}

}
