/*
 * Cuts a hole for the mouth out of the underside and fills it with two lips and a funnel. The
 * range methods describe the hole by its limits in x and by the levels it covers at each x.
 * Generate then lays the outer rows against the hole's border, adds the throat, and works ring by
 * ring from the corner to the mid-plane. The border is read from boundaryLoop, which must be set
 * before Generate runs.
 */
#include "genome/body/generators/SlidingMouthGenerator.h"
#include "base/Numbers.h"
#include "genome/FishDesign.h"
#include "genome/body/Stitching.h"
#include "genome/body/generators/Underside.h"

namespace game {

using engine::Mathf::Approximately;

SlidingMouthGenerator::SlidingMouthGenerator(const PartContext& context, const SlidingMouth& mouth)
    : MouthGenerator(context, mouth, mouth.upperLipWidth, mouth.lowerLipWidth), mouth_(mouth) {}

// The approximate test matters when both x are meant to be equal: rounding must not leave a sliver
// of hole behind the corner.
bool SlidingMouthGenerator::EndsAtCorner() const {
    float corner = mouth_.Tip().x;
    float lipEnd = mouth_.lowerLipEdge.MaxXPoint().x;
    return corner >= lipEnd || ApproxEqual(corner, lipEnd);
}

std::vector<float> SlidingMouthGenerator::GetRangeList() const {
    std::vector positions{LowerLimit(), mouth_.Tip().x};
    // When the hole ends at the corner, UpperLimit is the corner's x, which is in the list
    // already.
    if (!EndsAtCorner()) positions.push_back(UpperLimit());
    std::ranges::sort(positions);
    return positions;
}

float SlidingMouthGenerator::HalfWidthAt(float x) const {
    float corner = mouth_.Tip().x;
    // At the corner the two edges meet, and a crossing test at the very end of a curve is
    // unreliable, so the widest y of the upper edge is taken. Behind the corner only the lower lip
    // borders the hole, before it the upper one.
    if (Approximately(x, corner)) return mouth_.upperLipEdge.Max().y;
    auto crossings = (corner < x ? mouth_.lowerLipEdge : mouth_.upperLipEdge).CrossingsAtX(x);
    return crossings.empty() ? 0 : crossings.front().y;
}

std::optional<LevelInterval> SlidingMouthGenerator::QueryInterval(float x) const {
    if (!InRangeApprox(x)) return std::nullopt;
    // A half width of 0 gives level 1, the belly line. The rings at the limits stop there; those
    // between them run past it.
    bool isEndRing = Approximately(x, LowerLimit()) || Approximately(x, UpperLimit());
    return LevelInterval{UndersideLevel(Surface(), {x, HalfWidthAt(x)}), isEndRing ? 1 : LevelInterval::PastBelly};
}

void SlidingMouthGenerator::Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    LipRows upper{UpperLip()};
    LipRows lower{LowerLip()};
    AddOuterRows(upper, lower, builder, weights);
    int throat = AddThroat(builder, weights);
    // Each ring adds the columns of both lips, their two vertices on the mouth line and two inside
    // vertices: 3 and 4 columns make 11. Nothing else may be added within the loop, because
    // addInside finds its partner in the ring before by subtracting this number.
    int ringSize = UpperLipColumns() + LowerLipColumns() + 4;

    for (int index = 0; index < RingCount(); ++index) {
        auto ring = RingAt(index);
        ring.centre = UndersideVertex(Surface(), mouth_.outline.PointAt(ring.t));
        // The last ring has t 0 and belongs in the mid-plane, so its z is set exactly instead of
        // being left to the surface lookup.
        if (index == RingCount() - 1) ring.centre.position.z = 0;
        // Repeats a lip's mouth-line vertex with a place in the painted inside, since one vertex
        // can't hold both texture places. From the second ring on, a triangle joins it to its
        // predecessor and the throat. At the corner both lips use the hinge's bone.
        auto addInside = [&](const Lip& lip, MeshVertex vertex) {
            vertex.uv = InsideUv(ring.t, 1);
            auto bone = index == 0 ? BoneCode::JawHinge : lip.jaw;
            int inside = builder.AddVertex(vertex, weights.WeightForVertex(vertex, bone, nullptr, ring.boneShare));
            if (index > 0) builder.AddTriangle(inside - ringSize, throat, inside, lip.GetWinding());
        };
        auto upperCentre = AddLipRing(upper, ring, builder, weights);
        auto lowerCentre = AddLipRing(lower, ring, builder, weights);
        addInside(LowerLip(), lowerCentre);
        addInside(UpperLip(), upperCentre);
    }
}

MouthGenerator::Ring SlidingMouthGenerator::RingAt(int index) const {
    // The jaw's share grows from 0 at the corner to 1 at the mid-plane. With 5 rings, ring 2 has t
    // 0.5 and a share of 0.75.
    float t = 1 - RingFraction(index);
    return {.index = std::size_t(index), .t = t, .boneShare = 1 - t * t};
}

/// Lays a row along the outer edge of each lip and stitches it to the body.
void SlidingMouthGenerator::AddOuterRows(LipRows& upper, LipRows& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    auto add = [&](LipRows& rows, const Outline2D& edge, const Ring& ring) {
        auto vertex = UndersideVertex(Surface(), edge.PointAt(ring.t));
        rows.outer.push_back(builder.AddVertex(vertex, weights.WeightForVertex(vertex, rows.lip.jaw, nullptr, ring.boneShare)));
    };
    for (int index = 0; index < RingCount(); ++index) {
        add(upper, mouth_.upperLipEdge, RingAt(index));
        add(lower, mouth_.lowerLipEdge, RingAt(index));
    }
    // Each lip takes the hole's border from the corner to one end of the hole. The vertex nearest to the lip's own end need not be that.
    auto loopTo = [&](float x, LoopDirection direction) {
        return boundaryLoop->SpanBetweenXZ(TopViewToXZ(mouth_.Tip()), {x, 0}, direction);
    };
    // Both chains of a call start at the corner. The lower lip mirrors the upper one, so its
    // arguments are swapped, as its winding is reversed elsewhere.
    StitchChains(loopTo(LowerLimit(), LoopDirection::Forward), upper.outer, builder);
    StitchChains(lower.outer, loopTo(UpperLimit(), LoopDirection::Backward), builder);
}

/// Adds the vertex in the middle of the body in which the inside of the mouth ends.
int SlidingMouthGenerator::AddThroat(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    auto middle = mouth_.outline.FirstPoint();
    // The throat lies halfway between the first two crossings: y -6 and 10 give 2.
    auto crossings = Design().sideOutline.CrossingsAtX(middle.x);
    Vector3 position(crossings.size() >= 2 ? (crossings[0] + crossings[1]) / 2 : Vector2(middle.x, -middle.y - 1));
    MeshVertex throat{position, Vector3::up, InsideUv(0.5f, 0), FishDesign::DesignOrigin};
    return builder.AddVertex(throat, weights.WeightForVertex(throat, BoneCode::Body, nullptr, 1));
}

}
