/*
 * Adds to the abstract body surface what needs only its level functions and the design's bulge.
 * Points of the side view are turned into levels and then into vertices. Bulge deltas are worked
 * out from a position alone and stored in the builder by vertex index, so a vertex must be
 * recorded at most once.
 */
#include "genome/body/BodySurface.h"
#include "base/Numbers.h"
#include "genome/FishDesign.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

using engine::Vector3;

namespace {

void AddDelta(BlendDeltas& deltas, int index, const Vector3& delta) {
    // `emplace` leaves an existing entry untouched, so a second delta for an index throws and does
    // not overwrite the first.
    if (!deltas.emplace(index, delta).second) throw DuplicateKeyError("Vertex " + std::to_string(index) + " has a blend delta already.");
}

}

std::vector<MeshVertex> BodySurface::VerticesAtLevels(float x, std::span<const float> levels) const {
    std::vector<MeshVertex> vertices;
    for (float level : levels) vertices.push_back(VertexAtLevel(x, level));
    return vertices;
}

MeshVertex BodySurface::VertexAt(float x, float y) const {
    auto vertex = VertexAtLevel(x, LevelAtPoint(x, y));
    // The level is clamped, so beside the body the vertex would land on the outline; its y is put
    // back to the one asked for.
    vertex.position.y = y;
    return vertex;
}

std::optional<Vector3> BodySurface::BlendDeltaAt(const Vector3& position) const {
    auto& bulge = design_->bulge;
    float along = 0;
    auto axisPoint = Vector3(bulge.segment.ClosestPoint(Vector2(position), along));
    // y grows downwards here, so this drops positions above the axis as well as those past its
    // ends.
    if (along < 0 || along > 1 || position.y < axisPoint.y) return std::nullopt;

    // The tube is widest at the middle of its axis and closes at both ends.
    auto tube = bulge.size * std::sqrt(std::max(std::sin(along * engine::Mathf::PI), 0.0f));
    auto fromAxis = position - axisPoint;
    bool isInside = Vector2(fromAxis).Magnitude() <= tube.x && std::abs(fromAxis.z) <= tube.y;
    float distance = fromAxis.Magnitude();
    // A position exactly on the axis has no direction to be pushed in, and would divide by zero
    // below.
    if (!isInside || distance == 0) return std::nullopt;

    // The unit direction is stretched to the tube's radii, then the position is taken off. With
    // the axis at y = 10, a radius of 4 and a point straight below at 11, the wall is at 14 and
    // the move is 3.
    auto toWall = Vector3::Scale(fromAxis / distance, {tube.x, tube.x, tube.y}) + axisPoint - position;
    // Deltas have y pointing up, so that 3 becomes -3; a move towards the back is cut to 0.
    return Vector3(toWall.x, toWall.y >= 0 ? -toWall.y : 0, toWall.z);
}

void BodySurface::RecordBlendDelta(PartMeshBuilder& builder, const MeshVertex& vertex, int index, DeltaFor target) const {
    RecordBlendDeltaScaled(builder, vertex.position, index, 1, target);
}

void BodySurface::RecordBlendDeltaScaled(PartMeshBuilder& builder, const Vector3& position, int index, float amount,
                                         DeltaFor target) const {
    if (ApproxEqual(amount, 0.0f)) return;
    auto delta = BlendDeltaAt(position);
    if (!delta) return;
    AddDelta(builder.bulgeDeltas, index, *delta * amount);
    // The copy on the back takes the same delta, so the two faces move together; `index + 1` must
    // be that copy.
    if (target == DeltaFor::VertexAndBack) AddDelta(builder.bulgeDeltas, index + 1, *delta * amount);
}

}
