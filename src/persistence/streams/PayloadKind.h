#pragma once
#include <cstdint>

namespace game {

/// The first byte of a stored payload. The numbers are fixed.
enum class PayloadKind : std::uint8_t { Mesh, Texture, Bytes };

}
