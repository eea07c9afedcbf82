/*
 * Lays a lattice of cells over a fish's unrolled skin and converts between points and places in
 * those cells. The constructor fills `points_` in a fixed order and then builds the cells from
 * hard-coded indices into it, so the two must change together. `Locate` tries the outer regions
 * first, then finds a body column and a row and measures the point's shares there. `Evaluate`
 * turns such shares back into a point. Since grids of one mode number their cells alike, a
 * location found in one can be evaluated in another.
 */
#include "genome/skin/DesignGrid.h"
#include "engine/system/Debug.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurfaceMapping.h"
#include "genome/body/generators/AppendagePlaces.h"

namespace game {

using namespace engine;

namespace {

/// The room around a body without flat appendages.
constexpr float Margin = 10;
/// The last x at which the side outline is crossed twice.
constexpr float TailRootX = 99.9f;

/// How far the flat appendages reach on the skin.
struct FinExtent {
    HeightRange all;
    HeightRange tail;
    float endX = 0;
};

FinExtent FinExtentOf(const FishDesign& design, float tailMargin) {
    const auto& measures = design.shapeMeasures;
    // Without a caudal appendage, the tail's rows split the skin's height roughly into thirds, and
    // the grid still reaches `Margin` past the body's length.
    FinExtent extent{.all = {0, measures.height},
                     .tail = {0.33f * measures.height, 0.66f * measures.height},
                     .endX = std::max(measures.lengthWithTail, measures.length + Margin)};
    for (const auto& appendage : design.appendages) {
        if (!appendage.IsFlatKind()) continue;
        const auto& first = appendage.firstEdgePath.path;
        const auto& second = appendage.secondEdgePath.path;
        // The edge paths have their own origin; the offset brings their y into the skin's units.
        auto offset = GetThumbnailOffset(appendage, design).y;
        HeightRange reach{std::min(first.Min().y, second.Min().y) + offset, std::max(first.Max().y, second.Max().y) + offset};
        auto isTail = appendage.kind == AppendageKind::Caudal;
        // Keeps the overall extent at least this far beyond the tail's own reach, so that the
        // cells above and below the tail keep some height.
        auto margin = isTail ? tailMargin : 0;
        extent.all = {std::min(extent.all.low, reach.low - margin), std::max(extent.all.high, reach.high + margin)};
        if (isTail) extent.tail = reach;
    }
    // When no fin passes the back or the belly, the outer region there would have no height. A
    // skin of height 80 without fins thus gets an extent of -10 to 90.
    if (Mathf::Approximately(extent.all.low, 0)) extent.all.low = -Margin;
    if (Mathf::Approximately(extent.all.high, measures.height)) extent.all.high = measures.height + Margin;
    return extent;
}

/// The body's back and belly line at one place.
struct Flank {
    float x = 0;
    HeightRange y;
};

std::optional<HeightRange> SideRangeAt(const FishDesign& design, float x) {
    auto crossings = design.sideOutline.CrossingsAtX(x);
    // A back and a belly need two crossings; near the tips there may be fewer, and callers choose
    // their own fallback.
    if (crossings.size() < 2) return std::nullopt;
    return HeightRange{std::min(crossings[0].y, crossings[1].y), std::max(crossings[0].y, crossings[1].y)};
}

Flank OntoSkin(const FishDesign& design, float x, const HeightRange& range) {
    // Both ends share the x of the low one, so the flank stands upright on the skin.
    auto low = ShapeUtil::ScaleToPart(design, {x, range.low});
    return {low.x, {low.y, ShapeUtil::ScaleToPart(design, {x, range.high}).y}};
}

/// Where the side outline isn't crossed twice, the flank is as high as the skin and lies at `fallbackX`.
Flank FlankAt(const FishDesign& design, float x, float fallbackX) {
    auto range = SideRangeAt(design, x);
    return range ? OntoSkin(design, x, *range) : Flank{fallbackX, {0, design.shapeMeasures.height}};
}

/// Returns the y on the skin of the body's widest line, or of a place `shift` beside it in the side view.
float HeightAt(const FishDesign& design, float x, float shift) {
    auto range = SideRangeAt(design, x);
    if (!range) return 0.5f;
    // The anchor is a percentage of the way from the low to the high side: in a range of 20 to 60,
    // an anchor of 25 gives 30.
    auto percent = BodySurfaceMapping::CrossSectionAt(design, x).BlendedAnchor().y;
    return ShapeUtil::ScaleToPart(design, {x, range->low + percent / 100 * range->Length() + shift}).y;
}

/// Returns the bottom and the top of a wide column's lower cell, then those of its upper cell.
std::array<Vector2, 4> WideColumnAt(const FishDesign& design, float x) {
    // On a flat body the skin jumps at the widest line, so the lower cell ends just before it and
    // the upper one starts just after it. On a tall body both cells share the middle point.
    if (design.IsWiderThanTall())
        return {{{x, 0}, {x, HeightAt(design, x, -0.001f)}, {x, HeightAt(design, x, 0.001f)}, {x, design.shapeMeasures.height}}};

    auto range = SideRangeAt(design, x);
    if (!range) Debug::LogError("The side outline of \"" + design.name + "\" lacks a back or a belly at " + std::to_string(x) + ".");
    // After the logged error, the outline's full height stands in, so the grid is still complete.
    auto flank = OntoSkin(design, x, range.value_or(HeightRange{design.sideOutline.Min().y, design.sideOutline.Max().y}));
    auto middle = HeightAt(design, x, 0);
    return {{{flank.x, flank.y.low}, {flank.x, middle}, {flank.x, middle}, {flank.x, flank.y.high}}};
}

/// Returns how far the value lies between the two, within -1 to 2; 0 when they are the same.
float ShareBetween(float from, float to, float value) { return from == to ? 0 : Mathf::Clamp((value - from) / (to - from), -1, 2); }

GridLocation LocateInBox(std::int32_t column, std::int32_t row, const Vector2& min, const Vector2& max, const Vector2& point) {
    Vector2 share{ShareBetween(min.x, max.x, point.x), ShareBetween(min.y, max.y, point.y)};
    // The residual is what remains after the clamped share: in a box from x 10 to 20, a point at
    // 35 has share 2, which reaches 30, and residual 5. In a box without width the share is 0 and
    // the residual is the whole distance from `min`.
    return {column, row, share.x, share.y, point - (min + Vector2::Scale(max - min, share))};
}

}

// The design's own proportions are stored beside the mode, because a tall body can also get a wide
// grid, and `RowAt` then needs another border.
DesignGrid::DesignGrid(GridMode mode, const FishDesign& design) : mode_(mode), isWiderThanTall_(design.IsWiderThanTall()) {
    if (mode == GridMode::Wide) BuildWide(design);
    else BuildSide(design);
}

void DesignGrid::BuildSide(const FishDesign& design) {
    auto height = design.shapeMeasures.height;
    auto fins = FinExtentOf(design, 1);
    auto eye = ShapeUtil::ScaleToPart(design, {design.eye.x, design.eye.y});
    auto eyeMin = eye - Vector2::one * design.eye.radius;
    auto eyeMax = eye + Vector2::one * design.eye.radius;
    // The head column ends at least 1 behind the eye, or it would have no width: with `headEnd` 20
    // and an eye at 18 of radius 4, it ends at 23.
    auto headEnd = std::max(design.headEnd, design.eye.x + design.eye.radius + 1);
    auto head = FlankAt(design, headEnd, headEnd);
    auto middleX = (head.x + design.shapeMeasures.length) / 2;
    auto middle = FlankAt(design, middleX, middleX);
    auto tail = FlankAt(design, TailRootX, headEnd);
    columnBounds_ = {0, eyeMin.x, eyeMax.x, head.x, middle.x, tail.x};

    for (auto x : {0.0f, eyeMin.x, eyeMax.x, head.x})   // points 0 to 23
        AppendColumn(x, {0, std::min(head.y.low, eyeMin.y - 1), eyeMin.y, eyeMax.y, std::max(head.y.high, eyeMax.y + 1), height});
    for (auto x : {middle.x, tail.x})   // 24 to 35
        AppendColumn(
            x, {0, std::min(middle.y.low, tail.y.low - 1), tail.y.low, tail.y.high, std::max(middle.y.high, tail.y.high + 1), height});
    AppendColumn(0, {fins.all.low, fins.all.high});   // 36 and 37
    for (auto x : {tail.x, fins.endX})                // 38 to 45
        AppendColumn(x, {fins.all.low, fins.tail.low, fins.tail.high, fins.all.high});

    // Behind the head the eye's rows give way to the tail's, across one undivided cell.
    columns_ = {CellsBetweenRuns(0, 6, 6),
                CellsBetweenRuns(6, 12, 6),
                CellsBetweenRuns(12, 18, 6),
                {Cell(18, 23, 24, 29)},
                CellsBetweenRuns(24, 30, 6)};
    // The order must match `GridRegion`, since `RegionCell` turns -1 into index 0 and -5 into
    // index 4.
    regions_ = {Cell(36, 0, 38, 30), Cell(5, 37, 35, 41), Cell(38, 39, 42, 43), Cell(39, 40, 43, 44), Cell(40, 41, 44, 45)};
}

void DesignGrid::BuildWide(const FishDesign& design) {
    constexpr int Lines = 10;
    for (int line = 0; line < Lines; ++line) {   // points 0 to 39
        // The ten lines are spread evenly from 0 to 100, but the first moves to 1 and the last to
        // 99.9, since the outline has no separate back and belly at its tips.
        auto column = WideColumnAt(design, Mathf::Clamp(float(line) * 11.111111f, 1, TailRootX));
        columnBounds_.push_back(column[0].x);
        points_.insert(points_.end(), column.begin(), column.end());
    }
    // Each line has four points, so neighbouring lines lie 4 indices apart: the first column joins
    // points 0, 1, 4, 5 below and 2, 3, 6, 7 above.
    for (int front = 0; front < 4 * (Lines - 1); front += 4)
        columns_.push_back({Cell(front, front + 1, front + 4, front + 5), Cell(front + 2, front + 3, front + 6, front + 7)});

    const auto& measures = design.shapeMeasures;
    auto fins = FinExtentOf(design, 0);
    for (auto x : {0.0f, measures.length})   // 40 to 47
        AppendColumn(x, {fins.all.low, 0, measures.height, fins.all.high});
    // The body's end gets a second set of points, because the tail's rows split it at other
    // heights than the body's regions do.
    for (auto x : {measures.length, fins.endX})   // 48 to 55
        AppendColumn(x, {fins.all.low, fins.tail.low, fins.tail.high, fins.all.high});
    regions_ = {Cell(40, 41, 44, 45), Cell(42, 43, 46, 47), Cell(48, 49, 52, 53), Cell(49, 50, 53, 54), Cell(50, 51, 54, 55)};
}

void DesignGrid::AppendColumn(float x, std::initializer_list<float> ys) {
    for (auto y : ys) points_.emplace_back(x, y);
}

GridCell DesignGrid::Cell(int lowerFront, int upperFront, int lowerRear, int upperRear) const {
    return GridCell::Create(lowerFront, upperFront, lowerRear, upperRear, points_);
}

std::vector<GridCell> DesignGrid::CellsBetweenRuns(int front, int rear, int count) const {
    std::vector<GridCell> cells;
    // A run of six points gives five cells, stacked in order of the points.
    for (int i = 0; i + 1 < count; ++i) cells.push_back(Cell(front + i, front + i + 1, rear + i, rear + i + 1));
    return cells;
}

std::optional<GridLocation> DesignGrid::LocateOuter(const Vector2& point) const {
    auto in = [&](GridRegion region) {
        return LocateInBox(std::int32_t(region), 0, RegionCell(region).min, RegionCell(region).max, point);
    };
    // Up to this x a point can lie on the body itself. Beyond it every point gets a tail region,
    // however far out it is.
    if (point.x < RegionCell(GridRegion::Below).max.x) {
        if (point.y < RegionCell(GridRegion::Below).max.y) return in(GridRegion::Below);
        if (point.y > RegionCell(GridRegion::Above).min.y) return in(GridRegion::Above);
        return std::nullopt;
    }
    if (point.y < RegionCell(GridRegion::TailMiddle).min.y) return in(GridRegion::TailBottom);
    return in(point.y > RegionCell(GridRegion::TailMiddle).max.y ? GridRegion::TailTop : GridRegion::TailMiddle);
}

GridLocation DesignGrid::Locate(const Vector2& point) const {
    if (auto outer = LocateOuter(point)) return *outer;
    // A point on a border belongs to the column in front, and the last column takes whatever lies
    // further back.
    std::size_t column = 0;
    while (column + 1 < columns_.size() && point.x > columnBounds_[column + 1]) ++column;
    auto row = RowAt(columns_[column], point);
    const auto& cell = columns_[column][row];
    auto u = ShareBetween(cell.min.x, cell.max.x, point.x);
    // The edges may slant, so v is measured between their heights at u. If at u = 0.5 the bottom
    // edge is at 15 and the top at 45, y = 30 gives v = 0.5. `PointAt` reverses this.
    return LocateInBox(std::int32_t(column), std::int32_t(row), {cell.min.x, cell.bottom.YAt(u)}, {cell.max.x, cell.top.YAt(u)}, point);
}

std::size_t DesignGrid::RowAt(const std::vector<GridCell>& cells, const Vector2& point) const {
    if (mode_ == GridMode::Wide) {
        // A flat body's skin has a gap between back and belly; a tall body's two cells touch.
        auto border = isWiderThanTall_ ? (cells[0].max.y + cells[1].min.y) / 2
                                       : cells[0].top.YAt(ShareBetween(cells[0].min.x, cells[0].max.x, point.x));
        return point.y >= border ? 1 : 0;
    }
    // The first row also takes points below it and the last row those above it.
    std::size_t row = 0;
    while (row + 1 < cells.size() && point.y > cells[row + 1].min.y) ++row;
    return row;
}

Vector2 DesignGrid::Evaluate(const GridLocation& location) const {
    // A negative column becomes a huge number here, so one that isn't a region fails the range
    // check below and throws.
    auto column = std::size_t(location.column);
    auto row = std::size_t(location.row);
    if (location.column < 0 && location.column >= std::int32_t(GridRegion::TailTop))
        return RegionCell(GridRegion(location.column)).PointAt(location.u, location.v);
    if (column >= columns_.size() || row >= columns_[column].size()) throw IndexError("The grid has no such cell.");
    return columns_[column][row].PointAt(location.u, location.v);
}

}
