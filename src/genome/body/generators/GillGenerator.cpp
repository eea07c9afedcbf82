/*
 * Opens a gap for the gill covers in the body's rings and fills it with two-faced sheets over
 * pockets. GetRangeList and QueryInterval describe the gap; Generate then works from its boundary
 * loop, because the ends of the covers are vertices of that loop. A CoverWriter meshes one cover
 * and hands back its Seams, the vertex chains along the hinge and under the free edge. Those
 * chains are stitched to the loop before the first cover and behind the last, and to each other in
 * between, which is why the covers must run from head to tail.
 */
#include "genome/body/generators/GillGenerator.h"
#include "base/Numbers.h"
#include "engine/system/Debug.h"
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/Stitching.h"

namespace game {

using engine::Mathf::RoundToInt;

/// Writes one cover and its pocket. A row crosses the cover from the hinge to the free edge. Each of its columns has a vertex on
/// the outer face and then one on the inner; after the last come two more that stay shut, on the skin and in the pocket.
class GillGenerator::CoverWriter {
public:
    CoverWriter(const GillGenerator& gills, const Outline2D& cover, const Outline2D* previous, const BoneWeightSource& weights,
                PartMeshBuilder& builder)
        : gills_(gills),
          cover_(cover),
          previous_(previous),
          weights_(weights),
          builder_(builder),
          seams_{.start = cover.FirstPoint(), .end = cover.LastPoint()} {
        auto& context = gills.Context();
        // The first and last row are the cover's two ends, so a minimum of three leaves at least
        // one row with vertices, and the seams are never empty. With a ringResolution of 20, a
        // length of 30 and a height of 100, 9.96 rounds to ten rows, eight of them with vertices.
        rows_ = std::max(3, RoundToInt(float(context.ringResolution) * cover.Length() / context.design.shapeMeasures.height * 1.66f));
        // The hinge and the free edge are the least a row can have.
        columns_ = std::max(2, RoundToInt(cover.GetSize().x / 100 * float(context.ringCount)));
    }

    Seams Write() {
        // Both ends and the pocket's bottom must exist before the rows, whose triangles refer to
        // them by index.
        first_ = AddEnd(cover_.FirstPoint(), 0);
        last_ = AddEnd(cover_.LastPoint(), 1);
        auto bottom = gills_.PocketBottom((builder_.PositionAt(first_.outer) + builder_.PositionAt(last_.outer)) / 2);
        bottom.uv = gills_.settings_.region.MapUv(0, 0.5f);
        bottom_ = AddToPocket(bottom, weights_.WeightForVertex(bottom, BoneCode::Body, nullptr, 1));
        for (int row = 1; row < rows_ - 1; ++row) AddRow(row);
        if (gills_.IsOnBelly()) {
            std::swap(seams_.start, seams_.end);
            std::ranges::reverse(seams_.base);
            std::ranges::reverse(seams_.edge);
        }
        // A member is not moved on return by itself. The writer has given its seams away
        // afterwards, so Write can be called only once.
        return std::move(seams_);
    }

private:
    /// One end of the cover, where all columns meet.
    struct End {
        int outer = 0;
        int inner = 0;
    };

    End AddEnd(const Vector2& drawn, float v) {
        int outer = gills_.LoopVertexOf(drawn);
        // The outer vertex already belongs to the body and is not added again. Only this copy for
        // the inner face is new; it takes the same bone weight so that the two stay together when
        // the body bends.
        auto inner = builder_.GetVertex(outer);
        inner.normal = -inner.normal;
        inner.uv = gills_.settings_.region.MapUv(0, v);
        return {outer, AddToPocket(inner, builder_.BoneWeightAt(outer))};
    }

    int AddToPocket(const MeshVertex& vertex, const engine::BoneWeight& weight) {
        int index = builder_.AddVertex(vertex, weight);
        if (gills_.IsOnBelly()) gills_.Surface().RecordBlendDelta(builder_, vertex, index);
        return index;
    }

    /// Adds a vertex of the skin and its copy on the inside, and returns the index of the first.
    int AddPair(const MeshVertex& outer, const Vector2& innerUv, const Vector3& innerNormal) {
        auto weight = weights_.WeightForVertex(outer, BoneCode::Body, nullptr, 1);
        // The two vertices must be added directly one after the other, since the inner one is
        // found elsewhere as this index plus one.
        int index = builder_.AddVertex(outer, weight);
        builder_.AddVertex({outer.position, innerNormal, gills_.settings_.region.MapUv(innerUv), outer.uv2}, weight);
        gills_.Surface().RecordBlendDelta(builder_, outer, index, DeltaFor::VertexAndBack);
        return index;
    }

    void AddRow(int row) {
        // Rows 0 and rows_ - 1 are the ends. With five rows, rows 1 to 3 lie at 0.25, 0.5 and
        // 0.75.
        float t = float(row) * (1 / float(rows_ - 1));
        auto edge = gills_.VertexOf(cover_.PointAt(t));
        auto base = gills_.VertexOf(HingePoint(t, edge.position.x));
        seams_.base.push_back(AddPair(base, {0, t}, -base.normal));
        if (!gills_.IsOnBelly()) AddPocketWall(row, seams_.base.back() + 1);

        for (int column = 1; column < columns_; ++column) {
            bool isEdge = column == columns_ - 1;
            // The last column takes the edge vertex itself instead of an interpolated one, so that
            // rounding cannot part it from the skin vertex below, which is made from the same
            // edge.
            float u = isEdge ? 1 : float(column) * (1 / float(columns_ - 1));
            auto vertex = isEdge ? edge : MeshVertex::Lerp(base, edge, u);
            int outer = AddPair(vertex, {u, t}, -vertex.normal);
            RecordFold(vertex.position, outer);
            // No fold is recorded for this pair, which therefore stays behind when the cover
            // swings. Its second vertex keeps the skin's normal instead of turning it, because it
            // belongs to the pocket's wall and not to the cover's inner face.
            if (isEdge) seams_.edge.push_back(AddPair(edge, {1, t}, edge.normal));
            AddFaces(row, outer, isEdge);
            if (gills_.IsOnBelly()) AddPocketWall(row, outer - 1);
        }
    }

    std::optional<float> PreviousEdgeAt(float y) const {
        auto crossings = previous_ ? previous_->CrossingsAtY(y) : std::vector<Vector2>();
        // The first cover has no predecessor, and a later one may lie above or below the outline
        // before it. Both give no value, and the callers then keep to the chord.
        if (crossings.empty()) return std::nullopt;
        return crossings.front().x;
    }

    /// Returns the chord's point, moved back where the cover before overlaps it.
    Vector2 HingePoint(float t, float edgeX) const {
        auto hinge = Segment2(cover_.FirstPoint(), cover_.LastPoint()).PointAt(t);
        // The gap keeps the hinge a twentieth of the cover's width away from both edges. With the
        // chord at 40 and the edge at 60 it is 1: an overlap up to 45 moves the hinge to 46, while
        // one up to 62 is cut back to 59.
        float gap = (edgeX - hinge.x) / 20;
        if (auto overlap = PreviousEdgeAt(hinge.y)) hinge.x = std::min(std::max(hinge.x, gap + *overlap), edgeX - gap);
        return hinge;
    }

    /// The cover opens widest in its middle, and not at all at its ends.
    void RecordFold(const Vector3& position, int outer) {
        float y = gills_.DrawnY(position);
        float along = Clamp01((y - cover_.Min().y) / cover_.GetSize().y);
        auto hinge = Vector2::Lerp(cover_.FirstPoint(), cover_.LastPoint(), along);
        float reach = position.x - std::max(hinge.x, PreviousEdgeAt(gills_.IsOnBelly() ? y : hinge.y).value_or(hinge.x));
        // Rounding can make the sine at the far end slightly negative, and its root would not be a
        // number. The root makes the cover open quickly near its ends: a quarter of the way along
        // it already has 0.84 of the full angle.
        float opening = std::sqrt(std::max(std::sin(along * engine::Mathf::PI), 0.0f));
        float angle = opening * gills_.settings_.foldAngleDegrees * engine::Mathf::Deg2Rad;
        // This turns the point about the hinge and stores only the offset from its shut position.
        // A reach of 10 at 30 degrees gives about -1.34 along x and 5 outwards.
        auto delta = Vector3(std::cos(angle) * reach - reach, 0) + gills_.Outwards() * (std::sin(angle) * reach);
        (*builder_.gillDeltas)[outer] = delta;
        (*builder_.gillDeltas)[outer + 1] = delta;
    }

    /// Joins a column to the one before it and to the row before, on both faces.
    void AddFaces(int row, int outer, bool isEdge) {
        int inner = outer + 1;
        // At the free edge the next pair is the skin vertex and its copy in the pocket, so the
        // copy is three after the outer vertex.
        int pocket = outer + 3;
        // With three rows, row 1 is both the first and the last, and is joined to both ends.
        if (row == 1) {
            AddTriangle(outer, outer - 2, first_.outer);
            AddTriangle(inner - 2, inner, first_.inner);
            if (isEdge) AddTriangle(first_.inner, pocket, bottom_);
        } else {
            AddTriangle(outer - 2, InRowBefore(outer - 2), InRowBefore(outer));
            AddTriangle(outer, outer - 2, InRowBefore(outer));
            AddTriangle(inner - 2, InRowBefore(inner), InRowBefore(inner - 2));
            AddTriangle(inner, InRowBefore(inner), inner - 2);
            if (isEdge) AddTriangle(InRowBefore(pocket), pocket, bottom_);
        }
        if (row == rows_ - 2) {
            AddTriangle(outer - 2, outer, last_.outer);
            AddTriangle(inner, inner - 2, last_.inner);
            if (isEdge) AddTriangle(pocket, last_.inner, bottom_);
        }
    }

    /// Joins a column of the inner face to the bottom of the pocket.
    void AddPocketWall(int row, int inner) {
        AddTriangle(inner, row == 1 ? first_.inner : InRowBefore(inner), bottom_);
        if (row == rows_ - 2) AddTriangle(last_.inner, inner, bottom_);
    }

    // A row adds two vertices for each column and two more under the edge. Adding any other vertex
    // within a row would break this step; with four columns it is ten.
    int InRowBefore(int vertex) const { return vertex - 2 * columns_ - 2; }
    void AddTriangle(int a, int b, int c) { builder_.AddTriangle(a, b, c, gills_.IsOnBelly() ? Winding::Reversed : Winding::AsGiven); }

    const GillGenerator& gills_;
    const Outline2D& cover_;
    const Outline2D* previous_;
    const BoneWeightSource& weights_;
    PartMeshBuilder& builder_;
    Seams seams_;
    int rows_ = 0;
    int columns_ = 0;
    End first_;
    End last_;
    int bottom_ = 0;
};

// The settings are kept by reference and must outlive the generator.
GillGenerator::GillGenerator(const PartContext& context, const GillSettings& settings, std::vector<Outline2D> covers)
    : PartGenerator(context), settings_(settings), covers_(std::move(covers)) {
    if (HasCovers()) boundaryLoop.emplace();
}

std::vector<float> GillGenerator::GetRangeList() const {
    if (!HasCovers()) return {};
    std::vector<float> positions;
    // The border of the hole bends at these points, so each needs a ring. The list is neither
    // sorted nor cleared of duplicates.
    for (auto& cover : covers_) positions.insert(positions.end(), {cover.FirstPoint().x, cover.LastPoint().x});
    positions.push_back(UpperLimit());
    // The hole needs a first ring also where the first cover reaches further forward than its ends.
    if (LowerLimit() < std::min(positions[0], positions[1])) positions.push_back(LowerLimit());
    return positions;
}

float GillGenerator::BorderAt(float x, Vector2 (Outline2D::*end)() const) const {
    auto before = (covers_.front().*end)();
    for (auto& cover : covers_) {
        auto point = (cover.*end)();
        // Between ends at (40, 10) and (50, 20), an x of 45 gives 15. Before the first cover both
        // points are the same and its y is kept, as the last one's is behind the last cover.
        if (point.x >= x) return engine::Mathf::Lerp(before.y, point.y, engine::Mathf::InverseLerp(before.x, point.x, x));
        before = point;
    }
    return before.y;
}

std::optional<LevelInterval> GillGenerator::QueryInterval(float x) const {
    if (!InRangeApprox(x)) return std::nullopt;
    float firstEnds = LevelOf({x, BorderAt(x, &Outline2D::FirstPoint)});
    float lastEnds = LevelOf({x, BorderAt(x, &Outline2D::LastPoint)});
    // Which end has the smaller level depends on the view the covers are drawn in, so the two are
    // sorted.
    return LevelInterval{std::min(firstEnds, lastEnds), std::max(firstEnds, lastEnds)};
}

void GillGenerator::Generate(PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    if (!HasCovers()) return;
    // Deltas that are already in the builder must be kept.
    if (!builder.gillDeltas) builder.gillDeltas.emplace();
    auto seams = CoverWriter(*this, covers_.front(), nullptr, weights, builder).Write();
    StitchChains(LoopBetween(seams.start, seams.end, LoopDirection::Forward), seams.base, builder);
    for (std::size_t i = 1; i < covers_.size(); ++i) {
        auto next = CoverWriter(*this, covers_[i], &covers_[i - 1], weights, builder).Write();
        StitchBetween(seams, next, builder);
        seams = std::move(next);
    }
    // By now the seams are those of the last cover.
    StitchChains(seams.edge, LoopBetween(seams.start, seams.end, LoopDirection::Backward), builder);
}

/// Closes the skin from the edge of one cover to the hinge of the next, and out to the hole's border on both sides.
void GillGenerator::StitchBetween(const Seams& front, const Seams& rear, PartMeshBuilder& builder) const {
    StitchChains(front.edge, rear.base, builder);
    // At this side the gap between two covers has just two seam vertices, the last of each chain,
    // to meet the border.
    StitchChains(LoopBetween(front.end, rear.end, LoopDirection::Forward), std::array{front.edge.back(), rear.base.back()}, builder);

    std::vector atStart{front.edge.front(), rear.base.front()};
    if (!IsOnBelly()) {
        StitchChains(atStart, LoopBetween(front.start, rear.start, LoopDirection::Backward), builder);
        return;
    }
    // The border runs back from the rear cover to the front one, so that it closes the polygon
    // that the two seam vertices begin.
    auto border = LoopBetween(rear.start, front.start, LoopDirection::Forward);
    if (border.empty()) engine::Debug::LogWarning("The body has no border between two gill slits.");
    atStart.insert(atStart.end(), border.begin(), border.end());
    FillPolygon(atStart, builder);
}

}
