#pragma once
#include <string_view>

namespace game {

struct CoatingRow {
    std::string_view name, nameKey;
};

/// The built-in coatings of walls, and those of decorations.
inline constexpr CoatingRow CoatingRows[]{
    {"1", "Coating.Moss"},
    {"2", "Coating.Rust"},
    {"3", "Coating.Lime"},
};

}
