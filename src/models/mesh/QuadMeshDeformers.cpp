// The operations that move vertices directly.
#include "engine/math/Matrix4x4.h"
#include "engine/math/Quaternion.h"
#include "models/mesh/QuadMesh.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

// Changes vertices in place and leaves the edges and faces as they are, so indices keep their
// meaning. Where a result depends on the whole selection, such as a centre, a highest place or a
// range of heights, a first pass measures it and a second one moves the vertices, so that their
// order doesn't matter. The operations on an edge or a face, the chip and the twist also clear
// `normalsValid_`, which `RecalculateNormals` goes by.
void Move(QuadVertex& vertex, const Vector3& offset, const Vector3& secondOffset) {
    vertex.position += offset;
    vertex.secondPosition += secondOffset;
}

void ScaleAbout(Vector3& position, const Vector3& pivot, const Vector3& factor) {
    position = pivot + Vector3::Scale(position - pivot, factor);
}

/// Returns the new extents.
Vector3 Fit(std::span<QuadVertex> vertices, Vector3 QuadVertex::*channel, float scale) {
    // Needs at least one vertex, since both bounds start from the first.
    auto min = vertices.front().*channel;
    auto max = min;
    Vector3 sum;
    for (auto& vertex : vertices) {
        min = Vector3::Min(min, vertex.*channel);
        max = Vector3::Max(max, vertex.*channel);
        sum += vertex.*channel;
    }
    auto size = max - min;
    float largest = std::max({size.x, size.y, size.z});
    // Vertices that share one place give nothing to divide by, so they stay where they are.
    if (largest == 0) return size;
    // The largest axis sets one factor for all three, which keeps the proportions: extents (2, 4,
    // 1) at scale 8 give the factor 2 and return as (4, 8, 2).
    float factor = scale / largest;
    auto mean = sum / float(vertices.size());
    for (auto& vertex : vertices) vertex.*channel = (vertex.*channel - mean) * factor;
    return size * factor;
}

}

void QuadMesh::MoveEdge(int edge, const Vector3& offset, const Vector3& secondOffset) {
    for (int end : {Edge(edge).a, Edge(edge).b}) Move(vertices_[end], offset, secondOffset);
    normalsValid_ = false;
}

void QuadMesh::MoveFace(int face, const Vector3& offset, const Vector3& secondOffset) {
    for (int corner : Face(face).corners) Move(vertices_[corner], offset, secondOffset);
    normalsValid_ = false;
}

void QuadMesh::ScaleFace(int face, const Vector3& factor, const Vector3& secondFactor) {
    // Both centres are taken before the loop, because each corner that moves would shift the mean.
    auto centre = FaceCentre(Face(face));
    auto secondCentre = MeanOf(Face(face), &QuadVertex::secondPosition);
    for (int corner : Face(face).corners) {
        ScaleAbout(vertices_[corner].position, centre, factor);
        ScaleAbout(vertices_[corner].secondPosition, secondCentre, secondFactor);
    }
    normalsValid_ = false;
}

void QuadMesh::ChipOff(int vertex, const Vector3& direction, float reach, float depth) {
    constexpr float Flatness = 0.88f;     // a break keeps a little of the shape that it went through
    constexpr float SharpShare = 0.82f;   // of the reach; from there on the break runs out, and leaves no spikes at its rim
    // A copy, because the vertex itself may sink in the second loop while distances are still
    // measured from its old place.
    const auto middle = Vertex(vertex).position;
    std::vector<int> near;
    float highest = -Mathf::Infinity;
    for (int i = 0; i < VertexCount(); ++i) {
        if (Vector3::Distance(vertices_[i].position, middle) > reach) continue;
        near.push_back(i);
        highest = std::max(highest, Vector3::Dot(vertices_[i].position, direction));
    }
    for (int i : near) {
        auto& at = vertices_[i];
        float excess = Vector3::Dot(at.position, direction) - (highest - depth);
        // What lies at or below the new level stays, so nothing is ever raised.
        if (excess <= 0) continue;
        // With reach 1 and depth 0.1, a vertex at the highest place sinks by 0.088 if it is within
        // 0.82 of the middle. At distance 0.91 the share is halved to 0.44, and at 1 it is 0.
        float share = Flatness * (1 - Mathf::InverseLerp(SharpShare * reach, reach, Vector3::Distance(at.position, middle)));
        Move(at, direction * (-share * excess), direction * (-share * excess));
    }
    normalsValid_ = false;
}

void QuadMesh::Twist(const Vector3& origin, const Vector3& axis, float angleDegrees) {
    normalsValid_ = false;
    auto direction = axis.Normalized();
    auto heightOf = [&](const QuadVertex& vertex) { return Vector3::Dot(vertex.position - origin, direction); };
    float lowest = Mathf::Infinity;
    float highest = -Mathf::Infinity;
    for (auto& vertex : vertices_) {
        lowest = std::min(lowest, heightOf(vertex));
        highest = std::max(highest, heightOf(vertex));
    }
    // Holds for a flat mesh, which has no range to share the angle over, and for an empty one,
    // whose bounds are still infinite.
    if (lowest >= highest) return;
    for (auto& vertex : vertices_) {
        // With heights from 0 to 4 and an angle of 90 degrees, a vertex at height 1 turns by 22.5.
        float share = Mathf::InverseLerp(lowest, highest, heightOf(vertex));
        vertex.position = Quaternion::AngleAxis(angleDegrees * share, direction) * vertex.position;
    }
}

void QuadMesh::ScaleVertices(const Vector3& pivot, const Vector3& factor, std::span<const int> indices, bool alsoSecond) {
    // An index that is listed twice is scaled twice.
    for (int index : indices) {
        ScaleAbout(Vertex(index).position, pivot, factor);
        if (alsoSecond) ScaleAbout(Vertex(index).secondPosition, pivot, factor);
    }
}

void QuadMesh::BendVertices(const Vector3& pivot, float yawDegrees, float bendDegrees, std::span<const int> indices) {
    constexpr float SmallestBend = 0.00001f;
    if (std::abs(bendDegrees) < SmallestBend) return;
    // The yaw turns the positions first, and the pivot is subtracted from the turned ones.
    auto toLocal = Matrix4x4::TRS(-pivot, Quaternion::Euler(0, yawDegrees, 0), Vector3::one);
    // Keeps the unbent places. All indices are checked before anything moves, and one that is
    // listed twice is still bent once.
    std::vector<Vector3> locals;
    float lowest = Mathf::Infinity;
    float highest = -Mathf::Infinity;
    for (int index : indices) {
        auto local = locals.emplace_back(toLocal.MultiplyPoint3x4(Vertex(index).position));
        lowest = std::min(lowest, local.y);
        highest = std::max(highest, local.y);
    }
    if (lowest >= highest) return;

    auto fromLocal = toLocal.Inverse();
    float height = highest - lowest;
    float bend = bendDegrees * Mathf::Deg2Rad;
    // The height becomes the length of the arc. A negative bend makes the radius negative, which
    // bends to the other side.
    float radius = height / bend;
    for (std::size_t i = 0; i < indices.size(); ++i) {
        float angle = locals[i].y / height * bend;
        float reach = locals[i].x + radius;
        // With heights from 0 to 2 and a bend of 90 degrees the radius is 1.273, and the local
        // point (0, 2) goes to (-1.273, 1.273). Points at local height 0 stay.
        vertices_[indices[i]].position =
            fromLocal.MultiplyPoint3x4({std::cos(angle) * reach - radius, std::sin(angle) * reach, locals[i].z});
    }
}

void QuadMesh::BendAll(const Vector3& pivot, float yawDegrees, float bendDegrees) {
    std::vector<int> all(vertices_.size());
    std::iota(all.begin(), all.end(), 0);
    BendVertices(pivot, yawDegrees, bendDegrees, all);
}

Vector3 QuadMesh::FitToScale(float scale) {
    if (vertices_.empty()) return {};
    Fit(vertices_, &QuadVertex::secondPosition, scale);
    return Fit(vertices_, &QuadVertex::position, scale);
}

}
