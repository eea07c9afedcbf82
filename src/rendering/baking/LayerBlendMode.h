#pragma once
#include <cstdint>

namespace game {

/// How a layer of skin joins what lies under it. `Subtract` paints colours like `Normal`, but engraves its relief.
enum class LayerBlendMode : std::int32_t { Normal, Add, Screen, Multiply, Subtract };

}
