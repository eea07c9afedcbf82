#pragma once
#include "ui/picking/AssignRule.h"
#include "ui/picking/RecordPickers.h"

// The table of the places in a tank that take what the player picks. It includes every module: include it only in source files.

namespace game {

/// Returns whether the background has something that could not be bought again: colours, a picture or a coating.
bool HasPlayersOwn(const WallBackground& wall);

/// One row for each place, named like its picker:
///
///     AssignRules::Rooms.Run(dialogs, options, {tank, tank});
namespace AssignRules {

extern const AssignRule<Pickers::DecorationCoatings, DecorationCoating> DecorationCoatings;
extern const AssignRule<Pickers::WallCoatings, WallCoating> WallCoatings;
extern const AssignRule<Pickers::GroundCoatings, GroundCoating> GroundCoatings;
extern const AssignRule<Pickers::GroundMaterials, GroundMaterialLink> GroundMaterials;
extern const AssignRule<Pickers::Dressings, Dressing> Dressings;
extern const AssignRule<Pickers::Rooms, Room> Rooms;
extern const AssignRule<Pickers::WallBackgrounds, WallBackground> WallBackgrounds;
extern const AssignRule<Pickers::WaterFilters, WaterFilter> WaterFilters;
extern const AssignRule<Pickers::FilterMedia, FilterMediumLink> FilterMedia;
extern const AssignRule<Pickers::Treatments, TreatmentLink> Treatments;
extern const AssignRule<Pickers::WaterRecipes, WaterRecipeLink> WaterRecipes;

}

}
