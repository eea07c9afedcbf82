#pragma once
#include "world/ground/GroundSurface.h"

namespace game {

/// One stroke over the cells around a point of a ground. It refers to the grid, and doesn't outlive the stroke.
class GroundBrush {
public:
    struct Settings {
        float size = 0;
        float hardness = 1;
        /// The heights that a stroke changes end between these.
        float minHeight = 0;
        float maxHeight = 0;
    };

    GroundBrush(GroundGrid& cells, const GroundSurface& surface, const GroundSurfaceHit& hit, const Settings& settings);

    /// Keeps each cell within `MaxStep` of its neighbours, where they allow it.
    void Raise(float strength);
    void Smooth();
    /// Returns false, and changes nothing, on flat ground.
    bool Exaggerate();
    /// A strength of 1 paints the first material, -1 the second.
    void PaintBlend(float strength);
    void PaintCoating(float strength);

private:
    static constexpr float MaxStep = 1.25f;

    struct Spot {
        int column;
        int row;
        float closeness;   ///< 1 at the centre of the brush, 0 at its rim
    };

    GroundCell& CellAt(const Spot& spot) { return cells_.At(spot.column, spot.row); }
    float BrushFalloff(const Spot& spot) const;
    void SetHeight(const Spot& spot, float height);

    GroundGrid& cells_;
    Settings settings_;
    std::vector<Spot> spots_;   ///< the cells under the brush, row by row
};

}
