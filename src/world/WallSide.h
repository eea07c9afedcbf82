#pragma once
#include <cstdint>

namespace game {

/// A side of a tank. The front faces -z, the left -x.
enum class WallSide : std::uint8_t { Front, Back, Left, Right };

}
