/*
 * Moves markings between two designs by locating each point in the source's grid and evaluating it
 * in the target's.
 */
#include "genome/skin/DesignMapping.h"
#include "genome/FishDesign.h"

namespace game {

namespace {

/// Only control points are mapped, so a longer segment would not follow the grid.
constexpr float MaxSegmentLength = 15;

GridMode ModeFor(const FishDesign& source, const FishDesign& target) {
    // Both grids must share a mode for their cells to match, so one flat design makes both wide.
    return source.IsWiderThanTall() || target.IsWiderThanTall() ? GridMode::Wide : GridMode::Side;
}

}

DesignMapping::DesignMapping(const FishDesign& source, const FishDesign& target)
    : source_(ModeFor(source, target), source), target_(ModeFor(source, target), target) {}

void DesignMapping::Carry(Marking& marking) const {
    if (marking.outline) marking.outline->SubdivideLongSegments(MaxSegmentLength);
    // Handles are smoothed last, since mapping moves the points independently.
    if (!marking.RemapThrough(*this)) marking.SetGroupAndCollapse(MarkingGroup::None);
    else if (marking.outline) marking.outline->SmoothHandles();
}

}
