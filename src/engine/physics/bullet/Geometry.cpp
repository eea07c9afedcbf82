#include "engine/physics/bullet/Geometry.h"
#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btTriangleMesh.h>
#include <LinearMath/btConvexHullComputer.h>
#include <vector>

namespace engine::bullet {

namespace {

/// The skin within which Bullet finds contacts cheaply. It adds to a hull's size and rounds a box's edges.
constexpr btScalar Margin = 0.01;
/// A hull counts as flat below this fraction of its diagonal's cube.
constexpr btScalar FlatVolumeShare = 1e-5;

struct TriangleMeshGeometry : Geometry {
    btTriangleMesh triangles;
};

std::unique_ptr<Geometry> Solid(std::unique_ptr<btCollisionShape> shape, const btTransform& offset, const MassMoments& moments) {
    auto geometry = std::make_unique<Geometry>();
    geometry->shape = std::move(shape);
    geometry->offset = offset;
    geometry->moments = moments;
    return geometry;
}

btScalar Extent(btScalar length) { return std::max(std::abs(length), MinExtent); }

MassMoments HullMoments(const btConvexHullComputer& hull, const btConvexHullShape& shape) {
    auto corners = shape.getUnscaledPoints();
    MassMoments moments;
    for (int face = 0; face < hull.faces.size(); ++face) {
        auto first = &hull.edges[hull.faces[face]];
        auto pivot = first->getSourceVertex();
        for (auto edge = first->getNextEdgeOfFace(); edge->getTargetVertex() != pivot; edge = edge->getNextEdgeOfFace())
            moments += MassMoments::OfTetrahedron(corners[pivot], corners[edge->getSourceVertex()], corners[edge->getTargetVertex()]);
    }
    auto box = BoundsOf({&shape, btTransform::getIdentity()});
    auto size = box.max - box.min;
    if (moments.Volume() > FlatVolumeShare * size.length2() * size.length()) return moments;
    return MassMoments::OfBox(size / 2).Transformed(Translation(box.min + size / 2));
}

}

btBoxShape BoxShape(const btVector3& halfExtents) {
    btBoxShape box({Extent(halfExtents.x()), Extent(halfExtents.y()), Extent(halfExtents.z())});
    box.setMargin(std::min(box.getMargin(), Margin));
    return box;
}

btTransform CapsulePose(const btVector3& center, const btVector3& axis) {
    if (axis.fuzzyZero()) return Translation(center);
    return btTransform(shortestArcQuat(UnitVector(1), (axis.y() < 0 ? -axis : axis).normalized()), center);
}

std::unique_ptr<Geometry> BoxGeometry(const btVector3& center, const btVector3& halfExtents) {
    auto box = BoxShape(halfExtents);
    return Solid(std::make_unique<btBoxShape>(box), Translation(center), MassMoments::OfBox(box.getHalfExtentsWithMargin()));
}

std::unique_ptr<Geometry> SphereGeometry(const btVector3& center, btScalar radius) {
    radius = Extent(radius);
    return Solid(std::make_unique<btSphereShape>(radius), Translation(center), MassMoments::OfCapsule(radius, 0));
}

std::unique_ptr<Geometry> CapsuleGeometry(const btVector3& center, const btVector3& axis, btScalar radius, btScalar height) {
    radius = Extent(radius);
    auto length = std::abs(height) - 2 * radius;
    if (length < MinExtent) return SphereGeometry(center, radius);
    return Solid(std::make_unique<btCapsuleShape>(radius, length), CapsulePose(center, axis), MassMoments::OfCapsule(radius, length));
}

std::unique_ptr<Geometry> HullGeometry(std::span<const Vector3> points, const Vector3& scale) {
    if (points.empty()) return nullptr;
    std::vector<btVector3> scaled;
    for (auto& point : points) scaled.push_back(ToBullet(point) * ToBullet(scale));
    btConvexHullComputer hull;
    hull.compute(&scaled[0][0], sizeof(btVector3), int(scaled.size()), 0, 0);

    auto shape = std::make_unique<btConvexHullShape>();
    // the computer's own vertices are rounded to a grid
    for (int i = 0; i < hull.vertices.size(); ++i) shape->addPoint(scaled[std::size_t(hull.original_vertex_index[i])], false);
    shape->setMargin(Margin);
    shape->recalcLocalAabb();
    auto moments = HullMoments(hull, *shape);
    return Solid(std::move(shape), btTransform::getIdentity(), moments);
}

std::unique_ptr<Geometry> TriangleGeometry(std::span<const Vector3> vertices, std::span<const std::int32_t> indices, const Vector3& scale) {
    if (indices.empty()) return nullptr;
    auto geometry = std::make_unique<TriangleMeshGeometry>();
    auto corner = [&](std::size_t i) { return ToBullet(vertices[std::size_t(indices[i])]) * ToBullet(scale); };
    auto isMirrored = scale.x * scale.y * scale.z < 0;
    for (std::size_t i = 0; i < indices.size(); i += 3)
        geometry->triangles.addTriangle(corner(i), corner(isMirrored ? i + 2 : i + 1), corner(isMirrored ? i + 1 : i + 2));
    geometry->shape = std::make_unique<btBvhTriangleMeshShape>(&geometry->triangles, false);
    return geometry;
}

}
