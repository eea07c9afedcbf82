#pragma once
#include "genome/skin/DesignGrid.h"

namespace game {

struct Marking;

/// Carries places on one design's skin to the matching places on another's: eye to eye, tail to tail.
class DesignMapping {
public:
    DesignMapping(const FishDesign& source, const FishDesign& target);

    engine::Vector2 MapPoint(const engine::Vector2& point) const { return target_.Evaluate(source_.Locate(point)); }
    /// Remaps a marking so that it looks well on the target: an outline is subdivided and smoothed, and a quad that folds over is
    /// collapsed into `MarkingGroup::None`.
    void Carry(Marking& marking) const;

private:
    DesignGrid source_;
    DesignGrid target_;
};

}
