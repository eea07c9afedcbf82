#pragma once
#include "genome/FishDesign.h"

namespace game {

/// Moves a control point of a fin's outline sideways onto the fin's section outline. Does nothing unless `outline` belongs to one
/// of the design's `parts`; logs an error when the design has no section outline at the fin's `guideIndex`.
void SnapPointToPartOutline(Outline2D& outline, std::size_t index, const FishDesign& design);

}
