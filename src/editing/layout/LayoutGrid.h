#pragma once
#include "base/Bytes.h"
#include "engine/math/Shapes.h"
#include <array>
#include <optional>

namespace game {

class DataReader;
class DataWriter;

/// What occupies a cell of a `LayoutGrid`. The bits are stored.
struct LayoutFlags {
    static constexpr std::uint8_t Marked = 1;   ///< never set by a capture
    static constexpr std::uint8_t Stone = 2;
    static constexpr std::uint8_t Wood = 4;
    static constexpr std::uint8_t Plant = 8;
    static constexpr std::uint8_t Coral = 16;
    static constexpr std::uint8_t Ornament = 32;
};

/// Records which kinds of item occupy which parts of a tank, so that two layouts can be compared. It refers to nothing in the scene.
class LayoutGrid {
public:
    /// Indices, or numbers of cells, along x, y and z.
    using Cell = std::array<std::int32_t, 3>;

    static constexpr engine::Vector3 CapturedCellSize{2, 2, 2};

    /// Creates empty cells that cover the volume.
    LayoutGrid(const engine::Bounds& volume, const engine::Vector3& cellSize);
    /// The cells stand with x outermost and z innermost. Throws `ArgumentError` unless their number matches the counts.
    LayoutGrid(const engine::Vector3& cellSize, const engine::Bounds& volume, const Cell& counts, Bytes cells);
    bool operator==(const LayoutGrid&) const = default;

    /// Returns the layout of the tank that is shown, or nothing if there is none.
    static std::optional<LayoutGrid> Capture();
    /// Returns how much of the reference is found in the other grid, at most five cells away: from 0 to 1.
    /// Grids of different sizes give 0, and an empty reference gives NaN.
    static float Similarity(const LayoutGrid& reference, const LayoutGrid& other);
    /// Converts `ModelGroups` to `LayoutFlags`. Bubblers don't count.
    static std::uint8_t MapItemFlags(std::int32_t groups);

    const Cell& Counts() const { return counts_; }
    /// Both overloads throw `IndexError` outside the grid.
    std::uint8_t& At(const Cell& cell) { return cellFlags_[IndexOf(cell)]; }
    std::uint8_t At(const Cell& cell) const { return cellFlags_[IndexOf(cell)]; }
    engine::Vector3 CentreOf(const Cell& cell) const;
    /// Calls `visit(cell)` in the stored order.
    void ForEachCell(auto visit) const {
        if (!cellFlags_.empty()) ForEachBetween({0, 0, 0}, counts_, visit);
    }

    /// Adds to each cell the flags of its 26 neighbours.
    void Dilate();
    /// Draws a box for each occupied cell, as `DebugLines`.
    void DrawGizmos() const;

    void Write(DataWriter& writer) const;
    /// Returns nothing if the cells don't match the counts. Other damage makes the reader throw.
    static std::optional<LayoutGrid> Read(DataReader& reader);

private:
    /// `end` is excluded.
    static void ForEachBetween(const Cell& first, const Cell& end, auto visit) {
        for (auto x = first[0]; x < end[0]; ++x)
            for (auto y = first[1]; y < end[1]; ++y)
                for (auto z = first[2]; z < end[2]; ++z) visit(Cell{x, y, z});
    }
    /// Visits the cells of the grid that are at most `reach` away on each axis.
    void ForEachAround(const Cell& centre, std::int32_t reach, auto visit) const;
    std::size_t IndexOf(const Cell& cell) const;
    float BestMatch(const Cell& cell, std::uint8_t flags) const;

    engine::Vector3 cellSize_;
    engine::Bounds volumeBounds_;
    Cell counts_;
    Bytes cellFlags_;
};

}
