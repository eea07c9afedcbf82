#pragma once
#include <cstdint>

namespace game {

/// The lists that a tank offers with a filter by item kinds. The numbers are fixed; any other number is a list filtered by water type
/// alone. The game's own lists are `GameListKind`.
enum class FilteredList : std::uint8_t {
    SpeciesCatalogue,
    DecorationCatalogue,
    FilterCatalogue,
    DeviceCatalogue,
    FilterMedia,
    Treatments,
    WaterRecipes,
    TankFish,
    TankPlants,
    SkimmerMedia,
    TankCorals,
    StoredFish,   ///< what a stage has in store for its tank
    StoredDecorations,
    WallBackgrounds,
    GroundMaterials,
    Dressings,
    WallCoatings,
    GroundCoatings,
    DecorationCoatings,
    Rooms   ///< not filtered
};

}
