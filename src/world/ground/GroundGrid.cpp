/*
 * Keeps the cells row by row in one vector, and reads between them by bilinear interpolation.
 * Access by column and row goes through the check in `IndexOf`, so `Sample` throws `IndexError` on
 * an empty grid.
 */
#include "world/ground/GroundGrid.h"
#include "base/Errors.h"
#include "engine/math/Mathf.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace Mathf = engine::Mathf;

namespace {

/// The two neighbouring columns or rows around a place, and how far it lies from the lower to the upper.
struct Neighbours {
    int lower;
    int upper;
    float fraction;
};

Neighbours NeighboursAt(float place, int count) {
    // With 5 cells, place 0.6 gives position 2.4: cells 2 and 3, fraction 0.4. Place 1 gives cell
    // 4 twice, and NaN counts as 0.
    auto position = float(count - 1) * (std::isnan(place) ? 0 : Mathf::Clamp01(place));
    auto lower = Mathf::FloorToInt(position);
    return {lower, std::min(lower + 1, count - 1), position - float(lower)};
}

}

GroundGrid::GroundGrid(int columns, int rows) : columns_(columns), rows_(rows) {
    if (columns < 0 || rows < 0) throw ArgumentRangeError("A ground grid can't have a negative size.");
    cells_.resize(std::size_t(columns) * std::size_t(rows));
}

bool GroundGrid::IsFinite() const {
    // A NaN or an infinity survives the sum, so one test covers four values.
    return std::ranges::all_of(
        cells_, [](const GroundCell& cell) { return std::isfinite(cell.height + cell.blend + cell.firstCoating + cell.secondCoating); });
}

float GroundGrid::Sample(float GroundCell::*value, float u, float v) const {
    auto columns = NeighboursAt(u, columns_);
    auto rows = NeighboursAt(v, rows_);
    auto alongRow = [&](int row) { return Mathf::Lerp(At(columns.lower, row).*value, At(columns.upper, row).*value, columns.fraction); };
    return Mathf::Lerp(alongRow(rows.lower), alongRow(rows.upper), rows.fraction);
}

std::size_t GroundGrid::IndexOf(int column, int row) const {
    // Both axes are tested, since column 4 of 4 in row 0 would otherwise reach the first cell of
    // row 1.
    if (column < 0 || column >= columns_ || row < 0 || row >= rows_) throw IndexError("The ground grid has no such cell.");
    return std::size_t(row) * std::size_t(columns_) + std::size_t(column);
}

}
