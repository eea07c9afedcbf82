/*
 * Checks the lines that mesh gizmos draw and the overlaps that a box probe logs. Each test works
 * on one object in the fixture, and DebugLines gathers what is drawn while it exists. The gizmos
 * differ in whether they look at children and in which space they draw, so positions are compared
 * as well as counts.
 */
#include "CurveFixture.h"
#include "GlobeMesh.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/GameObject.h"
#include "engine/view/DebugLines.h"
#include "geometry/gizmos/MeshGizmos.h"
#include "geometry/gizmos/OverlapBoxProbe.h"
#include "support/SceneTest.h"

using namespace game;
using namespace engine;

struct MeshGizmosTest : SceneTest {
    // Adds a new gizmo at each call, and the earlier ones stay on the object. The collector must
    // exist before OnDrawGizmos runs, since it is not passed in.
    template <class Gizmo> std::vector<DebugLines::Line> Draw() {
        auto gizmo = object->AddComponent<Gizmo>();
        DebugLines drawn;
        gizmo->OnDrawGizmos();
        return drawn.Lines();
    }

    Ref<Mesh> mesh = GlobeMesh().ToMesh();
    Ref<GameObject> object = New<GameObject>();
};

TEST_F(MeshGizmosTest, ShowBoundsVerticesAndNormals) {
    object->GetTransform().SetPosition({10, 0, 0});
    auto child = New<GameObject>("Child", &object->GetTransform());
    child->GetTransform().SetLocalPosition({0, 5, 0});
    child->AddComponent<MeshFilter>(mesh);

    auto bounds = Draw<MeshBoundsGizmo>();
    EXPECT_EQ(bounds.size(), 12);
    // Each corner of a box with half sides of 1 is √3 from its centre, here the child's place in
    // the world.
    for (auto& edge : bounds) EXPECT_NEAR(Vector3::Distance(edge.from, {10, 5, 0}), std::sqrt(3), 1e-5);
    auto vertices = Draw<MeshVertexGizmo>();
    ASSERT_EQ(vertices.size(), std::size_t(mesh->VertexCount()) * 12);
    // Twelve short lines surround each vertex. The expected place includes the object's 10 but not
    // the child's 5.
    EXPECT_THAT(vertices[0].from, CloseTo(mesh->Vertices()[0] + Vector3(10, 0), 0.05f));
    // Normals are drawn for the object's own mesh only, so the child's filter does not count.
    EXPECT_TRUE(Draw<MeshNormalsGizmo>().empty());

    object->AddComponent<MeshFilter>(mesh);
    auto normals = Draw<MeshNormalsGizmo>();
    ASSERT_EQ(normals.size(), std::size_t(mesh->VertexCount()));
    auto middle = normals.size() / 2;
    EXPECT_THAT(normals[middle].to, CloseTo(mesh->Vertices()[middle] * 1.2f, 0.05f));
}

TEST_F(MeshGizmosTest, AProbeNamesWhatItsBoxTouches) {
    auto probe = object->AddComponent<OverlapBoxProbe>();
    EXPECT_EQ(probe->LogOverlaps(), 0);
    for (float x : {1.4f, 1.6f}) {
        auto stone = New<GameObject>("Stone at " + std::to_string(x));
        stone->GetTransform().SetPosition({x, 0, 0});
        stone->AddComponent<BoxCollider>();
    }
    // The doubled box reaches x = 1. The stone at 1.4 starts at 0.9 and touches it; the one at 1.6
    // starts at 1.1 and does not.
    object->GetTransform().SetLocalScale({2, 1, 1});
    EXPECT_EQ(probe->LogOverlaps(), 1);
    EXPECT_NE(world.log.Entries().back().text.find("Stone at 1.4"), std::string::npos);
    probe->layerMask = {};
    EXPECT_EQ(probe->LogOverlaps(), 0);

    // Draw adds a second probe, which shows no box because ShowBox was not called on it.
    EXPECT_TRUE(Draw<OverlapBoxProbe>().empty());
    probe->ShowBox();
    DebugLines drawn;
    probe->OnDrawGizmos();
    EXPECT_EQ(drawn.Lines().size(), 12);
}
