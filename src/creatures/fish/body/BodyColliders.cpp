#include "creatures/fish/body/BodyColliders.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/BodyChain.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/GameObject.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

namespace {

constexpr int FlankPoints = 4;
constexpr float TailHalfThickness = 0.1f;   ///< in design units

/// A closed shape in design space: two rings with equally many points, and a point that closes each end.
struct Hull {
    Vector3 frontCap;
    std::vector<Vector3> frontRing;
    std::vector<Vector3> backRing;
    Vector3 backCap;
};

/// Returns the points down one flank and up the other.
std::vector<Vector3> RingAt(const BodySurface& shape, float x) {
    std::vector<Vector3> ring;
    for (int point = 0; point < FlankPoints; ++point) ring.push_back(shape.VertexAtLevel(x, float(point) / (FlankPoints - 1)).position);
    for (std::size_t point = FlankPoints - 2; point > 0; --point) ring.push_back(Vector3::Scale(ring[point], {1, 1, -1}));
    return ring;
}

float MidHeight(const std::vector<Vector3>& ring) { return (ring.front().y + ring[FlankPoints - 1].y) / 2; }

Hull HeadHull(const BodySurface& shape, float headEnd) {
    return {.frontCap = {}, .frontRing = RingAt(shape, headEnd / 2), .backRing = RingAt(shape, headEnd), .backCap = {headEnd, 0, 0}};
}

/// The front cap reaches `overlap` into the piece before, so that a bend opens no gap. A slice that ends the body ends flat.
Hull SliceHull(const BodySurface& shape, float from, float to, float overlap, bool endsBody) {
    auto front = RingAt(shape, from);
    auto back = RingAt(shape, to);
    if (endsBody)
        for (auto& point : back) point.z = 0;
    return {.frontCap = {from - overlap, MidHeight(front), 0}, .frontRing = front, .backRing = back, .backCap = {to, MidHeight(back), 0}};
}

/// A thin plate from the body's end to the fin's tips.
Hull TailHull(const Outline2D& side, const Outline2D& fin) {
    auto edge = [](const Vector2& top, const Vector2& bottom) {
        Vector3 half(0, 0, TailHalfThickness);
        return std::vector{Vector3(top) - half, Vector3(bottom) - half, Vector3(bottom) + half, Vector3(top) + half};
    };
    auto root = edge(side.LastPoint(), side.FirstPoint());
    auto tips = edge({fin.Max().x, fin.Min().y}, fin.Max());
    return {.frontCap = (root[0] + root[2]) / 2, .frontRing = root, .backRing = tips, .backCap = (tips[0] + tips[2]) / 2};
}

Ref<Mesh> ToMesh(const Hull& hull, const BodyPlacement& placement, const Vector3& origin) {
    auto vertices = hull.frontRing;
    vertices.insert(vertices.end(), hull.backRing.begin(), hull.backRing.end());
    vertices.insert(vertices.end(), {hull.frontCap, hull.backCap});
    for (auto& vertex : vertices) vertex = placement.ToBody(vertex) - origin;

    int count = int(hull.frontRing.size());
    int frontCap = 2 * count;
    int backCap = frontCap + 1;
    std::vector<std::int32_t> triangles;
    for (int point = 0; point < count; ++point) {
        int next = (point + 1) % count;
        triangles.insert(triangles.end(), {frontCap, point, next});
        triangles.insert(triangles.end(), {point, count + point, count + next});
        triangles.insert(triangles.end(), {point, count + next, next});
        triangles.insert(triangles.end(), {backCap, count + next, count + point});
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}

Ref<Collider> AddConvexCollider(Transform& carrier, const Hull& hull, const BodyPlacement& placement) {
    auto collider = carrier.GetGameObject().AddComponent<MeshCollider>();
    collider->SetConvex(true);
    collider->SetSharedMesh(ToMesh(hull, placement, carrier.Position()));
    collider->sharedMaterial = RenderManager::Instance()->defaultPhysicMaterial;
    return collider;
}

}

std::vector<Ref<Collider>> BuildBodyColliders(const BodyChain& chain, const CreatureBuildData& build) {
    std::vector<Ref<Collider>> colliders;
    auto add = [&](Transform& carrier, const Hull& hull) {
        auto collider = AddConvexCollider(carrier, hull, build.placement);
        for (auto& earlier : colliders) Physics::IgnoreCollision(*earlier, *collider);
        colliders.push_back(collider);
    };

    float headEnd = build.design.headEnd;
    add(chain.Root(), HeadHull(build.shape, headEnd));

    auto slices = chain.Segments().size() - 1;
    float length = (100 - headEnd) / float(slices);
    for (std::size_t slice = 0; slice < slices; ++slice) {
        bool endsBody = slice + 1 == slices;
        float from = headEnd + float(slice) * length;
        float overlap = (slice == 0 ? headEnd : length) / 2;
        add(*chain.Segments()[slice].transform, SliceHull(build.shape, from, endsBody ? 100 : from + length, overlap, endsBody));
    }

    auto tails = build.design.GetPartsWithFlags(FinKind::Caudal);
    if (!tails.empty()) add(chain.GetTailTransform(), TailHull(build.design.sideOutline, tails.front()->outline));
    return colliders;
}

}
