#pragma once
#include "content/DefinitionTable.h"

namespace game {

/// The built-in coatings of walls, and those of decorations.
inline constexpr NamedRow CoatingRows[]{
    {"1", "Coating.Moss"},
    {"2", "Coating.Rust"},
    {"3", "Coating.Lime"},
};

}
