#pragma once
#include <cstdint>

namespace game {

/// The first byte of a stored payload. The values are part of the file format.
enum class PayloadKind : std::uint8_t { Mesh, Texture, Bytes };

}
