/*
 * Covers a grown tree with tubes, caps, leaves and prism colliders, and scales it to the wanted
 * height. `BuildMesh` runs the steps in a fixed order on shared vertex lists: the root's bottom,
 * then the segments in the order of growth, so that each finds the `Joint` of its parent already
 * stored. Tubes and leaf anchors are made in the units of growth until `FitToHeight` converts
 * them. Leaves come after it, at their final size, and so don't count towards the height.
 */
#include "models/branches/BranchModelBuilder.h"
#include "models/mesh/PrismMesh.h"

namespace game {

using namespace engine;

namespace {

constexpr float FullSize = 30;
constexpr int MinRingPoints = 3;
constexpr float FullTurn = 2 * Mathf::PI;

Quaternion UpTowards(const Vector3& direction) { return Quaternion::FromToRotation(Vector3::up, direction); }

}

BranchModel BranchModelBuilder::BuildMesh(const BranchSettings& settings, float height, SubtractiveRandom& random) {
    BranchModelBuilder builder(settings, height, random);
    builder.AddRootBottom();
    for (auto& segment : builder.structure_.Segments()) builder.AddSegment(segment);
    // `FitToHeight` also moves the tubes, so it must run even when there are no leaves. At half of
    // full size the leaves grow by 1 + 0.8 * 0.5 = 1.4.
    auto leafSize = builder.FitToHeight() * (settings.leafSize * (1 + 0.8f * builder.smallness_));
    if (settings.leafMesh) {
        for (auto& anchor : builder.leaves_) builder.AddLeaf(anchor, leafSize);
    }
    return builder.Finish();
}

// Members are initialised in the order of their declaration, which matters here: `smallness_`
// feeds `steps_`, and `steps_` limits the structure. At a height of 12 `smallness_` is 0.6, and 5
// growth steps become 0.52 * 5 = 2.6, rounded up to 3.
BranchModelBuilder::BranchModelBuilder(const BranchSettings& settings, float height, SubtractiveRandom& random)
    : settings_(settings),
      random_(random),
      smallness_(1 - Mathf::Clamp01(height / FullSize)),
      steps_(Mathf::CeilToInt((1 - 0.8f * smallness_) * float(settings.growthSteps))),
      sides_(std::max(settings.radialSegments, MinRingPoints)),
      tubeRing_(UnitRing(sides_, sides_ + 1)),
      structure_(settings, random, steps_),
      size_(0, height, 0) {}

void BranchModelBuilder::AddRootBottom() {
    auto& root = structure_.Segments().front();
    Ring bottom{.centre = root.start, .rotation = UpTowards(root.direction), .radius = settings_.baseRadius, .v = RandomRange(0, 1)};
    AddRing(bottom, true);
    // The indices count from 0, so this must be the first ring. The fan runs on to the seam's last
    // point, since jitter moves it off the first.
    for (int k = 2; k <= sides_; ++k) tubeTriangles_.insert(tubeTriangles_.end(), {0, k, k - 1});
    joints_.push_back({.v = bottom.v, .colliderRing = ColliderRing(root.start, root.direction, bottom.radius)});
}

void BranchModelBuilder::AddSegment(const BranchSegment& segment) {
    auto radiusAt = [&](int depth) {
        return Mathf::Lerp(settings_.baseRadius, settings_.tipRadius, float(depth) / float(std::max(steps_, 1)));
    };
    auto startRadius = radiusAt(segment.depth - 1);
    // A tip tapers on to twice its depth, so a branch that stops early still ends thin. With 5
    // steps and radii from 1 to 0.5, a segment of depth 2 ends at 0.8, but a tip of that depth at
    // 0.6.
    auto endRadius = radiusAt(segment.IsTip() ? 2 * segment.depth : segment.depth);
    auto spacing = settings_.ringSpacing * (1 + 1.2f * smallness_);
    // A length of 10 with a spacing of 1.6 gives 7 rings; a spacing of zero or less gives one.
    auto ringCount = spacing > 0 ? std::max(Mathf::CeilToInt(segment.length / spacing), 1) : 1;

    // Valid only until the push at the end, which may reallocate `joints_`.
    auto& below = JointBelow(segment);
    auto previous = below.firstVertex;
    Ring ring;
    // Starts at 1 because the ring at t = 0 already exists: it is the joint's, which siblings
    // share.
    for (int i = 1; i <= ringCount; ++i) {
        auto t = float(i) / float(ringCount);
        auto radius = Mathf::Lerp(startRadius, endRadius, t);
        // `v` grows by the length over the circumference, which keeps the texture's proportions on
        // thin branches, and it goes on from the joint below.
        ring = {.centre = segment.PointAt(t),
                .rotation = UpTowards(segment.TangentAt(t)),
                .radius = radius,
                .v = t * segment.length / (radius * FullTurn) + below.v};
        auto current = AddRing(ring, i > 1 && i < ringCount);
        JoinRings(previous, current);
        AddLeafAnchors(ring);
        previous = current;
    }
    if (segment.IsTip()) AddCap(segment, ring, previous);
    // Tips get a joint too, because `JointBelow` and `Finish` look joints up by the segment's
    // index + 1.
    joints_.push_back({previous, ring.v, ColliderRing(segment.end, segment.AverageDirection(), endRadius)});
}

int BranchModelBuilder::AddRing(const Ring& ring, bool jittered) {
    auto first = int(vertices_.size());
    for (int k = 0; k <= sides_; ++k) {
        auto normal = ring.rotation * tubeRing_[std::size_t(k)];
        auto position = ring.centre + normal * ring.radius;
        if (jittered) position += RandomJitter();
        AddVertex(position, normal, {float(k) / float(sides_), ring.v, 1, 0}, Color::white);
    }
    return first;
}

/// With an apex, the upper ring is closed as well. The first column bridges the seam, which jitter pulls open.
void BranchModelBuilder::JoinRings(int lower, int upper, std::optional<int> apex) {
    for (int k = 0; k <= sides_; ++k) {
        auto left = k > 0 ? k - 1 : sides_;
        tubeTriangles_.insert(tubeTriangles_.end(), {upper + left, lower + k, upper + k, upper + left, lower + left, lower + k});
        if (apex) tubeTriangles_.insert(tubeTriangles_.end(), {upper + left, upper + k, *apex});
    }
}

void BranchModelBuilder::AddLeafAnchors(const Ring& ring) {
    // Drawn even without leaves, so `leavesPerRing` doesn't change the shape of the tubes.
    auto angle = RandomRange(0, FullTurn);
    for (int i = 0; i < settings_.leavesPerRing; ++i) {
        auto normal = ring.rotation * Vector3(std::sin(angle), 0, std::cos(angle));
        leaves_.push_back({ring.centre + normal * ring.radius, normal});
        angle += FullTurn / float(settings_.leavesPerRing);
    }
}

void BranchModelBuilder::AddCap(const BranchSegment& tip, const Ring& last, int lastVertex) {
    auto rise = last.radius * 0.5f;
    auto radius = last.radius * 0.66f;
    Ring cap{
        .centre = tip.end + tip.direction * rise, .rotation = last.rotation, .radius = radius, .v = rise / (radius * FullTurn) + last.v};
    auto capVertex = AddRing(cap, false);
    // The apex is passed as the index it is about to get, so its `AddVertex` must follow at once.
    JoinRings(lastVertex, capVertex, int(vertices_.size()));
    AddVertex(tip.end + tip.direction * last.radius * 0.8f, tip.direction, {0.5f, cap.v + 0.1f, 1, 0}, Color::white);
}

void BranchModelBuilder::AddVertex(const Vector3& position, const Vector3& normal, const Vector4& uv, const Color& colour) {
    vertices_.push_back(position);
    normals_.push_back(normal);
    uvs_.push_back(uv);
    colours_.push_back(colour);
}

std::vector<Vector3> BranchModelBuilder::ColliderRing(const Vector3& centre, const Vector3& direction, float radius) const {
    auto count = std::max(settings_.colliderRingPoints, MinRingPoints);
    auto rotation = UpTowards(direction);
    auto ring = UnitRing(count, count);
    for (auto& point : ring) point = rotation * point * radius * settings_.colliderRadiusFactor + centre;
    return ring;
}

const BranchModelBuilder::Joint& BranchModelBuilder::JointBelow(const BranchSegment& segment) const {
    return joints_[segment.parent ? std::size_t(segment.parent->index) + 1 : 0];
}

float BranchModelBuilder::FitToHeight() {
    auto min = vertices_.front();
    auto max = min;
    for (auto& vertex : vertices_) {
        min = Vector3::Min(min, vertex);
        max = Vector3::Max(max, vertex);
    }
    // A tree 50 units tall gets the factor 0.4 for a height of 20. It is the same on all axes, so
    // the normals need no change.
    auto factor = size_.y / (max.y - min.y);
    size_.x = (max.x - min.x) * factor;
    size_.z = (max.z - min.z) * factor;

    auto centre = (min + max) * 0.5f;
    auto fit = [&](Vector3& point) { point = (point - centre) * factor; };
    std::ranges::for_each(vertices_, fit);
    // Anchors and collider rings must follow the tubes, or leaves and colliders would come loose
    // from them.
    std::ranges::for_each(leaves_, fit, &BranchLeaf::position);
    for (auto& joint : joints_) std::ranges::for_each(joint.colliderRing, fit);
    return factor;
}

void BranchModelBuilder::AddLeaf(const BranchLeaf& anchor, float size) {
    // Braces evaluate their parts from left to right, which fixes the order of the draws.
    Vector3 tilt{RandomRange(-45, 0), 0, RandomRange(0, 360)};
    auto rotation = Quaternion::LookRotation(anchor.normal) * Quaternion::Euler(tilt);
    auto scale = Vector3{RandomRange(0.8f, 1.9f), RandomRange(0.8f, 1.9f), RandomRange(1, 1.3f)} * size;

    auto& leaf = *settings_.leafMesh;
    auto first = int(vertices_.size());
    for (std::size_t i = 0; i < leaf.Vertices().size(); ++i) {
        auto& point = leaf.Vertices()[i];
        auto& uv = leaf.UVs(0).at(i);
        Color colour{RandomRange(0.9f, 1), RandomRange(0.9f, 1), RandomRange(0.9f, 1), Mathf::Clamp01(point.z - 1)};
        auto position = anchor.position + Vector3::Scale(scale, rotation * point);
        AddVertex(position, rotation * leaf.Normals().at(i), {uv.x, uv.y, 1, scale.x}, colour);
    }
    for (int part = 0; part < leaf.SubMeshCount(); ++part) {
        for (auto index : leaf.Triangles(part)) leafTriangles_.push_back(first + index);
    }
}

BranchModel BranchModelBuilder::Finish() const {
    BranchModel model{.mesh = New<Mesh>(), .colliders = {}, .size = size_};
    model.mesh->SetSubMeshCount(2);
    model.mesh->SetVertices(vertices_);
    model.mesh->SetNormals(normals_);
    model.mesh->SetUVs(0, uvs_);
    model.mesh->SetColors(colours_);
    model.mesh->SetTriangles(tubeTriangles_, 0);
    model.mesh->SetTriangles(leafTriangles_, 1);
    // Tangents are derived from normals and texture coordinates, so both must be set before.
    model.mesh->RecalculateTangents();
    for (auto& segment : structure_.Segments()) {
        auto& end = joints_[std::size_t(segment.index) + 1];
        model.colliders.push_back(BuildPrismMesh(JointBelow(segment).colliderRing, end.colliderRing));
    }
    return model;
}

Vector3 BranchModelBuilder::RandomJitter() {
    // Normalising leaves only the direction to chance; the distance is `jitter`, in the units
    // before `FitToHeight`.
    return Vector3{RandomRange(-1, 1), RandomRange(-1, 1), RandomRange(-1, 1)}.Normalized() * settings_.jitter;
}

}
