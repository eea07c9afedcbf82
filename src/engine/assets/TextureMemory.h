#pragma once
#include <cstddef>

namespace engine {

/// Returns how many bytes of pixels all `Texture2D`s together have ever been given. The difference of two calls says what was made between.
std::size_t AllocatedTextureBytes();

}
