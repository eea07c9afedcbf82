/*
 * Builds the gizmo's meshes from vertices and triangles computed around the z axis. Each builder
 * fills a `MeshArrays`, with `OnCircle` giving the points of rims and tubes, and `ToMesh` copies
 * the result into a new mesh. Indices count from the start of the whole array, so a part added to
 * an existing one, as the arrow's shaft is to its cone, needs the vertex count from before it.
 */
#include "editing/gizmo/GizmoMeshes.h"
#include "engine/assets/Mesh.h"

namespace game::GizmoMeshes {

using namespace engine;

namespace {

constexpr int TubeSides = 12;

struct MeshArrays {
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<std::int32_t> triangles;

    int Count() const { return int(vertices.size()); }
    void AddVertex(const Vector3& position, const Vector3& normal) {
        vertices.push_back(position);
        normals.push_back(normal);
    }
    void AddTriangle(int a, int b, int c) { triangles.insert(triangles.end(), {a, b, c}); }
    /// Closes one side of a prism. The centres of its two caps are followed by a pair of vertices for each side.
    void AddPrismSide(int firstCentre, int side, int sides) {
        // In a prism of 16 sides with its first centre at 0, side 1 has `own` 4 and `next` 6. Side
        // 15 has `own` 32, and its `next` wraps round to 2, which closes the prism.
        auto own = firstCentre + 2 + 2 * side;
        auto next = firstCentre + 2 + 2 * ((side + 1) % sides);
        AddTriangle(own, next, own + 1);
        AddTriangle(own + 1, next, next + 1);
        AddTriangle(own, firstCentre, next);
        AddTriangle(next + 1, firstCentre + 1, own + 1);
    }

    Ref<Mesh> ToMesh() const {
        auto mesh = New<Mesh>();
        mesh->SetVertices(vertices);
        // The two disc builders leave the normals empty, and their meshes get none.
        if (!normals.empty()) mesh->SetNormals(normals);
        mesh->SetTriangles(triangles);
        return mesh;
    }
};

/// Returns a point of the unit circle around z. Step 0 is at the top.
Vector3 OnCircle(int step, int steps) {
    // Step 0 gives (0, 1, 0), and a quarter of the steps gives (1, 0, 0).
    auto angle = float(step) * (2 * Mathf::PI / float(steps));
    return {std::sin(angle), std::cos(angle), 0};
}

MeshArrays BuildCone(const Vector3& baseCentre, float height, float radius) {
    constexpr int Centre = 0;
    constexpr int Tip = 1;
    constexpr int FirstOnRim = 2;
    MeshArrays cone;
    cone.AddVertex(baseCentre, Vector3::zero);
    // The length of a normal counts here: a radius of 2 pushes a vertex out by two widths. The tip
    // is pushed forwards in the same way, while the zero normal of the centre keeps it in place.
    cone.AddVertex(baseCentre + Vector3::forward * height, Vector3::forward * radius);
    for (int side = 0; side < TubeSides; ++side) {
        cone.AddVertex(baseCentre, OnCircle(side, TubeSides) * radius);
        auto next = FirstOnRim + (side + 1) % TubeSides;
        cone.AddTriangle(FirstOnRim + side, next, Tip);
        // The same edge in reverse order, joined to the centre, closes the base.
        cone.AddTriangle(next, FirstOnRim + side, Centre);
    }
    return cone;
}

}

Ref<Mesh> BuildConeMesh(const Vector3& baseCentre, float height, float radius) { return BuildCone(baseCentre, height, radius).ToMesh(); }

Ref<Mesh> BuildArrowMesh() {
    auto arrow = BuildCone(Vector3::forward, 0.25f, 2);
    // The cone has 2 + 12 vertices, so the shaft's first centre is vertex 14.
    auto shaft = arrow.Count();
    arrow.AddVertex(Vector3::zero, Vector3::zero);
    arrow.AddVertex(Vector3::forward, Vector3::zero);
    for (int side = 0; side < TubeSides; ++side) {
        arrow.AddVertex(Vector3::zero, OnCircle(side, TubeSides));
        arrow.AddVertex(Vector3::forward, OnCircle(side, TubeSides));
        // This may name vertices of the next side before they are added. That is fine, as the
        // indices are first used in `ToMesh`, after the loop.
        arrow.AddPrismSide(shaft, side, TubeSides);
    }
    return arrow.ToMesh();
}

Ref<Mesh> BuildQuadMesh() {
    constexpr float Side = 0.6f;
    MeshArrays quad;
    for (auto corner : {Vector3(0, 0), Vector3(0, Side), Vector3(Side, Side), Vector3(Side, 0)}) quad.AddVertex(corner, Vector3::zero);
    // The same two triangles in both windings, so that the square shows from either side.
    quad.triangles = {0, 1, 2, 0, 2, 3, 0, 2, 1, 0, 3, 2};
    return quad.ToMesh();
}

Ref<Mesh> BuildRingMesh() {
    constexpr int Segments = 48;
    // Rows and tube sides both run one step past the full circle and repeat their first vertices
    // there, so the indices below never have to wrap. That makes 49 rows of 13 vertices.
    constexpr int RowLength = TubeSides + 1;
    MeshArrays ring;
    for (int row = 0; row <= Segments; ++row) {
        auto outwards = OnCircle(row, Segments);
        for (int side = 0; side <= TubeSides; ++side) {
            auto own = ring.Count();
            auto around = OnCircle(side, TubeSides);
            ring.AddVertex(outwards, outwards * around.y + Vector3::forward * around.x);
            // The last row and the last side only supply vertices for the triangles before them.
            if (row == Segments || side == TubeSides) continue;
            ring.AddTriangle(own, own + RowLength, own + RowLength + 1);
            ring.AddTriangle(own, own + RowLength + 1, own + 1);
        }
    }
    return ring.ToMesh();
}

Ref<Mesh> BuildDiscColliderMesh(float halfHeight, float radius) {
    constexpr int Sides = 16;
    auto toFace = Vector3::forward * halfHeight;
    MeshArrays prism;
    prism.vertices = {toFace, -toFace};
    for (int side = 0; side < Sides; ++side) {
        auto rim = OnCircle(side, Sides) * radius;
        prism.vertices.insert(prism.vertices.end(), {rim + toFace, rim - toFace});
        prism.AddPrismSide(0, side, Sides);
    }
    return prism.ToMesh();
}

Ref<Mesh> BuildDiscMesh(float radius) {
    constexpr int Sides = 24;
    MeshArrays fan;
    fan.vertices = {Vector3::zero};
    for (int side = 0; side < Sides; ++side) {
        fan.vertices.push_back(OnCircle(side, Sides) * radius);
        fan.AddTriangle(1 + (side + 1) % Sides, 1 + side, 0);
    }
    std::vector<Vector2> uvs(fan.vertices.size());
    // Only the centre gets ones; the rim keeps the default coordinates.
    uvs.front() = Vector2::one;
    auto mesh = fan.ToMesh();
    mesh->SetUVs(0, uvs);
    return mesh;
}

}
