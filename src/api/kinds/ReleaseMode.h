#pragma once
#include <cstdint>

namespace game {

/// What becomes of a record's files when it is released. The numbers are fixed.
enum class ReleaseMode : std::uint8_t {
    Drop,   ///< the record is gone for good, and its files are deleted
    Keep    ///< the record only frees its memory
};

}
