/*
 * Turns a band marking into quads or ribbon pieces that follow a fin's rays. The BandLayout
 * constructor works out the band's share of the fin's base and the width of a piece; RayAt then
 * gives one ray per step, from that base to the fin's edge. AddBand walks the steps in order,
 * because a ribbon piece spans the previous ray and the current one, while a quad needs just its
 * own. Vertices reach the mesh builder relative to the top left corner of the fin's bounds.
 */
#include "genome/anatomy/FishPart.h"
#include "genome/skin/MarkingMeshBuilder.h"

namespace game {

using namespace engine;

namespace {

/// Longer than any fin.
constexpr float RayReach = 200;

/// One of the rays on which a band's pieces lie.
struct FinRay {
    Vector2 base;        ///< on the chord between the fin's ends
    Vector2 direction;   ///< about 1 long
    Vector2 edge;        ///< where it leaves the fin
};

/// Lays a band onto its fin.
class BandLayout {
public:
    BandLayout(const PartBandShape& band, const FishPart& fin, const Outline2D& sideOutline);

    FinRay RayAt(int step) const;
    void AddQuad(const FinRay& ray, MarkingMeshBuilder& mesh) const;
    /// Adds the piece of a ribbon between two rays: one half inside the fin's edge, one beyond it.
    void AddChevron(const FinRay& previous, const FinRay& ray, int step, MarkingMeshBuilder& mesh) const;

private:
    Vector2 RootOf(const FinRay& ray) const;
    ReliefSteps StepsAlong(const Vector2& direction) const;

    const PartBandShape& band_;
    const FishPart& fin_;
    const Outline2D& sideOutline_;
    Vector2 frameOrigin_;
    Segment2 chord_;   ///< the band's part of the fin's base
    Vector2 startDirection_;
    Vector2 endDirection_;
    float halfWidth_ = 0;   ///< of one quad at its root
    float inset_ = 0;       ///< the same as a fraction of the chord
    float flare_ = 1;       ///< the width at the fin's edge, in widths at the root
};

BandLayout::BandLayout(const PartBandShape& band, const FishPart& fin, const Outline2D& sideOutline)
    : band_(band), fin_(fin), sideOutline_(sideOutline), frameOrigin_(fin.outline.Min().x, fin.outline.Max().y) {
    Segment2 firstRay(fin.outline.FirstPoint(), fin.outline.PointAt(fin.startParameter));
    Segment2 lastRay(fin.outline.LastPoint(), fin.outline.PointAt(fin.endParameter));
    startDirection_ = Vector2::Lerp(firstRay.Delta(), lastRay.Delta(), band.spanStart).Normalized();
    endDirection_ = Vector2::Lerp(firstRay.Delta(), lastRay.Delta(), band.spanEnd).Normalized();
    chord_ = {Vector2::Lerp(firstRay.a, lastRay.a, band.spanStart), Vector2::Lerp(firstRay.a, lastRay.a, band.spanEnd)};

    auto length = chord_.Length();
    // A chord without length leaves the widths at 0 and the flare at 1, and must not reach the
    // divisions below.
    if (length <= 0) return;
    // A spacing of -1 would divide by zero and stands for the full chord. Otherwise a chord of 60
    // with 5 segments and a spacing of 0.5 gives 60 / 5 / 1.5 = 8.
    auto width = Mathf::Approximately(band.spacing, -1) ? length : std::min(length / float(band.segments) / (band.spacing + 1), length);
    halfWidth_ = width / 2;
    inset_ = halfWidth_ / length;
    // With a span from 0.2 to 0.8 and end rays 90 apart at the fin's edge, the band is 54 wide
    // there; over a chord of 36 that is a flare of 1.5.
    if (band.mode == BandMode::Flared) flare_ = (band.spanEnd - band.spanStart) * Vector2::Distance(firstRay.b, lastRay.b) / length;
}

FinRay BandLayout::RayAt(int step) const {
    auto progress = band_.segments > 1 ? std::min(float(step) / float(band_.segments - 1), 0.99f) : 0.5f;
    // The inset keeps the outermost pieces within the chord: with 5 segments and an inset of 0.1,
    // step 1 lies at 0.1 + 0.25 * 0.8 = 0.3. A piece as wide as the chord has an inset of 0.5,
    // which puts every ray at the middle.
    auto along = inset_ + progress * (1 - 2 * inset_);
    auto turn = step == 0 ? 0 : along;
    if (fin_.directionProfile && !fin_.directionProfile->Segments().empty()) turn = fin_.directionProfile->YAt(turn);

    auto base = chord_.PointAt(Mathf::Clamp01(along));
    auto direction = Vector2::Lerp(startDirection_, endDirection_, turn);
    auto crossings = fin_.outline.LineCrossings(base, base + RayReach * direction);
    // A ray that misses the outline ends at its own base.
    return {base, direction, crossings.empty() ? base : crossings.front()};
}

/// Returns where the ray leaves the body. A pectoral fin is not drawn in the side view, so its rays start at its chord.
Vector2 BandLayout::RootOf(const FinRay& ray) const {
    auto root = ray.base - ray.direction;
    if (fin_.IsCrossPart()) return root;

    auto distanceToEdge = [&](const Vector2& point) { return (point - ray.edge).SqrMagnitude(); };
    auto inwards = ray.edge - RayReach * ray.direction;
    auto crossings = sideOutline_.LineCrossings(ray.edge, inwards);
    // Of several crossings with the body, the one nearest the fin's edge counts. Without any, the
    // root stays about one unit behind the chord.
    if (!crossings.empty()) root = std::ranges::min(crossings, {}, distanceToEdge);
    if (fin_.IsCaudal()) {
        // The side outline is open at the tail.
        auto atTail = Segment2(sideOutline_.FirstPoint(), sideOutline_.LastPoint()).Intersect(ray.edge, inwards);
        if (atTail && distanceToEdge(*atTail) < distanceToEdge(root)) root = *atTail;
    }
    // Starts about one unit deeper, so that the piece overlaps the body's outline.
    return root - ray.direction;
}

ReliefSteps BandLayout::StepsAlong(const Vector2& direction) const {
    auto step = direction * ReliefSteps::Length;
    if (fin_.IsCrossPart()) step.x = -step.x;
    return {.first = {step.y, step.x}, .second = {-step.x, step.y}};
}

void BandLayout::AddQuad(const FinRay& ray, MarkingMeshBuilder& mesh) const {
    auto root = RootOf(ray);
    auto across = Vector2(-ray.direction.y, ray.direction.x) * halfWidth_;
    std::array corners{root - across, root + across, ray.edge + across * flare_, ray.edge - across * flare_};
    // Without a flare both ends are equally wide and the quad is a parallelogram, for which equal
    // weights are enough.
    auto weights = band_.mode == BandMode::Flared ? QuadProjection(corners) : std::array<float, 4>{1, 1, 1, 1};
    // On anal and pelvic fins the mask's u runs the other way.
    auto left = fin_.kind == FinKind::Anal || fin_.kind == FinKind::Pelvic ? 1.0f : 0.0f;
    const std::array<Vector2, 4> uvs{{{left, 0}, {1 - left, 0}, {1 - left, 1}, {left, 1}}};

    // The triangles come first because VertexCount must still be the index of the first new
    // corner.
    mesh.AddTriangles(mesh.VertexCount(), std::array{0, 1, 2, 0, 2, 3});
    for (std::size_t i = 0; i < corners.size(); ++i)
        mesh.AddVertex(corners[i] - frameOrigin_, {uvs[i].x, uvs[i].y, weights[i]}, StepsAlong(ray.direction));
}

void BandLayout::AddChevron(const FinRay& previous, const FinRay& ray, int step, MarkingMeshBuilder& mesh) const {
    auto scale = band_.chevronScale;
    // With 5 segments the taper factor is 1, 0.75, 0.5 and 0.25 for steps 1 to 4. It narrows the
    // inner half alone.
    if (band_.mode == BandMode::TaperedRibbon) scale *= 1 - float(step - 1) / float(band_.segments - 1);
    auto outwards = Vector2::Distance(ray.edge, previous.edge);
    auto inwards = outwards / 2 * scale;
    std::array corners{previous.edge - inwards * previous.direction,  ray.edge - inwards * ray.direction, ray.edge, previous.edge,
                       previous.edge + outwards * previous.direction, ray.edge + outwards * ray.direction};
    auto inner = QuadProjection({corners[0], corners[1], corners[2], corners[3]});
    auto outer = QuadProjection({corners[3], corners[2], corners[5], corners[4]});
    const std::array<Vector3, 6> uvws{
        {{0, 0, inner[0]}, {1, 0, inner[1]}, {1, 0.5f, outer[1]}, {0, 0.5f, outer[0]}, {0, 1, outer[3]}, {1, 1, outer[2]}}};

    mesh.AddTriangles(mesh.VertexCount(), std::array{0, 1, 2, 0, 2, 3, 4, 3, 2, 4, 2, 5});
    for (std::size_t i = 0; i < corners.size(); ++i)
        mesh.AddVertex(corners[i] - frameOrigin_, uvws[i], StepsAlong((ray.direction + previous.direction) / 2));
}

}

void MarkingMeshBuilder::AddBand(const FishPart& fin, const Outline2D& sideOutline) {
    const auto& band = *marking_.bandShape;
    BandLayout layout(band, fin, sideOutline);
    FinRay previous;
    for (int step = 0; step < band.segments; ++step) {
        auto ray = layout.RayAt(step);
        // Relies on the order of BandMode: the modes before Ribbon draw quads. A ribbon of one
        // segment draws nothing, since step 0 only supplies the first ray.
        if (band.mode < BandMode::Ribbon) layout.AddQuad(ray, *this);
        else if (step > 0) layout.AddChevron(previous, ray, step, *this);
        previous = ray;
    }
}

}
