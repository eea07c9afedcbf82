/*
 * Fits a parent's fin onto a child's body, or returns nothing when it has no place there. PlaceFin
 * copies the fin and then splits: a cross part only gets a new position behind the gills, while
 * any other fin has its base looked up on the parent's side outline, slid behind the child's jaws
 * and pinned to the child's outline. The child's side outline, mouth and gills are read here, so
 * they must be set before.
 */
#include "genome/breeding/PartPlacement.h"

namespace game {
namespace {

using engine::Vector2;

const SideGills* SideGillsWithCovers(const FishDesign& design) {
    auto gills = std::get_if<SideGills>(&design.gills);
    return gills && !gills->covers.empty() ? gills : nullptr;
}

float GillEndX(const FishDesign& design) {
    auto gills = SideGillsWithCovers(design);
    return gills ? gills->covers.back().outline.Max().x : design.headEnd;
}

float JawEndX(FishDesign& design) {
    if (design.UseSlidingMouth()) {
        auto& mouth = design.GetSlidingMouth();
        return std::max({0.0f, mouth.upperLipEdge.Max().x, mouth.lowerLipEdge.Max().x});
    }
    auto& mouth = design.GetHingedMouth();
    return std::max({0.0f, mouth.upperJawRay.segment.Max().x, mouth.lowerJawRay.segment.Max().x});
}

/// Where a fin's base starts and ends, as parameters of a side outline.
struct Base {
    float start = 0;
    float end = 0;
};

/// Moves the base towards the tail until it starts behind the jaws. Returns nothing when it runs off the body.
std::optional<Base> BehindJaws(Base base, FinKind kind, FishDesign& child) {
    // The parameter grows towards the tail for dorsal fins and shrinks for the others. Both ends
    // shift by the same step, so a dorsal base of 0.6 to 0.9 that needs five steps would end at
    // 1.025, and the fin is dropped.
    auto step = kind == FinKind::Dorsal ? 0.025f : -0.025f;
    auto jawEnd = JawEndX(child);
    while (child.sideOutline.XAt(base.start) < jawEnd) {
        base = {base.start + step, base.end + step};
        if (!ranges::Unit.Contains(base.start) || !ranges::Unit.Contains(base.end)) return {};
    }
    return base;
}

// Carries the curve along with its two ends: the handle beside each end moves with it, and the
// points between move by the mean of both moves. Needs at least four points; with seven, points 2
// to 4 take the mean.
void MoveEndsTo(Outline2D& outline, Vector2 start, Vector2 end) {
    auto& points = outline.points;
    auto startMove = start - points.front();
    auto endMove = end - points.back();
    auto last = points.size() - 1;
    points[0] = start;
    points[1] += startMove;
    for (std::size_t i = 2; i + 1 < last; ++i) points[i] += (startMove + endMove) * 0.5f;
    points[last - 1] += endMove;
    points[last] = end;
    outline.Rebuild();
}

/// Pushes the fin's edge outwards where a rounder body has swallowed it.
void LiftOutOfBody(Outline2D& outline, const Base& base, const Outline2D& side) {
    constexpr int Probes = 7;
    constexpr float ProbeLength = 100;
    Vector2 depthSum;
    int swallowed = 0;
    for (int probe = 1; probe <= Probes; ++probe) {
        auto along = base.start + float(probe) / (Probes + 1) * (base.end - base.start);
        auto tangent = side.TangentAt(along).Normalized();
        auto skin = side.PointAt(along);
        auto outwards = ProbeLength * Vector2(tangent.y, -tangent.x);
        if (!outline.LineCrossings(skin, skin + outwards).empty()) continue;
        auto inside = outline.LineCrossings(skin, skin - outwards);
        if (inside.empty()) continue;
        depthSum += skin - inside.front();
        ++swallowed;
    }
    if (swallowed == 0) return;
    // The two ends stay on the body. Depths of 0.5 and 1.5 in one direction average 1, so the
    // inner points move out by 4.
    for (std::size_t i = 1; i + 1 < outline.points.size(); ++i) outline.points[i] += 4 * (depthSum / float(swallowed));
    outline.Rebuild();
}

}

std::optional<FishPart> PlaceFin(const FishPart& fin, const FishDesign& source, FishDesign& child) {
    auto placed = fin;
    placed.region = {};
    placed.layout = {};
    if (placed.patterns.size() > 1) placed.patterns.resize(1);

    if (fin.IsCrossPart()) {
        if (fin.hidden || fin.foldAngle + fin.spreadAngle < 1) return {};
        // Keeps the parent's gap behind the gills, but at least 1: with gills ending at 20 and the
        // fin at 23, a child whose gills end at 25 gets 28.
        if (SideGillsWithCovers(child)) placed.crossX = GillEndX(child) + std::max(fin.crossX - GillEndX(source), 1.0f);
        return placed;
    }
    placed.crossX = 0;
    Base onSource{source.sideOutline.ClosestParameter(fin.outline.FirstPoint()),
                  source.sideOutline.ClosestParameter(fin.outline.LastPoint())};
    auto base = BehindJaws(onSource, fin.kind, child);
    if (!base) return {};
    MoveEndsTo(placed.outline, child.sideOutline.PointAt(base->start), child.sideOutline.PointAt(base->end));
    if (!fin.IsCaudal()) LiftOutOfBody(placed.outline, *base, child.sideOutline);
    return placed;
}

}
