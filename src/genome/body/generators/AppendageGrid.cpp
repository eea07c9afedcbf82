/*
 * Lays rings of vertices along an appendage's spine, each spread between the two edge paths and
 * thickened by the profile. The root ring comes first: it is moved onto the body, and the shifts
 * it needed are kept in each side and faded out over the later rings. Two-sided appendages write
 * their sheets interleaved, one vertex of each side per point, and the quads find their neighbours
 * by that index arithmetic. Normals are smoothed once the grid stands, then the root takes the
 * body's normals, which the skirt copies in turn.
 */
#include "genome/body/generators/AppendageGrid.h"
#include "base/Numbers.h"
#include "engine/system/Debug.h"
#include "genome/FishDesign.h"

namespace game {

namespace {

constexpr float SkirtDepth = 0.2f;

// A box without extent in some direction gives 0 here instead of a division by zero.
float Fraction(float part, float whole) { return whole > 0 ? part / whole : 0; }

/// Returns the profile's extent in y at each point across the appendage. It is zero at both edges, where the sheets meet.
std::vector<HeightRange> SampleProfile(const Outline2D& profile, int pointCount) {
    // The first and last entries are not sampled and keep their initial zero range. At least two
    // points are needed, or the step divides by zero.
    std::vector<HeightRange> samples(static_cast<std::size_t>(pointCount));
    float step = 1 / float(pointCount - 1);
    for (std::size_t i = 1; i + 1 < samples.size(); ++i) {
        // With 5 points and a profile that runs from x = 0 to 100, the middle point is read at 0.5
        // * 100 * 0.99 = 49.5.
        auto parameters = profile.ParametersAtX(float(i) * step * profile.GetSize().x * 0.99f + profile.Min().x);
        if (parameters.empty()) {
            engine::Debug::LogWarning("An appendage's profile has a gap.");
            continue;
        }
        // The search compares heights but yields curve parameters, hence the second lookup of y.
        auto [low, high] = std::ranges::minmax(parameters, {}, [&](float u) { return profile.YAt(u); });
        samples[i] = {profile.YAt(low), profile.YAt(high)};
    }
    return samples;
}

/// In percent.
float ThicknessAt(const Outline2D& thickness, float t) {
    // The outline is drawn downwards, from y = 0 at the root to -100 at the tip, so t = 0.25 looks
    // for crossings at y = -25. The x found there is the thickness.
    auto crossings = thickness.CrossingsAtY(-100 * t);
    if (!crossings.empty()) return crossings.front().x;
    engine::Debug::LogWarning("An appendage's thickness outline does not cover its whole spine.");
    return thickness.XAt(t);
}

}

AppendageGrid::AppendageGrid(const Appendage& appendage, const BodySurface& surface, const BoneWeightSource& weights,
                             PartMeshBuilder& builder)
    : appendage_(appendage),
      surface_(surface),
      weights_(weights),
      builder_(builder),
      min_(Vector3::Min(appendage.firstEdgePath.path.Min(), appendage.secondEdgePath.path.Min())),
      max_(Vector3::Max(appendage.firstEdgePath.path.Max(), appendage.secondEdgePath.path.Max())),
      firstSide_{.region = &appendage.firstSideRegion},
      secondSide_{.region = appendage.materialSlots.size() >= 2 ? &appendage.secondSideRegion : &appendage.firstSideRegion} {}

void AppendageGrid::AddRings(int ringCount, int pointsPerSide) {
    // Checked before the profile is sampled, so that an absurd count does not allocate memory
    // first.
    if (pointsPerSide > PartMeshBuilder::MaxVertices) throw MeshTooLargeError("An appendage has too many points across.");
    int firstIndex = builder_.IndexCount();
    auto profile = SampleProfile(appendage_.profile, pointsPerSide);
    // Later rings read a shift for every point, including those whose root did not reach the body.
    firstSide_.rootShifts.resize(profile.size());
    secondSide_.rootShifts.resize(profile.size());
    // Ring 0 has to come first: it fills the root shifts, and the quads of each later ring refer
    // back to the ring before.
    for (int i = 0; i < ringCount; ++i) AddRing(RingAt(i, ringCount), profile);

    // Smoothing covers just the triangles added since firstIndex. It must precede the loop below,
    // which would otherwise have its body normals overwritten. The seam pairs name vertices that
    // share a position at the two edges.
    builder_.SmoothNormals(firstIndex, builder_.IndexCount(), seamPairs_);
    for (auto* side : {&firstSide_, &secondSide_})
        for (auto& vertex : side->root) builder_.SetNormal(vertex.index, vertex.bodyNormal);
}

AppendageGrid::Ring AppendageGrid::RingAt(int index, int ringCount) const {
    using enum AppendageKind;
    auto kind = appendage_.kind;
    // The last two rings of a stalk lie close together, which keeps it thick right up to the eye.
    float step = 1 / (float(ringCount) - (kind == EyeStalk ? 1.9f : 1));
    Ring ring{.isRoot = index == 0, .t = std::min(1.0f, float(index) * step)};
    if (kind == HeadPiece) ring.bone = BoneCode::Head;
    else if (kind != Caudal && kind != Fluke && !ring.isRoot) ring.bone = BoneCode::Appendage;
    // The share grows from 0 at the root to 1 at the tip. At t = 0.25 it is 0.25 for a FinChain,
    // about 0.87 for a Pelvic and 0.5 for the other kinds.
    ring.boneShare = kind == FinChain ? ring.t : std::pow(ring.t, kind == Pelvic ? 0.1f : 0.5f);
    return ring;
}

void AppendageGrid::AddRing(const Ring& ring, std::span<const HeightRange> profile) {
    bool twoSided = appendage_.IsTwoSided();
    auto from = appendage_.firstEdgePath.PointAt(ring.t, appendage_.GetPathDepth());
    auto to = appendage_.secondEdgePath.PointAt(ring.t, appendage_.GetPathDepth());
    // For two sides this is the direction square to both the spine and the line across, so the
    // sheets part evenly from the middle.
    auto normal = twoSided ? -Vector3::Cross(appendage_.spine.DirectionAt(ring.t), to - from).Normalized() : Vector3::forward;
    float thickness = ThicknessAt(appendage_.thickness, ring.t);
    float step = 1 / float(profile.size() - 1);

    for (std::size_t point = 0; point < profile.size(); ++point) {
        auto onSheet = Vector3::Lerp(from, to, float(point) * step);
        // Thickness is a percentage: a profile value of -10 at thickness 50 moves the vertex by -5
        // along the normal.
        int vertex = EmitVertex(ring, point, onSheet, normal * (profile[point].low * thickness * 0.01f), firstSide_);
        if (twoSided) {
            int opposite = EmitVertex(ring, point, onSheet, normal * (profile[point].high * thickness * 0.01f), secondSide_);
            if (point == 0 || point + 1 == profile.size()) seamPairs_.push_back({vertex, opposite});
        }
        // The first point of a ring has no neighbour before it, and the root ring has no ring
        // before it, so neither gets a quad. With two sides the opposite vertex must already
        // exist, as AddQuad uses both.
        if (point == 0) firstEdge_.push_back(vertex);
        else if (!ring.isRoot) AddQuad(vertex, int(profile.size()) * (twoSided ? 2 : 1));
    }
}

int AppendageGrid::EmitVertex(const Ring& ring, std::size_t point, const Vector3& onSheet, const Vector3& offset, Side& side) {
    // The index is taken ahead of AddVertex because the root list and the blend delta need it.
    // Nothing may add a vertex in between.
    int index = builder_.VertexCount();
    MeshVertex vertex{.position = onSheet + offset, .uv = side.region->MapUv(SheetUv(onSheet))};
    if (!ring.isRoot) {
        // At t = 0.25 a point still follows three quarters of its root's shift, and at the tip
        // none, so the sheet does not kink at the body.
        vertex.position += side.rootShifts[point] * (1 - ring.t);
    } else if (appendage_.kind == AppendageKind::Fluke) {
        vertex.position.z = 0;
    } else if (auto onBody = RootOnBody(vertex.position)) {
        side.rootShifts[point] = onBody->position - vertex.position;
        side.root.push_back({index, onBody->normal});
        vertex.position = onBody->position;
    }
    // The blend delta fades as the bone share grows: whole at the root, half at a share of 0.5 and
    // nothing at the tip.
    surface_.RecordBlendDeltaScaled(builder_, vertex.position, index, 1 - ring.boneShare);

    // A caudal appendage replaces the end of the body, so it is nowhere thinner than that.
    if (appendage_.IsCutting() && vertex.position.x <= 100)
        vertex.position.z = std::min(vertex.position.z, surface_.VertexAt(Vector2(onSheet)).position.z);
    // Taken from the final position, whereas uv above comes from the unmoved sheet and is not
    // distorted by the shifts.
    vertex.uv2 = surface_.Design().ToNormalized(Vector2(vertex.position));
    return builder_.AddVertex(vertex, weights_.WeightForVertex(vertex, ring.bone, &appendage_, ring.boneShare));
}

/// Returns nothing for the kinds whose root stays where it is drawn, and for a point beside the body.
std::optional<MeshVertex> AppendageGrid::RootOnBody(const Vector3& position) const {
    using enum AppendageKind;
    if (appendage_.kind == Caudal || appendage_.kind == HeadPiece || appendage_.kind == Flap) return std::nullopt;
    if (appendage_.IsTwoSided()) return surface_.VertexAt(Vector2(position));
    // Flat kinds keep their x and z and move up or down to the skin. A spine that rises takes the
    // highest level there, the others the lowest.
    float level = surface_.LevelAt(position.x, position.z, appendage_.spine.RisesToEnd() ? LevelChoice::Highest : LevelChoice::Lowest);
    if (level < 0 && !ApproxEqual(level, 0.0f)) return std::nullopt;
    return surface_.VertexAtLevel(position.x, level);
}

engine::Vector2 AppendageGrid::SheetUv(const Vector3& onSheet) const {
    auto size = max_ - min_;
    float u = Fraction(onSheet.x - min_.x, size.x);
    if (!appendage_.IsTwoSided()) return {u, Fraction(onSheet.y - min_.y, size.y)};
    // The second coordinate falls with the distance from the corner of greatest y and least z. In
    // a box of 3 by 4, a point 3 below and 4 across has distance 5 of 5 and gets 0.
    return {u, 1 - Fraction(Vector2(max_.y - onSheet.y, onSheet.z - min_.z).Magnitude(), Vector2(size.y, size.z).Magnitude())};
}

/// Joins a point, given by its vertex on the first side, to the point before it and to the same two of the ring before.
void AppendageGrid::AddQuad(int vertex, int ringSize) {
    // With 3 points on two sides a ring has 6 vertices. Vertex 8 is then joined to 6 beside it and
    // to 2 and 0 in the ring before, and its opposite 9 to 7, 3 and 1. The opposite windings turn
    // the two sheets away from each other.
    auto add = [&](int current, int previous, Winding winding) {
        builder_.AddTriangle(previous, current - ringSize, previous - ringSize, winding);
        builder_.AddTriangle(previous, current, current - ringSize, winding);
    };
    if (appendage_.IsTwoSided()) {
        add(vertex + 1, vertex - 1, Winding::AsGiven);
        add(vertex, vertex - 2, Winding::Reversed);
    } else {
        add(vertex, vertex - 1, appendage_.kind == AppendageKind::Anal ? Winding::Reversed : Winding::AsGiven);
    }
}

void AppendageGrid::AddRootSkirt() {
    AddSkirt(firstSide_, appendage_.IsTwoSided() ? Winding::Reversed : Winding::AsGiven);
    // A one-sided appendage has no root vertices on its second side, so this call adds nothing for
    // it.
    AddSkirt(secondSide_, Winding::AsGiven);
}

void AppendageGrid::AddSkirt(const Side& side, Winding winding) {
    auto inwards = appendage_.spine.DirectionAt(0) * -SkirtDepth;
    for (std::size_t i = 0; i < side.root.size(); ++i) {
        int root = side.root[i].index;
        // The copy keeps the root's texture coordinates and the body normal that AddRings has set,
        // so the skirt is shaded like the skin it enters.
        auto vertex = builder_.GetVertex(root);
        vertex.position += inwards;
        int hem = builder_.AddVertex(vertex, weights_.WeightForVertex(vertex, BoneCode::Appendage, &appendage_, 0));
        surface_.RecordBlendDelta(builder_, vertex, hem);
        if (i == 0) continue;
        // Hem vertices are added one after another with nothing in between, so hem - 1 belongs to
        // the root vertex before.
        builder_.AddTriangle(root, hem, hem - 1, winding);
        builder_.AddTriangle(root, hem - 1, side.root[i - 1].index, winding);
    }
}

}
