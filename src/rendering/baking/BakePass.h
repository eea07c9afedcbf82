#pragma once
#include <cstdint>

namespace game {

/// Which of a fish's textures is being drawn. `README.md` says what each holds.
enum class BakePass : std::int32_t {
    Primary,     ///< colour
    Offset,      ///< relief, as a normal map
    Secondary,   ///< sheen
    Overlay      ///< opacity of the fins, which ends up in the primary texture's alpha
};

}
