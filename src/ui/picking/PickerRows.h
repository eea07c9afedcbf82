/*
 * Gives the pickers one shared table for each kind of catalogue list, to which they can keep a
 * pointer.
 */
#pragma once
#include "modules/changers/WaterRecipeData.h"
#include "modules/decorations/DecorationCoating.h"
#include "modules/dosing/TreatmentData.h"
#include "modules/dressing/Dressing.h"
#include "modules/filters/WaterFilterModule.h"
#include "modules/ground/GroundCoating.h"
#include "modules/ground/GroundMaterialData.h"
#include "modules/room/Room.h"
#include "modules/walls/WallBackground.h"
#include "ui/lists/RecordList.h"

/// How the pickers list the entries of the catalogue: one constant for each picker of RecordPickers.h.
namespace game::PickerRows {

// The definitions are constexpr, which alone would keep them local to their source file. The
// extern declaration seen first gives them external linkage, so PickerRows.cpp must go on
// including this header.
extern const ListFacts<DecorationCoating::Link> DecorationCoatings;
extern const ListFacts<WallCoating::Link> WallCoatings;
extern const ListFacts<GroundCoating::Link> GroundCoatings;
extern const ListFacts<GroundMaterialLink> GroundMaterials;
extern const ListFacts<Dressing::Link> Dressings;
extern const ListFacts<WallBackgroundLink> WallBackgrounds;
extern const ListFacts<Room::Link> Rooms;
// Has the same type as SkimmerMedia, so the compiler doesn't notice if the two are swapped.
extern const ListFacts<FilterMediumLink> FilterMedia;
extern const ListFacts<FilterMediumLink> SkimmerMedia;
extern const ListFacts<TreatmentLink> Treatments;
extern const ListFacts<WaterRecipeLink> WaterRecipes;
extern const ListFacts<WaterFilterLink> WaterFilters;

}
