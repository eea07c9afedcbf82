/*
 * Decides how finely an appendage is meshed and, for one that cuts, where the body stops. The
 * constructor fixes the cut position and the grid size, and the body's sweep then asks for ranges
 * and intervals and fills the boundary loop at the cut. Generate comes last: it writes the grid,
 * joins its front edge to that loop if there is one, and adds a skirt where the root calls for it.
 */
#include "genome/body/generators/AppendageGenerator.h"
#include "base/Numbers.h"
#include "genome/body/Stitching.h"
#include "genome/body/generators/AppendageGrid.h"
#include "genome/body/generators/AppendagePlaces.h"

namespace game {

using engine::Vector2;
using engine::Mathf::Approximately;
using engine::Mathf::RoundToInt;

namespace {

/// The entry of a chain that lies nearest to a line of the body.
struct Nearest {
    std::size_t index = 0;
    float distance = engine::Mathf::Infinity;

    // The comparison is strict, so the earlier of two equally near entries stays.
    void Offer(std::size_t candidate, float candidateDistance) {
        if (candidateDistance < distance) *this = {candidate, candidateDistance};
    }
};

/// Returns the stretch of a caudal appendage's front edge that spans the body, from the belly to the back.
std::vector<int> StretchAcrossBody(const std::vector<int>& edge, const FishDesign& design, const PartMeshBuilder& builder) {
    Nearest back;
    Nearest belly;
    HeightRange body;
    for (std::size_t i = 0; i < edge.size(); ++i) {
        auto position = builder.PositionAt(edge[i]);
        // Where the side outline has no crossing at this x, the range of the entry before is used
        // again.
        body = BodyHeightRangeAt(design, position.x).value_or(body);
        back.Offer(i, std::abs(body.low - position.y));
        belly.Offer(i, std::abs(position.y - body.high));
    }

    // The stretch must end on the mid-plane, where the mirrored half closes it.
    auto isOnMidPlane = [&](std::size_t i) { return Approximately(builder.PositionAt(edge[i]).z, 0); };
    // The edge may run either way, so the two indices are put in order before the stretch is
    // widened outwards to the mid-plane.
    auto first = std::min(belly.index, back.index);
    auto last = std::max(belly.index, back.index);
    while (first > 0 && !isOnMidPlane(first)) --first;
    while (last + 1 < edge.size() && !isOnMidPlane(last)) ++last;
    // One vertex spans nothing, so the stretch grows by a neighbour: the next entry if the belly
    // line was met more closely than the back line, otherwise the one before, as far as the edge
    // has them.
    if (first == last) {
        if (back.distance > belly.distance && last + 1 < edge.size()) ++last;
        else if (first > 0) --first;
    }
    return {edge.begin() + std::ptrdiff_t(first), edge.begin() + std::ptrdiff_t(last) + 1};
}

}

AppendageGenerator::AppendageGenerator(const PartContext& context, Appendage& appendage) : PartGenerator(context), appendage_(appendage) {
    // The edge paths must be up to date first, because the cut is measured from them: a leftmost x
    // of 82 puts it at 81.5.
    appendage.UpdateEdgePaths();
    if (appendage.IsCutting()) cutPosition_ = appendage.firstEdgePath.path.Min().x - 0.5f;
    if (cutPosition_ < 100) boundaryLoop.emplace();

    auto detail = float(context.ringCount);
    ringCount_ = std::max(3, RoundToInt(detail * appendage.spine.Length() * 0.025f));
    int points = RoundToInt(detail * appendage.profile.Length() * 0.02f);
    // Two-sided rings need an even number, as Generate gives half to each side: 29 points become
    // 28, or 14 a side. The minimum of 6 leaves 3 a side.
    ringPoints_ = appendage.IsTwoSided() ? std::max(6, points - points % 2) : std::max(3, points);
}

bool AppendageGenerator::InRange(float x) const { return appendage_.IsCutting() && (x >= cutPosition_ || ApproxEqual(x, cutPosition_)); }

std::vector<float> AppendageGenerator::GetRangeList() const {
    if (cutPosition_ < 100) return {cutPosition_};
    return {};
}

std::optional<LevelInterval> AppendageGenerator::QueryInterval(float x) const {
    // Tested before the comparison below, so that a ring a rounding error behind the cut still
    // counts as the cut itself and supplies the points of the loop.
    if (Approximately(x, cutPosition_)) return LevelInterval{0, 1};
    if (x > cutPosition_) return LevelInterval{LevelInterval::PastBack, LevelInterval::PastBelly};
    return std::nullopt;
}

void AppendageGenerator::Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    AppendageGrid grid(appendage_, Surface(), weights, builder);
    grid.AddRings(ringCount_, appendage_.IsTwoSided() ? ringPoints_ / 2 : ringPoints_);
    // FirstEdge is filled by AddRings, and the loop by the body's sweep, so both must have run by
    // now.
    if (boundaryLoop && !boundaryLoop->Ids().empty()) JoinToCut(grid.FirstEdge(), builder);
    if (appendage_.HasRootSkirt()) grid.AddRootSkirt();
}

void AppendageGenerator::JoinToCut(const std::vector<int>& frontEdge, PartMeshBuilder& builder) const {
    // The joint wears the body's skin, so it gets vertices of its own.
    auto joint = StretchAcrossBody(frontEdge, Design(), builder);
    for (int& index : joint) {
        auto onEdge = builder.GetVertex(index);
        // Position and texture coordinates come from the skin at the same place in the side view,
        // while the normal stays that of the appendage, so the shading carries on across the
        // joint.
        auto onBody = Surface().VertexAt(Vector2(onEdge.position));
        onBody.normal = onEdge.normal;
        index = builder.AddVertex(onBody, builder.BoneWeightAt(index));
    }
    // The loop is reversed so that it runs the same way as the joint, which StitchChains requires.
    std::vector<int> cut(boundaryLoop->Ids().rbegin(), boundaryLoop->Ids().rend());
    StitchChains(joint, cut, builder);
}

}
