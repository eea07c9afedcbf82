#pragma once
#include <cstdint>

namespace game {

/// The lists that offer a filter by item kinds. The numbers are fixed; any other number is a list filtered by water type alone.
enum class FilteredList : std::uint8_t {
    SpeciesCatalogue,
    DecorationCatalogue,
    FilterCatalogue,
    DeviceCatalogue,
    FilterMedia,
    Treatments,
    WaterRecipes,
    TankFish,
    TankDecorations,
    SkimmerMedia,
    GroupMembers,
    BredSpecies,
    DecorationGroups,
    Tanks,
    FirstFurnishing,   ///< from here to LastFurnishing: the catalogues of what covers walls and ground, and of rooms
    LastFurnishing = 18,
    Unfiltered
};

}
