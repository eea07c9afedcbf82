#pragma once
#include <cstdint>

namespace game {

/// The current format version of a saved tank and its contents. Newer files are rejected.
inline constexpr std::uint16_t SaveVersion = 16;

}
