#pragma once
#include <cstdint>

namespace game {

/// The version in which tanks are saved with everything in them. What is newer is refused.
inline constexpr std::uint16_t SaveVersion = 16;

}
