#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshFilter.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/lights/BarFixtureObject.h"
#include "world/lights/MeshStamper.h"

namespace game {
namespace {

using namespace engine;
using MeshStamperTest = WorldFixture;

TEST_F(MeshStamperTest, TheBarIsClosedFacesOutwardsAndGlowsOnlyOnItsUnderside) {
    auto& host = Show();
    auto glass = host.GlassThickness();
    auto bar = FindObjectOfType<BarFixtureObject>();
    auto& mesh = *bar->GetMeshFilter()->sharedMesh;
    EXPECT_TRUE(MeshCheck::IsSound(mesh));
    EXPECT_THAT(MeshCheck::OpenEdges(mesh), testing::IsEmpty());

    auto& indices = mesh.Triangles(0);
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        auto corner = [&](std::size_t offset) { return mesh.Vertices()[std::size_t(indices[i + offset])]; };
        ASSERT_GT(Vector3::Dot(Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0)), mesh.Normals()[std::size_t(indices[i])]), 0);
    }

    auto marked = 0;
    for (std::size_t i = 0; i < mesh.Colors().size(); ++i) {
        if (mesh.Colors()[i].a == 0) continue;
        ++marked;
        auto point = mesh.Vertices()[i];
        EXPECT_LT(Vector3::Distance({std::abs(point.x), point.y, std::abs(point.z)}, {27.5f + glass / 4, 23, 6.6f}), 0.001f);
        EXPECT_LT(mesh.Normals()[i].y, 0);
    }
    EXPECT_EQ(marked, 4);

    auto box = As<BoxCollider>(bar->Colliders().at(0));
    EXPECT_EQ(box->Center(), Vector3(0, 24, 0));
    EXPECT_LT(Vector3::Distance(box->Size(), {57 + glass / 2, 2, 15.2f}), 0.001f);
    EXPECT_EQ(manager->GetMeshStamper().BuildBarFixtureMesh(host).mesh->Vertices(), mesh.Vertices());
}

TEST_F(MeshStamperTest, APanelsCornersPointOutwardsAndOnlyAHighBracketHasAPost) {
    auto& stamper = manager->GetMeshStamper();
    stamper.StampPanel({0, 0, 10, 6}, 0, 2, 2);
    for (auto panel = stamper.TakeMesh(); auto& point : panel->Vertices())
        ASSERT_FALSE(point.x > 0.01f && point.x < 9.99f && point.z > 0.01f && point.z < 5.99f);

    for (auto [postHeight, lowest] : {std::pair(0.5f, 0.0f), std::pair(3.0f, -2.25f)}) {
        stamper.StampBracket(Quaternion::identity, {}, 0.5f, postHeight);
        EXPECT_NEAR(stamper.TakeMesh()->bounds.Min().y, lowest, 0.001f);
    }
}

}
}
