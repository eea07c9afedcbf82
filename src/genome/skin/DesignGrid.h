#pragma once
#include "genome/skin/GridCell.h"
#include <array>
#include <cstdint>
#include <vector>

namespace game {

class FishDesign;

enum class GridMode : std::int32_t {
    Side,   ///< columns and rows that follow the eye, the head's end and the tail's root
    Wide    ///< even columns, split at the body's widest line; for flat fish
};

/// The cells around the body, where its flat appendages lie.
enum class GridRegion : std::int32_t { Below = -1, Above = -2, TailBottom = -3, TailMiddle = -4, TailTop = -5 };

/// A place that means the same in every grid of one mode.
struct GridLocation {
    std::int32_t column = 0;   ///< or a `GridRegion`
    std::int32_t row = 0;
    float u = 0;   ///< 0 to 1 inside the cell; clamped to -1 to 2
    float v = 0;
    engine::Vector2 residual{};   ///< what the clamping cut off
};

/// A lattice over a design's unrolled skin, in the units of its `ShapeMeasures`. Grids of one mode have the same cells.
class DesignGrid {
public:
    /// The design's outlines and measures must be built. The grid keeps nothing of it.
    DesignGrid(GridMode mode, const FishDesign& design);

    GridLocation Locate(const engine::Vector2& point) const;
    /// Returns nothing for a point in the body's own columns.
    std::optional<GridLocation> LocateOuter(const engine::Vector2& point) const;
    /// Ignores the residual. Throws `IndexError` for a cell that the grid doesn't have.
    engine::Vector2 Evaluate(const GridLocation& location) const;
    const GridCell& RegionCell(GridRegion region) const { return regions_.at(std::size_t(-1 - int(region))); }

private:
    void BuildSide(const FishDesign& design);
    void BuildWide(const FishDesign& design);
    /// Appends a point at x for each y.
    void AppendColumn(float x, std::initializer_list<float> ys);
    GridCell Cell(int lowerFront, int upperFront, int lowerRear, int upperRear) const;
    /// Returns the cells between two runs of `count` points.
    std::vector<GridCell> CellsBetweenRuns(int front, int rear, int count) const;
    std::size_t RowAt(const std::vector<GridCell>& cells, const engine::Vector2& point) const;

    GridMode mode_;
    bool isWiderThanTall_;
    std::vector<engine::Vector2> points_;
    std::vector<float> columnBounds_;   ///< x, from head to tail
    std::vector<std::vector<GridCell>> columns_;
    std::array<GridCell, 5> regions_;   ///< in the order of `GridRegion`
};

}
