#pragma once
#include <span>
#include <vector>

namespace game {

struct GroundCell {
    float height = 0;          ///< above the floor of the host's volume
    float blend = 0;           ///< the fraction of the first material, from 0 to 1
    float firstCoating = 0;    ///< from 0 to 1
    float secondCoating = 0;   ///< from 0 to 1

    bool operator==(const GroundCell&) const = default;
};

/// The shape and paint of a ground. Columns run along x, rows along z.
class GroundGrid {
public:
    GroundGrid() = default;
    /// All cells are zero. Throws `ArgumentRangeError` for a negative size.
    GroundGrid(int columns, int rows);
    bool operator==(const GroundGrid&) const = default;

    int Columns() const { return columns_; }
    int Rows() const { return rows_; }
    /// These throw `IndexError` outside the grid.
    GroundCell& At(int column, int row) { return cells_[IndexOf(column, row)]; }
    const GroundCell& At(int column, int row) const { return cells_[IndexOf(column, row)]; }
    /// Row by row.
    std::span<const GroundCell> Cells() const { return cells_; }

    /// Calls `visit(cell, column, row)`, column by column.
    template <class Visit> void ForEach(Visit visit) {
        for (int column = 0; column < columns_; ++column)
            for (int row = 0; row < rows_; ++row) visit(At(column, row), column, row);
    }
    /// Whether no value is NaN or infinite.
    bool IsFinite() const;
    /// Interpolates one value of the cells. `u` and `v` run from 0 at the first column and row to 1 at the last, and are clamped.
    float Sample(float GroundCell::*value, float u, float v) const;

private:
    std::size_t IndexOf(int column, int row) const;

    int columns_ = 0;
    int rows_ = 0;
    std::vector<GroundCell> cells_;
};

}
