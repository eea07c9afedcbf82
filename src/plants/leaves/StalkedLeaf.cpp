#include "base/Errors.h"
#include "plants/leaves/LeafDraft.h"
#include "plants/leaves/LeafMeshService.h"

namespace game {

using namespace engine;

namespace {

/// The quarter of a blade that lies on one side of the midrib and faces one way.
struct BladePart {
    LeafSide side;
    bool onFirstEdge;
};

/// Where the rows of a blade lead.
struct RowTarget {
    Vector3 position;
    Vector4 uv;
};

/// A leaf with a spine, which is its midrib and its stalk, and a blade of rows that run inwards from the points of its edges.
class StalkedLeaf {
public:
    StalkedLeaf(const LeafShape& shape, std::int32_t seed, float length, float rootX)
        : draft_(shape, LeafShapeKind::Stalked, seed, length),
          shape_(shape),
          rootX_(rootX),
          innerCount_(std::max(shape.rowCount, 0)),
          pointsPerSpan_(std::max(shape.subdivisions, 0) + 1),
          stalkLength_(draft_.stalkScale * shape.stalkLength),
          span_(shape.firstEdge.back().x + stalkLength_),
          halfWidth_(std::abs(shape.EndWidth()) * 0.5f * std::min(draft_.widthScale, 1.0f)) {}

    LeafMeshData BuildPaired() {
        if (shape_.secondEdge.size() < shape_.firstEdge.size()) throw ArgumentError("The second edge of a paired leaf is too short.");
        auto points = std::max(3, PointCount(shape_.firstEdge));
        BuildSpine(points, StalkStations(points), LeafSide::Back, 2 * (points - 2), 24 * (points - 2) * RowSize());
        for (auto side : {LeafSide::Back, LeafSide::Front})
            for (auto onFirstEdge : {true, false}) BuildPairedPart({side, onFirstEdge}, points);
        return draft_.Finish();
    }

    LeafMeshData BuildRadial() {
        auto firstPoints = PointCount(shape_.firstEdge);
        auto secondPoints = PointCount(shape_.secondEdge);
        if (std::min(firstPoints, secondPoints) < 3) throw ArgumentError("Each edge of a radial leaf needs three points.");
        auto stations = 2 * innerCount_ + 3;
        auto points = firstPoints + secondPoints;
        BuildSpine(stations, StalkStations(stations - 1), LeafSide::Front, points - 4, (12 * innerCount_ + 6) * (points - 2));

        Vector3 centre(LeafX((shape_.firstEdge.front().x + shape_.firstEdge.back().x) / 2), 0, 0);
        auto centreOutline = Vector2::Lerp(shape_.firstUvOutline.front(), shape_.firstUvOutline.back(), 0.5f);
        for (auto side : {LeafSide::Front, LeafSide::Back}) {
            RowTarget target{centre, draft_.LeafUv(centreOutline, side, centre)};
            BuildRadialPart({side, true}, firstPoints, target);
            BuildRadialPart({side, false}, secondPoints, target);
        }
        return draft_.Finish();
    }

private:
    int PointCount(const LeafShape::Curve& edge) const { return (int(edge.size()) - 1) * pointsPerSpan_ + 1; }
    int RowSize() const { return innerCount_ + 1; }
    float LeafX(float edgeX) const { return (edgeX - shape_.firstEdge.back().x - stalkLength_) / span_; }
    /// As dense along the stalk as `perBlade` stations are along the blade.
    int StalkStations(int perBlade) const {
        return std::max(Mathf::CeilToInt(float(perBlade) * stalkLength_ / (shape_.firstEdge.back().x - shape_.firstEdge.front().x)), 0);
    }

    // The spine

    int TipVertex(LeafSide side) const { return side == firstTipSide_ ? 0 : 1; }

    /// Returns the vertex of a station at which the part meets the spine. `AddStation` has their order.
    int SpineVertex(const BladePart& part, int station) const {
        if (station == 0) return TipVertex(part.side);
        auto isFront = part.side == LeafSide::Front;
        return 2 + 6 * (station - 1) + (part.onFirstEdge ? (isFront ? 5 : 4) : (isFront ? 1 : 2));
    }

    int AddSpineVertex(const Vector3& position, LeafSide side, const Vector2& outline) {
        return draft_.AddVertex(position, draft_.LeafUv(outline, side, position), true);
    }

    /// Also makes room for the blade, which has `rowsPerSide` rows and `bladeIndices` indices.
    void BuildSpine(int bladeStations, int stalkStations, LeafSide firstTipSide, int rowsPerSide, int bladeIndices) {
        auto stations = bladeStations + stalkStations;
        draft_.Reserve(stations, 6 * stations - 4 + 2 * rowsPerSide * RowSize(), 24 * stations - 36 + bladeIndices);
        draft_.mesh.bladeEndStation = bladeStations - 1;
        draft_.mesh.stalkHalfWidth = halfWidth_;

        auto tipX = LeafX(shape_.firstEdge.front().x);
        auto bladeEndX = LeafX(shape_.firstEdge.back().x);
        firstTipSide_ = firstTipSide;
        draft_.mesh.stations.push_back(-1);
        AddSpineVertex({tipX, 0, 0}, firstTipSide, shape_.firstUvOutline.front());
        AddSpineVertex({tipX, 0, 0}, firstTipSide == LeafSide::Front ? LeafSide::Back : LeafSide::Front, shape_.secondUvOutline.front());

        for (int station = 1; station < bladeStations; ++station) {
            auto alongBlade = float(station) / float(bladeStations - 1);
            AddStation(tipX + (bladeEndX - tipX) * alongBlade, alongBlade);
        }
        for (int station = 1; station <= stalkStations; ++station) {
            auto alongStalk = float(station) / float(stalkStations);
            AddStation(alongStalk > 0.99f ? rootX_ : bladeEndX * (1 - alongStalk), 1);
        }
    }

    /// The cross-section is a diamond, which grows from nothing at the tip to the stalk's size where `alongBlade` is 1.
    void AddStation(float x, float alongBlade) {
        auto& tipOutline = shape_.firstUvOutline.front();
        auto first = Vector2::Lerp(tipOutline, shape_.firstUvOutline.back(), alongBlade);
        auto second = Vector2::Lerp(tipOutline, shape_.secondUvOutline.back(), alongBlade);
        auto middle = (first + second) / 2;
        auto half = alongBlade * halfWidth_;

        draft_.mesh.stations.push_back(x);
        auto i = AddSpineVertex({x, alongBlade * half, 0}, LeafSide::Front, middle);
        AddSpineVertex({x, 0, -half}, LeafSide::Front, second);
        AddSpineVertex({x, 0, -half}, LeafSide::Back, second);
        AddSpineVertex({x, -half, 0}, LeafSide::Back, middle);
        AddSpineVertex({x, 0, half}, LeafSide::Back, first);
        AddSpineVertex({x, 0, half}, LeafSide::Front, first);

        auto addFacet = [&](int from, int to, LeafSide side) {
            if (i == 2) draft_.AddWoundTriangle(from, to, TipVertex(side));
            else draft_.AddWoundQuad(from, to, to - 6, from - 6);
        };
        addFacet(i, i + 1, LeafSide::Front);
        addFacet(i + 2, i + 3, LeafSide::Back);
        addFacet(i + 3, i + 4, LeafSide::Back);
        addFacet(i + 5, i, LeafSide::Front);
    }

    // The blade

    Vector2 Subdivided(const LeafShape::Curve& curve, int point) const {
        auto index = std::size_t(point / pointsPerSpan_);
        auto rest = point % pointsPerSpan_;
        return rest == 0 ? curve[index] : Vector2::Lerp(curve[index], curve[index + 1], float(rest) / float(pointsPerSpan_));
    }

    /// Adds the vertex of an edge point and those between it and the target, and returns the first.
    int AddRow(const BladePart& part, int point, int pointCount, const RowTarget& target) {
        auto onEdge = Subdivided(part.onFirstEdge ? shape_.firstEdge : shape_.secondEdge, point);
        auto outline = Subdivided(part.onFirstEdge ? shape_.firstUvOutline : shape_.secondUvOutline, point);
        Vector3 position(LeafX(onEdge.x), 0, -onEdge.y * draft_.widthScale / span_);
        auto uv = draft_.LeafUv(outline, part.side, position);

        // The ripple fades towards both ends, and pulls the edge inwards.
        auto taper = std::sin((1 - float(point) / float(pointCount - 1)) * Mathf::PI);
        position.y = taper * draft_.amplitude * draft_.CenteredNoise(position.x, position.z);
        position.z *= 1 - std::abs(3 * position.y);

        auto first = draft_.AddVertex(position, uv);
        for (int inner = 1; inner <= innerCount_; ++inner) {
            auto inwards = float(inner) / float(RowSize());
            auto between = Vector3::Lerp(position, target.position, inwards);
            between.y *= 1 - inwards;
            draft_.AddVertex(between, Vector4::Lerp(uv, target.uv, inwards));
        }
        return first;
    }

    void BuildPairedPart(const BladePart& part, int pointCount) {
        auto winding = part.onFirstEdge == (part.side == LeafSide::Front) ? LeafWinding::AsGiven : LeafWinding::Flipped;
        for (int point = 1; point < pointCount - 1; ++point) {
            auto spine = std::size_t(SpineVertex(part, point));
            auto row = AddRow(part, point, pointCount, {draft_.mesh.vertices[spine], draft_.mesh.uvs[spine]});
            // A row ends in the vertex of its station.
            auto here = [&](int m) { return m < RowSize() ? row + m : int(spine); };
            auto before = [&](int m) { return m < RowSize() ? row + m - RowSize() : SpineVertex(part, point - 1); };
            for (int m = 0; m < RowSize(); ++m) {
                if (point == 1) draft_.AddWoundTriangle(here(m), here(m + 1), TipVertex(part.side), winding);
                else draft_.AddWoundQuad(here(m + 1), before(m + 1), before(m), here(m), winding);
                if (point == pointCount - 2) draft_.AddWoundTriangle(here(m), SpineVertex(part, point + 1), here(m + 1), winding);
            }
        }
    }

    /// The first row is stitched to the spine's stations before its middle one, and the last row to those after it.
    void BuildRadialPart(const BladePart& part, int pointCount, const RowTarget& centre) {
        auto winding = part.onFirstEdge == (part.side == LeafSide::Front) ? LeafWinding::Flipped : LeafWinding::AsGiven;
        auto spine = [&](int station) { return SpineVertex(part, station); };
        auto middle = RowSize();

        auto row = AddRow(part, 1, pointCount, centre);
        for (int m = innerCount_ - 1; m >= 0; --m) draft_.AddWoundQuad(row + m, spine(m), spine(m + 1), row + m + 1, winding);
        draft_.AddWoundTriangle(spine(middle), row + innerCount_, spine(middle - 1), winding);

        for (int point = 2; point < pointCount - 1; ++point) {
            auto before = std::exchange(row, AddRow(part, point, pointCount, centre));
            for (int m = innerCount_ - 1; m >= 0; --m) draft_.AddWoundQuad(row + m, before + m, before + m + 1, row + m + 1, winding);
            draft_.AddWoundTriangle(spine(middle), row + innerCount_, before + innerCount_, winding);
        }

        auto innermost = row + innerCount_;
        for (int m = 0; m < innerCount_; ++m)
            draft_.AddWoundQuad(innermost - m, spine(middle + 1 + m), spine(middle + 2 + m), innermost - m - 1, winding);
        draft_.AddWoundTriangle(spine(middle), spine(middle + 1), innermost, winding);
    }

    LeafDraft draft_;
    const LeafShape& shape_;
    const float rootX_;
    const int innerCount_;   ///< the vertices of a row, without the one on the edge
    const int pointsPerSpan_;
    const float stalkLength_;
    const float span_;        ///< blade and stalk, in the units of the edges
    const float halfWidth_;   ///< of the stalk
    LeafSide firstTipSide_ = LeafSide::Front;
};

}

LeafMeshData LeafMeshService::BuildPairedLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const {
    if (!Alive(shape)) return LeafMeshData::Empty;
    return StalkedLeaf(*shape, seed, length, omitRootExtension ? 0 : rootExtension / length).BuildPaired();
}

LeafMeshData LeafMeshService::BuildRadialLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const {
    if (!Alive(shape)) return LeafMeshData::Empty;
    return StalkedLeaf(*shape, seed, length, omitRootExtension ? 0 : rootExtension / length).BuildRadial();
}

}
