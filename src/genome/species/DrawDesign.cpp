/*
 * Turns a row of species facts into a FishDesign by drawing Bézier outlines from a few measures.
 * DrawDesign copies the plain settings, then draws body, head, fins, appendages and skin in that
 * order. The body has to come first, because SidePoint, HalfWidthAt and FlankPoint read its
 * outlines to place nearly everything else. Curves are lists of control points, a start and then
 * three points for each segment, so code that joins two lists must not repeat the point they
 * share.
 */
#include "genome/species/DrawDesign.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/species/CurveThrough.h"
#include "genome/species/DrawSkin.h"
#include <algorithm>

namespace game {

using engine::Vector2;
using engine::Vector3;
using engine::Mathf::Lerp;

namespace {

using Points = std::vector<Vector2>;

/// Continues the points with a parabola whose middle lies `bulge` beside the straight way.
template <class V> void ArcTo(std::vector<V>& points, const V& end, const V& bulge = {}) {
    // This has to be a copy, since the insertion below may move the vector's contents.
    auto start = points.back();
    // At its middle a cubic takes three quarters of its way from the two handles, so they move by
    // four thirds of the bulge. A bulge of 3 moves both handles by 4 and the middle by 3.
    auto pull = bulge * (4.0f / 3);
    points.insert(points.end(), {V::Lerp(start, end, 1.0f / 3) + pull, V::Lerp(start, end, 2.0f / 3) + pull, end});
}

Outline2D Arc(const Vector2& start, const Vector2& end, const Vector2& bulge = {}) {
    Points points{start};
    ArcTo(points, end, bulge);
    return Outline2D(std::move(points));
}

// The body

/// Three segments from the snout to `endX`, which overshoot neither the peak nor the waist.
Points DrawContour(const ContourFacts& facts, float endX) {
    // The facts must have the peak, the waist and `endX` at different x, in rising order, because
    // the slopes below divide by the distances between them.
    auto peak = facts.peak;
    auto waist = facts.waist;
    Vector2 end{endX, facts.end};
    auto trunk = waist - peak;
    auto stalk = end - waist;
    auto trunkSlope = trunk.y / trunk.x;
    auto stalkSlope = stalk.y / stalk.x;
    // The direction at the waist is the harmonic mean of both slopes, which stays nearer to the
    // flatter one: 0.5 and 0.25 give 0.33. Where the slopes have opposite signs the waist is a
    // turning point and must lie flat, or the curve would pass beyond it. EmberClown's back rises
    // at 0.3 before its waist and falls at -0.2 after it, so it gets 0.
    Vector2 alongWaist{1, trunkSlope * stalkSlope > 0 ? 2 * trunkSlope * stalkSlope / (trunkSlope + stalkSlope) : 0};
    // The handles at both ends of the trunk share about two thirds of its length. With a fullness
    // of 0.48 the peak's takes 0.48 and the waist's 0.19; the lower limit keeps the latter from
    // vanishing.
    auto beforeWaist = trunk.x * std::max(0.67f - facts.fullness, 0.05f);
    // clang-format off
    return {{0, 0},
            {0.25f, peak.y * facts.bluntness},            {peak.x * facts.wedge, peak.y},   peak,
            {peak.x + trunk.x * facts.fullness, peak.y},  waist - alongWaist * beforeWaist, waist,
            waist + alongWaist * (stalk.x / 3),           end - stalk / 3,                  end};
    // clang-format on
}

/// The back or the belly. Its last segment tapers the body off inside the tail fin, by `tuck` along y.
Points DrawSideContour(const ContourFacts& facts, float tuck) {
    // The taper starts at least 1 behind the waist, so that the stalk has a length to divide by. A
    // waist at 91 gives 93.5, one at 95 gives 96.
    auto taper = std::max(93.5f, facts.waist.x + 1);
    auto points = DrawContour(facts, taper);
    points.insert(points.end(), {{Lerp(taper, 100, 0.45f), facts.end}, {99.4f, facts.end + tuck * 0.55f}, {100, facts.end + tuck}});
    return points;
}

// Control points in reverse order describe the same curve, run the other way.
Points Reversed(Points points) {
    std::reverse(points.begin(), points.end());
    return points;
}

Outline2D DrawSection(const SectionFacts& facts) {
    // Two segments meet at the widest level, with y from 0 at the back to 100 at the belly and x
    // never beyond 50. A widest level of 0.55 puts the joint at (50, 55). Its handles are upright,
    // so the flank passes it without a corner.
    auto widest = facts.widestLevel * 100;
    // clang-format off
    return Outline2D({{0, 0},
                      {50 * facts.backRoundness, 0},                  {50, Lerp(widest, 0, facts.flankRoundness)}, {50, widest},
                      {50, Lerp(widest, 100, facts.flankRoundness)},  {50 * facts.bellyRoundness, 100},            {0, 100}});
    // clang-format on
}

void DrawBody(FishDesign& design, const SpeciesFacts& facts) {
    // At a tail rounding of 1 each side moves by half the tail's depth, and both meet in one
    // point. Ends at -8 and 7.5 give 7.75, which brings both to -0.25.
    auto tuck = (facts.belly.end - facts.back.end) / 2 * facts.tailRounding;
    auto side = Reversed(DrawSideContour(facts.belly, -tuck));
    auto back = DrawSideContour(facts.back, tuck);
    // The outline runs from the tail along the belly to the snout and back along the back. Both
    // contours start at the snout, so the second leaves out its first point; a doubled one would
    // shift all later handles.
    side.insert(side.end(), back.begin() + 1, back.end());
    design.sideOutline = Outline2D(std::move(side));
    design.topOutline = Outline2D(Reversed(DrawContour(facts.halfWidth, 100)));
    for (const auto& section : facts.sections) design.sectionOutlines.push_back({DrawSection(section), section.x});
    design.ComputeShapeMeasures();
    design.headEnd = facts.headEnd;
    design.pivotX = facts.pivotX;
    design.ringPointPercent = facts.ringPointPercent;
    design.hasWings = facts.wings.has_value();
    design.wingSettings = facts.wings.value_or(WingSettings());
}

/// Returns the side view's point at a level. Beyond the body's ends it lies on the axis.
Vector2 SidePoint(const FishDesign& design, float x, float level) {
    auto crossings = design.sideOutline.CrossingsAtX(x);
    if (crossings.empty()) return {x, 0};
    // The smallest y is the back and the largest the belly, whatever order the crossings come in.
    // With a single crossing all levels fall on the same point.
    auto [back, belly] = std::ranges::minmax(crossings, {}, &Vector2::y);
    return {x, Lerp(back.y, belly.y, level)};
}

float HalfWidthAt(const FishDesign& design, float x) {
    auto crossings = design.topOutline.CrossingsAtX(x);
    return crossings.empty() ? 0 : crossings.front().y;
}

// This makes a new surface for each call, and so needs the body's outlines to be drawn already.
Vector3 FlankPoint(FishDesign& design, float x, float level) {
    return DesignBodySurface(design).VertexAt(SidePoint(design, x, level)).position;
}

/// The throat swells by about a tenth.
BodyBulge DrawThroat(const FishDesign& design) {
    // The middle at 0.6 of the head is also the middle of the segment, which runs from 0.1 to 1.1.
    // For a head that ends at 31 that is 18.6, between 3.1 and 34.1.
    auto middle = SidePoint(design, design.headEnd * 0.6f, 0.5f);
    auto toBelly = SidePoint(design, middle.x, 1).y - middle.y;
    return {.segment = {{design.headEnd * 0.1f, middle.y}, {design.headEnd * 1.1f, middle.y}},
            .size = {toBelly * 1.1f, HalfWidthAt(design, middle.x) * 1.1f}};
}

// The head

MouthShape DrawLips(const MouthFacts& facts, const Vector2& middle, const Vector2& bulge) {
    auto profile = Arc({0, 0}, {0, 1}, {-facts.swelling, 0});
    return {.outline = Arc(middle, facts.corner, bulge), .upperLipProfile = profile, .lowerLipProfile = profile};
}

HingedMouth DrawHingedMouth(const FishDesign& design, const MouthFacts& facts) {
    // The lips start where a line from the corner of the mouth, 100 long, meets the side outline.
    // If it meets nothing, its far end serves instead.
    auto far = facts.corner + facts.direction.Normalized() * 100;
    auto crossings = design.sideOutline.LineCrossings(facts.corner, far);
    HingedMouth mouth{DrawLips(facts, crossings.empty() ? far : crossings.front(), {})};
    mouth.upperLipSpread = facts.lips;
    mouth.lowerLipSpread = facts.lips;
    mouth.upperJawSpread = facts.lips + 15;
    mouth.lowerJawSpread = facts.lips + 35;
    // The lower jaw does most of the opening: 28 gives 28 below and 7 above.
    mouth.upperOpenAngle = facts.opening * 0.25f;
    mouth.lowerOpenAngle = facts.opening;
    return mouth;
}

SlidingMouth DrawSlidingMouth(const MouthFacts& facts) {
    // This follows the mouth's direction from the corner to y = 0, where the lips have their
    // middle. A corner at (6, 3) with direction (-1, -0.5) gives a set-back of 6, and so a middle
    // at x = 0. A direction that doesn't lead towards y = 0 gives no set-back, which also avoids
    // dividing by zero.
    auto setBack = facts.direction.y < 0 ? facts.corner.y * facts.direction.x / facts.direction.y : 0;
    SlidingMouth mouth{DrawLips(facts, {facts.corner.x - setBack, 0}, {-setBack * 0.2f, 0})};
    mouth.upperLipWidth = facts.lips;
    mouth.lowerLipWidth = facts.lips;
    mouth.upperJawWidth = facts.lips * 2;
    mouth.lowerJawWidth = facts.lips * 2;
    mouth.upperSlide = facts.opening * 0.5f;
    mouth.lowerSlide = facts.opening;
    return mouth;
}

// Each cover bulges backwards by its depth, so a spacing of one and a half depths leaves half a
// depth before the next. With x = 23 and a depth of 5.5 the second starts at 31.25.
float CoverX(const GillFacts& facts, int index) { return facts.x + float(index) * facts.depth * 1.5f; }

SideGills DrawSideGills(const FishDesign& design, const GillFacts& facts) {
    SideGills gills;
    for (int i = 0; i < facts.count; ++i) {
        auto x = CoverX(facts, i);
        auto outline = Arc(SidePoint(design, x, facts.from), SidePoint(design, x, facts.to), {facts.depth, 0});
        gills.covers.push_back({.outline = outline, .endParameter = 1, .enabled = true});
    }
    return gills;
}

BellyGills DrawBellyGills(const FishDesign& design, const GillFacts& facts) {
    BellyGills gills;
    for (int i = 0; i < facts.count; ++i) {
        auto x = CoverX(facts, i);
        // The width is measured anew for each cover, so that the row follows the body as it
        // narrows or widens.
        auto halfWidth = HalfWidthAt(design, x);
        gills.covers.push_back(Arc({x, halfWidth * facts.from}, {x, halfWidth * facts.to}, {facts.depth, 0}));
    }
    return gills;
}

void DrawHead(FishDesign& design, const SpeciesFacts& facts) {
    if (facts.mouth.kind == MouthKind::Hinged) design.mouth = DrawHingedMouth(design, facts.mouth);
    else design.mouth = DrawSlidingMouth(facts.mouth);
    design.upperTeeth = facts.mouth.upperTeeth;
    design.lowerTeeth = facts.mouth.lowerTeeth;
    if (facts.gills.kind == GillKind::Side) design.gills = DrawSideGills(design, facts.gills);
    else design.gills = DrawBellyGills(design, facts.gills);
    design.eye.x = facts.eye.centre.x;
    design.eye.y = facts.eye.centre.y;
    design.eye.radius = facts.eye.radius;
    design.eye.sphereRadius = facts.eye.radius * facts.eye.flatness;
    // The throat is measured from `headEnd`, which DrawBody has set by now.
    design.bulge = DrawThroat(design);
}

// Fins and appendages

/// Returns the foot of a ray, from the first (0) to the last (1).
Vector2 FinBaseAt(const FishDesign& design, const FinFacts& facts, float share) {
    // For the tail fin the share counts twice, as the way from `from` to `to` and as the level
    // between back and belly.
    auto along = Lerp(facts.from, facts.to, share);
    switch (facts.kind) {
        case FinKind::Dorsal: return SidePoint(design, along, 0);
        case FinKind::Caudal: return SidePoint(design, along, share);
        // A pectoral foot has no x of its own; DrawFin passes that on as `crossX`. Its level
        // becomes a percentage, 0.56 giving 56.
        case FinKind::Pectoral: return {0, along * 100};
        default: return SidePoint(design, along, 1);
    }
}

/// The halves of a forked tail are lobes that meet in a notch; those of any other edge make one parabola.
Points DrawBulgingEdge(const Vector2& firstTip, const Vector2& lastTip, const FinFacts& facts) {
    auto outwards = (facts.firstRay + facts.lastRay).Normalized();
    auto forked = facts.kind == FinKind::Caudal && facts.bulge < 0;
    // Halfway to its peak a parabola lies a quarter of its bulge beyond the chord, so two halves
    // with that bulge make one smooth arc: for 8, each adds 2. In a fork the bulge is negative,
    // and the changed sign turns the lobes outwards: for -10 the notch lies 10 inwards and each
    // lobe swells by 2.
    auto halfBulge = outwards * (forked ? -facts.bulge / 5 : facts.bulge / 4);
    Points edge{firstTip};
    ArcTo(edge, (firstTip + lastTip) / 2 + outwards * facts.bulge, halfBulge);
    ArcTo(edge, lastTip, halfBulge);
    return edge;
}

Points DrawFinEdge(const FishDesign& design, const FinFacts& facts) {
    auto firstTip = FinBaseAt(design, facts, 0) + facts.firstRay;
    auto lastTip = FinBaseAt(design, facts, 1) + facts.lastRay;
    auto lengths = facts.between.All();
    if (lengths.empty()) return DrawBulgingEdge(firstTip, lastTip, facts);

    Points tips{firstTip};
    for (auto length : lengths) {
        // The tips so far, the first included, number this ray. Three lengths give shares of 0.25,
        // 0.5 and 0.75.
        auto share = float(tips.size()) / float(lengths.size() + 1);
        // Both rays are brought to length 1 before mixing, or the longer would pull the directions
        // towards itself.
        auto direction = Vector2::Lerp(facts.firstRay.Normalized(), facts.lastRay.Normalized(), share).Normalized();
        tips.push_back(FinBaseAt(design, facts, share) + direction * length);
    }
    tips.push_back(lastTip);
    return CurveThrough(tips, CurveEnds::Open);
}

/// Up the first ray in one segment, along the edge, and down the last ray in one.
Outline2D DrawFinOutline(const FishDesign& design, const FinFacts& facts) {
    auto edge = DrawFinEdge(design, facts);
    Points points{FinBaseAt(design, facts, 0)};
    ArcTo(points, edge.front());
    // The first ray has already ended on the edge's first point, so that is left out.
    points.insert(points.end(), edge.begin() + 1, edge.end());
    ArcTo(points, FinBaseAt(design, facts, 1));
    return Outline2D(std::move(points));
}

FishPart DrawFin(const FishDesign& design, const FinFacts& facts) {
    FishPart fin{.outline = DrawFinOutline(design, facts), .kind = facts.kind};
    auto joints = fin.outline.SegmentBreakParameters();
    // The first and last rays are one segment each, so the free edge lies between the second joint
    // and the last but one. Drawing a ray in more segments would break this.
    fin.startParameter = joints[1];
    fin.endParameter = joints[joints.size() - 2];
    fin.startFactor = facts.stiffness;
    fin.endFactor = facts.stiffness * 0.6f;
    fin.angle = facts.kind == FinKind::Pelvic ? 25 : 0;
    fin.crossX = facts.x;
    fin.large = fin.IsCaudal();
    fin.patterns.emplace_back();
    // The tail fin keeps the default fold, spread and bend.
    if (fin.IsCaudal()) return fin;
    fin.foldAngle = fin.IsCrossPart() ? 65 : 25;
    fin.spreadAngle = 10;
    fin.bendProfile = Arc({0, -1}, {1, fin.IsCrossPart() ? -1 : -0.4f});
    return fin;
}

Outline2D DrawLens(float width, float thickness) {
    Points lens{{-width / 2, 0}};
    ArcTo(lens, {width / 2, 0}, {0, -thickness / 2});
    ArcTo(lens, {-width / 2, 0}, {0, thickness / 2});
    return Outline2D(std::move(lens));
}

/// A crescent. Its spine runs from the tip of the lower lobe to that of the upper, so that its first edge faces the body.
Appendage DrawCaudalAppendage(const FishDesign& design, const AppendageFacts& facts) {
    Appendage tail{.kind = facts.kind, .mode = AppendageMode::SingleSided};
    Vector3 root(SidePoint(design, facts.x, facts.level));
    std::vector spine{root + Vector3(facts.reach.x, -facts.reach.y) + facts.bend};
    // The bulge takes back the reach and half the bend, so that the crescent's middle lies half a
    // root width behind the root and its front edge touches the root.
    ArcTo(spine, root + facts.reach, Vector3(facts.rootWidth / 2 - facts.reach.x, 0) - facts.bend / 2);
    tail.spine.path = BezierPath3(std::move(spine));

    tail.profile = DrawLens(facts.rootWidth, facts.thickness);
    // The tip's width is a percentage of the root's: 2 against 8 gives 25. The lower limit avoids
    // dividing by zero.
    auto tip = facts.tipWidth / std::max(facts.rootWidth, 0.01f) * 100;
    // The edge outlines move the spine's handles, which the edges follow only by about two thirds.
    tail.firstEdge = Arc({tip, 0}, {tip, -100}, {(100 - tip) * 1.5f, 0});
    tail.secondEdge = tail.firstEdge;
    tail.thickness = Arc({0, 0}, {0, -100}, {100, 0});
    return tail;
}

Appendage DrawAppendage(FishDesign& design, const AppendageFacts& facts) {
    if (facts.kind == AppendageKind::Caudal) return DrawCaudalAppendage(design, facts);
    Appendage appendage{.kind = facts.kind, .mode = facts.mode};
    if (appendage.IsFlatKind()) appendage.mode = AppendageMode::SingleSided;
    auto root = FlankPoint(design, facts.x, facts.level);
    // Single appendages sit on the body's middle plane, and so do flukes.
    if (!appendage.IsTwoSided() || facts.kind == AppendageKind::Fluke) root.z = 0;
    std::vector spine{root};
    ArcTo(spine, root + facts.reach, facts.bend);
    appendage.spine.path = BezierPath3(std::move(spine));

    // The widest of the three measures is the profile's full width, and the edges are percentages
    // of it. The lower limit keeps `percent` finite when all are 0.
    auto width = std::max({facts.rootWidth, facts.middleWidth, facts.tipWidth, 0.01f});
    appendage.profile = DrawLens(width, facts.thickness);

    auto percent = 100 / width;
    // The swell is what the middle has beyond the mean of root and tip. Widths of 4, 6 and 2 give
    // 3, so the edge goes from 67 through 100 to 33 percent.
    auto swell = facts.middleWidth - (facts.rootWidth + facts.tipWidth) / 2;
    appendage.firstEdge = Arc({facts.rootWidth * percent, 0}, {facts.tipWidth * percent, -100}, {swell * percent, 0});
    appendage.secondEdge = appendage.firstEdge;
    // It thins to nothing, which closes the tip; the eye closes that of a stalk.
    appendage.thickness = Arc({100, 0}, {facts.kind == AppendageKind::EyeStalk ? 100.0f : 0.0f, -100}, {10, 0});
    return appendage;
}

}

Ref<FishDesign> DrawDesign(const SpeciesFacts& facts) {
    auto design = New<FishDesign>();
    design->name = facts.name;
    design->family = facts.family;
    design->suitedWaters = facts.suitedWaters;
    design->bodySize = facts.bodySize;
    design->swimSettings = facts.swimming;
    design->temperament = facts.temperament;
    design->firstFilterMask = facts.homelands;
    design->secondFilterMask = facts.biotopes;
    design->habitatSettings = facts.habitat;
    DrawBody(*design, facts);
    DrawHead(*design, facts);
    // Pectoral fins go into their own list; within both lists the order of the facts is kept.
    for (const auto& fin : facts.fins)
        (fin.kind == FinKind::Pectoral ? design->pectoralParts : design->parts).push_back(DrawFin(*design, fin));
    for (const auto& appendage : facts.appendages) design->appendages.push_back(DrawAppendage(*design, appendage));
    DrawSkin(*design, facts.skin);
    return design;
}

}
