/*
 * Works out how a soft fin sits on the body and how finely it is meshed. `PrepareFin` scales the
 * detail and then takes one of two ways: a cross part is fitted onto the body's cross-section, any
 * other fin onto the side outline. Both ways fill in the ray directions, the span and the ring and
 * column counts. Padding comes last because it reads those directions, and the finished layout
 * then replaces the fin's old one.
 */
#include "genome/body/FinPreparation.h"
#include "genome/FishDesign.h"
#include "genome/body/ShapeUtil.h"

namespace game {

using engine::Vector2;
using engine::Mathf::CeilToInt;

namespace {

void MeasureCaudalBase(FinLayout& layout, const Outline2D& side) {
    // A caudal fin's base passes over the open ends of the side outline, so it is measured as
    // three straight pieces: from one root to the last point, across to the first point, and on to
    // the other root.
    layout.sideLengths = {Vector2::Distance(side.PointAt(layout.sideStart), side.LastPoint()),
                          Vector2::Distance(side.FirstPoint(), side.LastPoint()),
                          Vector2::Distance(side.PointAt(layout.sideEnd), side.FirstPoint())};
    layout.span = layout.sideLengths[0] + layout.sideLengths[1] + layout.sideLengths[2];
}

/// The base follows the side outline, which may curve out of the fin's own bounds.
void IncludeBase(FinLayout& layout, const Outline2D& side) {
    constexpr int Steps = 11;
    // Samples ten places between the roots and leaves out the roots themselves. A base from 0.2 to
    // 0.42 is read at 0.22, 0.24 and so on up to 0.4.
    for (int i = 1; i < Steps; ++i) {
        auto point = side.PointAt(layout.sideStart + (layout.sideEnd - layout.sideStart) * float(i) / Steps);
        layout.boundsMin = Vector2::Min(layout.boundsMin, point);
        layout.boundsMax = Vector2::Max(layout.boundsMax, point);
    }
}

float MiddleRayLength(const Outline2D& outline, const FinLayout& layout) {
    auto middle = (outline.FirstPoint() + outline.LastPoint()) / 2;
    // Needs both ray directions to be set. The length of 1000 carries the line far past a body
    // about 100 units long.
    auto crossings = outline.LineCrossings(middle, middle + (layout.startDirection + layout.endDirection).Normalized() * 1000);
    return crossings.empty() ? 0 : Vector2::Distance(middle, crossings.front());
}

void LayOutInSideView(FinLayout& layout, const FishPart& fin, const Outline2D& side, float detail) {
    auto& outline = fin.outline;
    layout.sideStart = side.ClosestParameter(outline.FirstPoint());
    layout.sideEnd = side.ClosestParameter(outline.LastPoint());
    if (fin.IsCaudal()) {
        MeasureCaudalBase(layout, side);
    } else {
        layout.span = Vector2::Distance(outline.FirstPoint(), outline.LastPoint());
        IncludeBase(layout, side);
    }

    auto firstTip = outline.PointAt(fin.startParameter);
    auto lastTip = outline.PointAt(fin.endParameter);
    auto firstRay = firstTip - side.PointAt(layout.sideStart);
    auto lastRay = lastTip - side.PointAt(layout.sideEnd);
    // These must be set before `MiddleRayLength` is called below, which aims along their mean.
    layout.startDirection = firstRay.Normalized();
    layout.endDirection = lastRay.Normalized();

    float longestRay = std::max({firstRay.Magnitude(), lastRay.Magnitude(), MiddleRayLength(outline, layout)});
    // A fin may fan out beyond its base, so the wider of base and tips counts. The tips of a
    // caudal fin spread in y, those of other fins in x.
    float width = std::max(layout.span, std::abs(fin.IsCaudal() ? firstTip.y - lastTip.y : firstTip.x - lastTip.x));
    // A detail of 48 and a width of 50 give 20 rings; a longest ray of 25 gives 4 columns. The
    // minimums keep tiny fins meshable.
    layout.ringCount = std::max(fin.IsCaudal() ? 5 : 3, CeilToInt(detail * width / 120));
    layout.columnCount = std::max(2, CeilToInt(detail * longestRay / 300));
}

/// Returns a pectoral fin's outline in design units, with both ends on the body. Its x is the distance from the mid-plane.
Outline2D SetOntoCrossSection(const FishPart& fin, const BodySurface& surface) {
    auto body = ShapeUtil::GetCrossingRange(surface.Design().sideOutline, fin.crossX);
    // Pulled in slightly, so that lookups at the fin's ends stay inside the flank and don't fall
    // on or past its edge.
    body = {body.low + 0.001f, body.high - 0.001f};
    float scale = body.Length() / 100;
    // The drawn y is a percentage of the flank's height. The drawn x is ignored, and the body's
    // own distance from the mid-plane takes its place.
    auto onSkin = [&](const Vector2& end) {
        float y = end.y * scale + body.low;
        return Vector2(-surface.VertexAt(fin.crossX, y).position.z, y);
    };
    auto first = onSkin(fin.outline.FirstPoint());
    auto last = onSkin(fin.outline.LastPoint());
    float drawnRoot = (fin.outline.FirstPoint().x + fin.outline.LastPoint().x) / 2;

    auto points = fin.outline.points;
    // Shifts the fin until the mean x of its drawn ends meets the mean of the ends on the skin.
    // With means of 12 and 7 and a scale of 0.4, an x of 32 becomes 20 * 0.4 + 7 = 15.
    for (auto& point : points) point = {(point.x - drawnRoot) * scale + (first.x + last.x) / 2, point.y * scale + body.low};
    // The shift fits the two ends only on average, so each is set onto the skin exactly.
    points.front() = first;
    points.back() = last;
    return Outline2D(std::move(points));
}

void LayOutInCrossSection(FinLayout& layout, const FishPart& fin, const BodySurface& surface, float detail) {
    auto& outline = layout.crossOutline.emplace(SetOntoCrossSection(fin, surface));
    layout.crossBoundsMin = outline.Min();
    layout.crossBoundsMax = outline.Max();
    layout.startDirection = (outline.PointAt(fin.startParameter) - outline.FirstPoint()).Normalized();
    layout.endDirection = (outline.PointAt(fin.endParameter) - outline.LastPoint()).Normalized();
    layout.span = Vector2::Distance(outline.FirstPoint(), outline.LastPoint());
    layout.ringCount = std::max(4, CeilToInt(detail * layout.span / 66));
    layout.columnCount = std::max(2, CeilToInt(detail * outline.GetSize().x / 200));
}

/// Widens bounds on the sides that a ray points to.
void Pad(Vector2& min, Vector2& max, const FinLayout& layout) {
    // Taken before any side moves, so that opposite sides get equal margins: 6 for a width of 40.
    auto margin = (max - min) * 0.15f;
    auto lowest = Vector2::Min(layout.startDirection, layout.endDirection);
    auto highest = Vector2::Max(layout.startDirection, layout.endDirection);
    if (highest.x > 0) max.x += margin.x;
    if (highest.y > 0) max.y += margin.y;
    if (lowest.x < 0) min.x -= margin.x;
    if (lowest.y < 0) min.y -= margin.y;
}

}

void PrepareFin(FishPart& fin, const BodySurface& surface, const BodyDetail& detail, float size) {
    auto count = float(engine::Mathf::RoundToInt(float(detail.Evaluate(size)) * (fin.large ? 1.5f : 1)));
    FinLayout layout{.boundsMin = fin.outline.Min(), .boundsMax = fin.outline.Max()};
    if (fin.IsCrossPart()) {
        LayOutInCrossSection(layout, fin, surface, count);
        Pad(layout.crossBoundsMin, layout.crossBoundsMax, layout);
    } else {
        LayOutInSideView(layout, fin, surface.Design().sideOutline, count);
    }
    // For a cross part these are still the bounds of the outline as drawn, though the directions
    // come from the fitted one.
    Pad(layout.boundsMin, layout.boundsMax, layout);
    fin.layout = std::move(layout);
}

}
