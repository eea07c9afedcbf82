#pragma once
#include "genome/FishDesign.h"

// Carries a parent's fins and appendages over to the child's body, whose outlines, mouth, gills and eye must be there.

namespace game {

/// Returns a copy that sits on the child, or nothing when it has no place there.
std::optional<FishPart> PlaceFin(const FishPart& fin, const FishDesign& source, FishDesign& child);
/// Returns a copy that sits on the child, or nothing when it has no place there. A fluke also shapes the end of the child's body, and an
/// eye stalk its mouth and eye.
std::optional<Appendage> PlaceAppendage(const Appendage& appendage, const FishDesign& source, FishDesign& child);

}
