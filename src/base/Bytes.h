#pragma once
#include <cstdint>
#include <vector>

namespace game {

using Bytes = std::vector<std::uint8_t>;

}
