/*
 * Collects the cells under a round brush once, then lets each stroke method edit them in place in
 * the grid. A cell's closeness to the centre sets how strongly it changes, and new heights pass
 * through `SetHeight`, which keeps them within the settings. A brush that covers no cell changes
 * nothing.
 */
#include "world/ground/GroundBrush.h"

namespace game {

using namespace engine;

GroundBrush::GroundBrush(GroundGrid& cells, const GroundSurface& surface, const GroundSurfaceHit& hit, const Settings& settings)
    : cells_(cells), settings_(settings) {
    auto radius = Mathf::CeilToInt(settings.size / 0.8f);
    auto reach = radius + 2;
    // Vertices are numbered row by row: with 10 columns, vertex 23 is row 2, column 3.
    auto hitRow = hit.vertex / cells.Columns();
    auto hitColumn = hit.vertex % cells.Columns();
    for (int row = std::max(hitRow - reach, 0); row <= std::min(hitRow + reach, cells.Rows() - 1); ++row) {
        for (int column = std::max(hitColumn - reach, 0); column <= std::min(hitColumn + reach, cells.Columns() - 1); ++column) {
            auto offset = surface.TopVertex(column, row) - hit.point;
            // Height is left out, so a steep slope doesn't shrink the brush. A radius of 0 accepts
            // no cell, which also avoids the division by it.
            auto distance = Vector2(offset.x, offset.z).Magnitude();
            if (distance < float(radius)) spots_.push_back({column, row, 1 - distance / float(radius)});
        }
    }
}

float GroundBrush::BrushFalloff(const Spot& spot) const {
    // Hardness widens the core as well as scaling the result. At hardness 1, a closeness of 0.5
    // gives t = 0.75 and a falloff of about 0.84.
    auto t = std::min(spot.closeness + settings_.hardness * 0.25f, 1.0f);
    return (3 - 2 * t) * t * t * settings_.hardness;
}

void GroundBrush::SetHeight(const Spot& spot, float height) {
    CellAt(spot).height = Mathf::Clamp(height, settings_.minHeight, settings_.maxHeight);
}

void GroundBrush::Raise(float strength) {
    constexpr std::pair<int, int> Neighbours[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
    for (auto& spot : spots_) {
        auto lowest = settings_.minHeight;
        auto highest = settings_.maxHeight;
        for (auto [across, along] : Neighbours) {
            auto column = spot.column + across;
            auto row = spot.row + along;
            if (column < 0 || column >= cells_.Columns() || row < 0 || row >= cells_.Rows()) continue;
            // Cells are changed one after another, so a neighbour earlier in the list already has
            // its new height here.
            lowest = std::max(lowest, cells_.At(column, row).height - MaxStep);
            highest = std::min(highest, cells_.At(column, row).height + MaxStep);
        }
        auto height = CellAt(spot).height + BrushFalloff(spot) * strength;
        // The limits can cross, which `std::clamp` doesn't allow. Neighbours at 0 and 4 give a
        // lowest of 2.75 and a highest of 1.25: a height of 2 becomes 2.75, and one of 3 becomes
        // 1.25.
        SetHeight(spot, lowest > height ? lowest : std::min(highest, height));
    }
}

void GroundBrush::Smooth() {
    float sum = 0;
    // The sum is complete before any cell changes, so all cells move towards the same average.
    for (auto& spot : spots_) sum += CellAt(spot).height;
    for (auto& spot : spots_) SetHeight(spot, Mathf::Lerp(CellAt(spot).height, sum / float(spots_.size()), BrushFalloff(spot) * 0.25f));
}

bool GroundBrush::Exaggerate() {
    if (spots_.empty()) return false;
    auto lowest = Mathf::Infinity;
    auto highest = -Mathf::Infinity;
    for (auto& spot : spots_) {
        lowest = std::min(lowest, CellAt(spot).height);
        highest = std::max(highest, CellAt(spot).height);
    }
    // Also keeps the division by the range below from being one by zero.
    if (Mathf::Approximately(lowest, highest)) return false;

    auto middle = (highest + lowest) * 0.5f;
    for (auto& spot : spots_) {
        auto height = CellAt(spot).height;
        // The shift is relative to the range: the highest cell rises by half its falloff and the
        // lowest sinks by half of its own, however large the range is.
        SetHeight(spot, height + BrushFalloff(spot) * (height - middle) / (highest - lowest));
    }
    return true;
}

void GroundBrush::PaintBlend(float strength) {
    for (auto& spot : spots_) CellAt(spot).blend = Mathf::Clamp01(CellAt(spot).blend + BrushFalloff(spot) * 0.5f * strength);
}

void GroundBrush::PaintCoating(float strength) {
    for (auto& spot : spots_) {
        auto& coating = CellAt(spot).firstCoating;
        // Uses the closeness directly, so the coating fades evenly to the rim instead of following
        // `BrushFalloff`.
        coating = Mathf::Clamp01(coating + spot.closeness * strength * 0.5f * settings_.hardness);
    }
}

}
