#pragma once
#include <cstdint>

namespace game {

/// What is done to the bytes between the fields and the file. Nothing stored tells the mode: whoever reads has to know it.
enum class StreamMode : std::uint8_t {
    Plain,
    Compressed,             ///< gzip
    Enciphered,             ///< 16 bytes of initialisation vector, then the cipher text
    CompressedEnciphered,   ///< compressed first, then enciphered
    EncipheredCompressed    ///< enciphered first; the initialisation vector stays in front, as it is
};

}
