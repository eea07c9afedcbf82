#include "editing/layout/LayoutGrid.h"
#include "engine/view/DebugLines.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "world/items/ModelLibrary.h"
#include <bit>
#include <cmath>

namespace game {

using namespace engine;

namespace {

constexpr std::int32_t MatchReach = 5;

/// The side is rounded to tenths first, so that a rounding error adds no cell.
std::int32_t CellsAlong(float extent, float cellSize) {
    return Mathf::CeilToInt(float(Mathf::RoundToInt(2 * extent * 10)) * 0.1f / cellSize);
}

/// Compares as doubles, since the product of three stored counts may overflow any integer.
bool HoldsExactly(const LayoutGrid::Cell& counts, std::size_t cells) {
    return std::ranges::min(counts) >= 0 && double(counts[0]) * counts[1] * counts[2] == double(cells);
}

Color GizmoColour(std::uint8_t flags) {
    if (flags & LayoutFlags::Plant) return {0, 1, 0, 1};
    if (flags & LayoutFlags::Wood) return {1, 0.92156863f, 0.015686275f, 1};
    if (flags & LayoutFlags::Stone) return {0.5f, 0.5f, 0.5f, 1};
    if (flags & LayoutFlags::Marked) return {0, 0, 0, 1};
    return {0, 0, 1, 1};
}

}

LayoutGrid::LayoutGrid(const Bounds& volume, const Vector3& cellSize)
    : cellSize_(cellSize),
      volumeBounds_(volume),
      counts_{CellsAlong(volume.extents.x, cellSize.x), CellsAlong(volume.extents.y, cellSize.y), CellsAlong(volume.extents.z, cellSize.z)},
      cellFlags_(std::size_t(counts_[0]) * std::size_t(counts_[1]) * std::size_t(counts_[2])) {}

LayoutGrid::LayoutGrid(const Vector3& cellSize, const Bounds& volume, const Cell& counts, Bytes cells)
    : cellSize_(cellSize), volumeBounds_(volume), counts_(counts), cellFlags_(std::move(cells)) {
    if (!HoldsExactly(counts_, cellFlags_.size())) throw ArgumentError("The cells of a layout grid don't match its counts.");
}

std::uint8_t LayoutGrid::MapItemFlags(std::int32_t groups) {
    constexpr std::pair<std::int32_t, std::uint8_t> Rows[]{{ModelGroups::Stone, LayoutFlags::Stone},
                                                           {ModelGroups::Wood, LayoutFlags::Wood},
                                                           {ModelGroups::Coral, LayoutFlags::Coral},
                                                           {ModelGroups::Plant, LayoutFlags::Plant},
                                                           {ModelGroups::Ornament, LayoutFlags::Ornament}};
    std::uint8_t flags = 0;
    for (auto [group, flag] : Rows)
        if (groups & group) flags |= flag;
    return flags;
}

// The cells

std::size_t LayoutGrid::IndexOf(const Cell& cell) const {
    std::size_t index = 0;
    for (std::size_t axis = 0; axis < 3; ++axis) {
        if (cell[axis] < 0 || cell[axis] >= counts_[axis]) throw IndexError("The cell lies outside the layout grid.");
        index = index * std::size_t(counts_[axis]) + std::size_t(cell[axis]);
    }
    return index;
}

Vector3 LayoutGrid::CentreOf(const Cell& cell) const {
    const Vector3 offset(float(cell[0]) * cellSize_.x, float(cell[1]) * cellSize_.y, float(cell[2]) * cellSize_.z);
    return volumeBounds_.Min() + cellSize_ * 0.5f + offset;
}

void LayoutGrid::ForEachAround(const Cell& centre, std::int32_t reach, auto visit) const {
    Cell first, end;
    for (std::size_t axis = 0; axis < 3; ++axis) {
        first[axis] = std::max(centre[axis] - reach, 0);
        end[axis] = std::min(centre[axis] + reach + 1, counts_[axis]);
    }
    ForEachBetween(first, end, visit);
}

void LayoutGrid::Dilate() {
    const auto raw = *this;
    ForEachCell([&](const Cell& cell) {
        if (auto flags = raw.At(cell)) ForEachAround(cell, 1, [&](const Cell& neighbour) { At(neighbour) |= flags; });
    });
}

void LayoutGrid::DrawGizmos() const {
    ForEachCell([&](const Cell& cell) {
        if (auto flags = At(cell)) DebugLines::DrawBox(CentreOf(cell), cellSize_ * 0.5f, GizmoColour(flags));
    });
}

// Comparing

float LayoutGrid::BestMatch(const Cell& cell, std::uint8_t flags) const {
    if (At(cell) == flags) return 1;
    float best = 0;
    ForEachAround(cell, MatchReach, [&](const Cell& near) {
        const unsigned found = At(near);
        if ((found & flags) == 0) return;
        const Vector3 offset(float(near[0] - cell[0]), float(near[1] - cell[1]), float(near[2] - cell[2]));
        const float weight = 1 - offset.Magnitude() / (MatchReach + 1);
        best = std::max(best, weight * (float(std::popcount(found & flags)) / float(std::popcount(found | flags))));
    });
    return best;
}

float LayoutGrid::Similarity(const LayoutGrid& reference, const LayoutGrid& other) {
    if (reference.counts_ != other.counts_) return 0;
    float score = 0;
    int count = 0;
    reference.ForEachCell([&](const Cell& cell) {
        const auto flags = reference.At(cell);
        if (flags == 0) return;
        score += other.BestMatch(cell, flags);
        ++count;
    });
    return count > 0 ? Mathf::Clamp01(score / float(count)) : std::numeric_limits<float>::quiet_NaN();
}

// The stored form

void LayoutGrid::Write(DataWriter& writer) const {
    writer.Fields(cellSize_, volumeBounds_.center, volumeBounds_.Size(), counts_[0], counts_[1], counts_[2]);
    writer.WriteBytes(cellFlags_);
}

std::optional<LayoutGrid> LayoutGrid::Read(DataReader& reader) {
    Vector3 cellSize, centre, size;
    Cell counts;
    reader.Fields(cellSize, centre, size, counts[0], counts[1], counts[2]);
    auto cells = reader.ReadBytes(std::numeric_limits<std::int32_t>::max());
    if (!HoldsExactly(counts, cells.size())) return {};
    return LayoutGrid(cellSize, {.center = centre, .extents = size * 0.5f}, counts, std::move(cells));
}

}
