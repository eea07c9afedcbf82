#pragma once
#include <cstdint>

namespace game {

/// The lists with a filter by item kinds that belong to no tank. The numbers are fixed. A tank's lists are `FilteredList`.
enum class GameListKind : std::uint8_t {
    TankChooser,
    ParentSpecies,
    Breeds,
    Tanks,
    TargetTanks,   ///< tanks into which something can be put
    Rooms,
    DiveSites,
    Stages
};

}
