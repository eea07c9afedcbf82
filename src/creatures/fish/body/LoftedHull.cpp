/*
 * Turns a stretch of a fish's body surface into a convex mesh collider. Around samples a ring of
 * points at either end and closes each with a middle point; AddCollider then has ToMesh place
 * these points on the carrier and join them with triangles. The hull itself stays in design space,
 * and only the mesh is in the carrier's.
 */
#include "creatures/fish/body/LoftedHull.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/GameObject.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

static std::vector<Vector3> RingAt(const BodySurface& surface, float x, int flankPoints) {
    std::vector<Vector3> ring;
    for (int point = 0; point < flankPoints; ++point)
        ring.push_back(surface.VertexAtLevel(x, float(point) / float(flankPoints - 1)).position);
    // Walks back up the other flank. The first and last flank points lie on the middle plane and
    // are not mirrored, or they would appear twice: 4 flank points give a ring of 4 + 2 = 6.
    for (auto point = std::size_t(flankPoints) - 2; point > 0; --point) ring.push_back(Vector3::Scale(ring[point], {1, 1, -1}));
    return ring;
}

static Ref<Mesh> ToMesh(const LoftedHull& hull, const BodyPlacement& placement, const Vector3& origin) {
    auto vertices = hull.frontRing;
    vertices.insert(vertices.end(), hull.backRing.begin(), hull.backRing.end());
    vertices.insert(vertices.end(), {hull.frontCap, hull.backCap});
    // Only the origin is subtracted, with no rotation, so the carrier's axes must be parallel to
    // the body's.
    for (auto& vertex : vertices) vertex = placement.ToBody(vertex) - origin;

    int count = int(hull.frontRing.size());
    // The vertices are the front ring, the back ring and the two caps: with rings of 6, they start
    // at 0, 6, 12 and 13.
    int frontCap = 2 * count;
    int backCap = frontCap + 1;
    std::vector<std::int32_t> triangles;
    for (int point = 0; point < count; ++point) {
        int next = (point + 1) % count;
        triangles.insert(triangles.end(), {frontCap, point, next});
        triangles.insert(triangles.end(), {point, count + point, count + next});
        triangles.insert(triangles.end(), {point, count + next, next});
        // Runs round the ring the opposite way to the front cap's triangle, so that both ends face
        // outwards.
        triangles.insert(triangles.end(), {backCap, count + next, count + point});
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}

LoftedHull LoftedHull::Around(const BodySurface& surface, float from, float to, int flankPoints) {
    auto front = RingAt(surface, from, flankPoints);
    auto back = RingAt(surface, to, flankPoints);
    // The ring's first point lies on the back line, and the last of the flank on the belly line.
    auto middleOf = [&](const std::vector<Vector3>& ring) { return (ring.front().y + ring[std::size_t(flankPoints) - 1].y) / 2; };
    return {.frontCap = {from, middleOf(front), 0}, .frontRing = front, .backRing = back, .backCap = {to, middleOf(back), 0}};
}

Ref<Collider> LoftedHull::AddCollider(Transform& carrier, const BodyPlacement& placement, const Vector3& origin) const {
    auto collider = carrier.GetGameObject().AddComponent<MeshCollider>();
    collider->SetConvex(true);
    collider->SetSharedMesh(ToMesh(*this, placement, origin));
    collider->sharedMaterial = RenderManager::Instance()->defaultPhysicMaterial;
    return collider;
}

}
