#pragma once
#include "genome/skin/Marking.h"
#include <vector>

namespace game {

/// The markings of one surface.
struct MarkingSet {
    SurfaceCode surfaceCode = SurfaceCode::Unassigned;
    std::vector<Marking> markings;                                 ///< a marking has the same index in every variant
    std::array<std::int32_t, MarkingChannelCount> layerCounts{};   ///< drawn layers, by `MarkingChannel`
    std::array<StyleId, MarkingChannelCount> defaultStyleIds{};    ///< what lies under the markings, by `MarkingChannel`

    /// Replaces negative default styles with shared ones.
    void Sanitize();
    /// Rebuilds the markings' outlines and fits their bands to the outline of the fin that holds the set, if one does.
    void Relink(const Outline2D* finOutline);
};

/// A set of markings with variant frames: the same markings in other shapes and layers, towards which each fish is blended.
struct MarkingPattern : MarkingSet {
    std::vector<MarkingSet> variants;

    explicit MarkingPattern(SurfaceCode code = SurfaceCode::Unassigned);
    /// Sets the code of the variants too.
    void SetSurfaceCode(SurfaceCode code);
    /// Relinks the variants too.
    void Relink(const Outline2D* finOutline);
};

}
