#pragma once
#include "engine/math/Color.h"
#include "genome/AtlasRect.h"
#include "geometry/Outline2D.h"
#include <vector>

namespace game {

/// One cover on the side of the head, with the edge that is painted along it.
struct GillCover {
    Outline2D outline;          ///< in the side view, from its upper end to its lower, bulging towards the tail
    float startParameter = 0;   ///< the stretch of the outline that is built
    float endParameter = 0;
    bool enabled = false;
    float strokeWidthMin = 1.5f;
    float strokeWidthMax = 2;
    float haloScale = 2;   ///< width of the halo, in stroke widths
    float waveFrequency = 2;
    engine::Color offsetFillColour{0, 0, 0, 1};
    engine::Color primaryFillColour;
    engine::Color secondaryFillColour;
    engine::Color offsetHaloColour{0.25f, 0.25f, 0.25f, 1};
    engine::Color primaryHaloColour;
    engine::Color secondaryHaloColour;
};

/// What both kinds of gills have.
struct GillSettings {
    float foldAngleDegrees = 10;   ///< how far the covers open
    float spareValue = 1;          ///< bred and otherwise unused
    AtlasRect region;              ///< of the covers' inner faces
};

/// Gill covers on the sides of the head. `SideGillGenerator` meshes them.
struct SideGills : GillSettings {
    std::vector<GillCover> covers;

    /// Whether any cover is enabled.
    bool HasCovers() const;
    /// Returns the stretches that are built, one for each enabled cover.
    std::vector<Outline2D> ResolveCovers() const;
    /// Sorts the covers from head to tail.
    void Relink();
    void RebuildOutlines();
};

/// Gill slits on the underside. `BellyGillGenerator` meshes them.
struct BellyGills : GillSettings {
    std::vector<Outline2D> covers;   ///< in the top view, from the inner end outwards; y is the distance from the mid-plane

    bool HasCovers() const { return !covers.empty(); }
    /// Sorts the covers from head to tail, and slants the first if both its ends have the same x.
    void Relink();
    void RebuildOutlines();
};

/// Orders outlines from head to tail, by the middle of their end points.
struct OutlineOrder {
    /// Returns -1, 0 or 1.
    static int Compare(const Outline2D& a, const Outline2D& b);
    bool operator()(const Outline2D& a, const Outline2D& b) const { return Compare(a, b) < 0; }
};

}
