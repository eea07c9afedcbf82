/*
 * Cuts a wedge out of the body between two lip rays that meet at the hinge, and lines it with
 * lips, an inside and teeth. The constructor orders the wedge's corners along x, and QueryInterval
 * uses them to say which levels of a ring the wedge removes. Generate then works on the boundary
 * loop that is left: outer rows and apexes come first, then ring after ring from the hinge to the
 * front, each adding a lip strip and a rim to both jaws. The Jaw objects carry the indices from
 * one ring to the next, and the teeth come last because the rims collect their points.
 */
#include "genome/body/generators/HingedMouthGenerator.h"
#include "base/Numbers.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"
#include "genome/body/Stitching.h"
#include "genome/body/generators/Teeth.h"

namespace game {

namespace {

float LipWidth(const HingedMouth& mouth, const MouthRay& lipRay) { return (lipRay.crossing - mouth.centreRay.crossing).Magnitude(); }

}

// The base is built before mouth_ is set, so the lip widths are taken from the argument. The mouth
// is kept by reference and must outlive the generator.
HingedMouthGenerator::HingedMouthGenerator(const PartContext& context, const HingedMouth& mouth)
    : MouthGenerator(context, mouth, LipWidth(mouth, mouth.upperLipRay), LipWidth(mouth, mouth.lowerLipRay)), mouth_(mouth) {
    auto upper = mouth.upperLipRay.crossing;
    auto lower = mouth.lowerLipRay.crossing;
    lowerPoint_ = lower.x <= upper.x ? lower : upper;
    upperPoint_ = upper.x <= lower.x ? lower : upper;
    // With crossings at 4 and 9 and the hinge at 15, the hole ends at the hinge. With the hinge at
    // 7 it ends at 9, and the hinge's ring lies inside it.
    tipInside_ = upperPoint_.x >= mouth.Tip().x;
    if (!tipInside_) upperPoint_ = mouth.Tip();
}

std::vector<float> HingedMouthGenerator::GetRangeList() const {
    std::vector positions{mouth_.upperLipRay.crossing.x, mouth_.lowerLipRay.crossing.x, mouth_.Tip().x};
    std::ranges::sort(positions);
    return positions;
}

std::optional<LevelInterval> HingedMouthGenerator::QueryInterval(float x) const {
    auto only = [](float level) { return LevelInterval{level, level}; };
    if (ApproxEqual(x, LowerLimit())) {
        // Here the hole begins as a single point on the back line or the belly line, so the level
        // is snapped to exactly 0 or 1.
        if (!Straddles()) return only(Surface().LevelAtPoint(lowerPoint_) > 0.5f ? 1 : 0);
        // The ring keeps a point for each lip that ends on it.
        return LevelInterval{ApproxEqual(x, mouth_.upperLipRay.crossing.x) ? 0 : LevelInterval::PastBack,
                             ApproxEqual(x, mouth_.lowerLipRay.crossing.x) ? 1 : LevelInterval::PastBelly};
    }
    if (Straddles() && x <= LowerLimit()) return LevelInterval{LevelInterval::PastBack, LevelInterval::PastBelly};
    // Another piece may have a ring just behind the mouth's last one. A second end of the hole there would break the stitching.
    if (!InRangeApprox(x)) return std::nullopt;
    if (ApproxEqual(x, UpperLimit())) return only(Surface().LevelAtPoint(upperPoint_));

    auto tip = mouth_.Tip();
    // Both rays start at the hinge, so asking them for their levels here would give an empty
    // interval. The lip that reaches further back decides which side of the ring is open.
    if (tipInside_ && engine::Mathf::Approximately(x, tip.x)) {
        float level = Surface().LevelAtPoint(tip);
        return tip.x <= mouth_.upperLipRay.crossing.x ? LevelInterval{LevelInterval::PastBack, level}
                                                      : LevelInterval{level, LevelInterval::PastBelly};
    }
    return IntervalBetweenRays(x);
}

std::optional<LevelInterval> HingedMouthGenerator::IntervalBetweenRays(float x) const {
    auto& upperRay = mouth_.upperLipRay.segment;
    auto& lowerRay = mouth_.lowerLipRay.segment;
    auto upper = upperRay.PointAtX(x);
    auto lower = lowerRay.PointAtX(x);
    if (upper && lower) return LevelInterval{Surface().LevelAtPoint(*upper), Surface().LevelAtPoint(*lower)};
    if (!upper && !lower) return std::nullopt;

    float level = Surface().LevelAtPoint(upper ? *upper : *lower);
    // A lone ray bounds the mouth on one side, and the other side is open past the body's outline.
    // With the hinge at 10, the upper lip ending at 4 and the lower at 7, a ring at 5 meets only
    // the upper ray, which runs forwards, so everything below it is removed.
    bool mouthIsBelow = upper ? upperRay.b.x <= upperRay.a.x : lowerRay.a.x < lowerRay.b.x;
    return mouthIsBelow ? LevelInterval{level, LevelInterval::PastBelly} : LevelInterval{LevelInterval::PastBack, level};
}

void HingedMouthGenerator::Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    Jaw upper{.rows = {UpperLip()}, .ray = mouth_.upperLipRay, .teeth = Design().upperTeeth};
    Jaw lower{.rows = {LowerLip()}, .ray = mouth_.lowerLipRay, .teeth = Design().lowerTeeth};
    // The lip rings start from the outer rows, and the first rim needs both apexes and the throat,
    // so these two calls must precede the loop.
    AddOuterRows(upper, lower, builder, weights);
    int throat = AddApexes(upper, lower, builder, weights);

    for (int index = 0; index < RingCount(); ++index) {
        // Ring 0 is at the hinge, where t is 1; t falls towards the front of the mouth line.
        Ring ring{.index = std::size_t(index), .t = 1 - ReachOfRing(index)};
        ring.centre = Surface().VertexAt(mouth_.outline.PointAt(ring.t));
        // The foremost centre is put exactly on the mid-plane.
        if (index == RingCount() - 1) ring.centre.position.z = 0;
        auto upperCentre = AddLipRing(upper.rows, ring, builder, weights);
        auto lowerCentre = AddLipRing(lower.rows, ring, builder, weights);
        AddRim(lower, ring, lowerCentre, throat, builder, weights);
        AddRim(upper, ring, upperCentre, throat, builder, weights);
    }
    builder.CopyFlatNormals(UpperLipColumns(), LowerLipColumns());

    for (auto* jaw : {&upper, &lower}) {
        if (!jaw->teeth) continue;
        // One weight serves the whole row, so the teeth move with their jaw as a rigid set.
        auto weight = weights.GetPartWeight({}, jaw->rows.lip.jaw, nullptr, 1);
        PlaceTeethAlong(*jaw->teeth, jaw->toothPoints, BuildToothMesh(mouth_.region), weight, builder);
    }
}

// The sine takes large steps at the hinge and small ones at the front: half of the rings already
// cover 0.71 of the length.
float HingedMouthGenerator::ReachOfRing(int ring) const { return std::sin(RingFraction(ring) * (engine::Mathf::PI / 2)); }

engine::Vector3 HingedMouthGenerator::Indent(const Vector3& position, float depth, float fullness) const {
    auto indent = (Vector3(mouth_.Tip()) - position).Normalized() * (depth * fullness);
    // The sideways part is scaled a second time. At half fullness, x and y keep a half of the full
    // indent and z only a quarter.
    indent.z *= fullness;
    return indent;
}

/// Lays a row along each lip ray and stitches it to the body. The rows' ends are vertices of the body itself.
void HingedMouthGenerator::AddOuterRows(Jaw& upper, Jaw& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    // The first and last ring are left out because the body already has vertices there.
    for (int ring = 1; ring < RingCount() - 1; ++ring) {
        for (auto* jaw : {&upper, &lower}) {
            auto vertex = Surface().VertexAt(jaw->ray.segment.PointAt(ReachOfRing(ring)));
            jaw->rows.outer.push_back(builder.AddVertex(vertex, weights.WeightForVertex(vertex, jaw->rows.lip.jaw, nullptr, 1)));
        }
    }
    auto tip = mouth_.Tip();
    // The loop is walked in opposite directions for the two jaws, and the chains trade places to
    // match, which keeps the faces turned the same way.
    StitchChains(boundaryLoop->SpanBetweenXY(tip, upper.ray.crossing, LoopDirection::Forward), upper.rows.outer, builder);
    StitchChains(lower.rows.outer, boundaryLoop->SpanBetweenXY(tip, lower.ray.crossing, LoopDirection::Backward), builder);
    for (auto* jaw : {&upper, &lower}) {
        // The ends go in only after stitching, as the loop's spans already hold them. From here
        // on, an index into the row is the index of its ring.
        jaw->rows.outer.insert(jaw->rows.outer.begin(), boundaryLoop->NearestIdXY(tip));
        jaw->rows.outer.push_back(boundaryLoop->NearestIdXY(jaw->ray.crossing));
    }
}

/// Adds three vertices on the mid-plane around the hinge: one in each jaw, and the throat behind them, which is returned.
int HingedMouthGenerator::AddApexes(Jaw& upper, Jaw& lower, PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    Vector3 hinge(mouth_.Tip());
    Vector3 forwards((mouth_.outline.FirstPoint() - mouth_.Tip()).Normalized());
    auto add = [&](const Vector3& position, const engine::BoneWeight& weight) {
        return builder.AddVertex({position, forwards, InsideUv(0.5f, 0), FishDesign::DesignOrigin}, weight);
    };
    for (auto* jaw : {&lower, &upper}) {
        // Each apex lies one unit from the hinge, towards its own lip.
        auto position = hinge + Vector3((jaw->ray.crossing - mouth_.centreRay.crossing).Normalized());
        jaw->apex = add(position, weights.GetPartWeight(position, jaw->rows.lip.jaw, nullptr, 1));
    }
    return add(hinge - forwards, weights.GetPartWeight(hinge, BoneCode::JawHinge, nullptr, 1));
}

/// Continues a lip from its vertex on the mouth line to a rim nearer the hinge, and from there to the jaw's apex.
void HingedMouthGenerator::AddRim(Jaw& jaw, const Ring& ring, MeshVertex vertex, int throat, PartMeshBuilder& builder,
                                  const BoneWeightSource& weights) const {
    Vector3 hinge(mouth_.Tip());
    auto& lip = jaw.rows.lip;
    if (jaw.teeth) jaw.toothPoints.push_back(Vector3::Lerp(vertex.position, hinge, jaw.teeth->rimPull));
    auto add = [&](float pull) {
        // A pull of 0 stays on the lip and 1 would reach the hinge. With a pull of 0.25, a point 8
        // units away ends up 6 units away.
        MeshVertex inside{Vector3::Lerp(vertex.position, hinge, pull), vertex.normal, InsideUv(ring.t, 1 - pull), FishDesign::DesignOrigin};
        return builder.AddVertex(inside, weights.WeightForVertex(inside, ring.index == 0 ? BoneCode::Body : lip.jaw, nullptr, 1));
    };
    // The rim repeats the position of the lip's last vertex, but needs its own texture coordinates
    // for the inside. The inner rim must follow it directly, because the next ring finds it as
    // previousRim + 1.
    int rim = add(0);
    int innerRim = add(mouth_.tipPull);

    // The first ring has no predecessor, so it closes the inside towards the throat instead.
    if (ring.index == 0) {
        builder.AddTriangle(rim, throat, jaw.apex, lip.GetWinding());
        builder.AddTriangle(rim, jaw.apex, innerRim, lip.GetWinding());
    } else {
        int previousInnerRim = jaw.previousRim + 1;
        builder.AddTriangle(jaw.previousRim, innerRim, rim, lip.GetWinding());
        builder.AddTriangle(innerRim, jaw.previousRim, previousInnerRim, lip.GetWinding());
        builder.AddTriangle(innerRim, previousInnerRim, jaw.apex, lip.GetWinding());
    }
    jaw.previousRim = rim;
}

}
