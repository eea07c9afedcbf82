#include "dives/shoals/ShoalMover.h"
#include "dives/stock/ShoalFish.h"
#include "engine/scene/Random.h"
#include "engine/view/MeshFilter.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;

struct Shoal : SceneTest {
    /// Returns a flat fish whose nose points along +x. It is 4 long and 2 high.
    static Ref<Mesh> Triangle(std::size_t vertexCount = 3) {
        std::vector<Vector3> vertices{{3, 0, 0}, {-1, 1, 0}, {-1, -1, 0}};
        vertices.resize(vertexCount);
        auto mesh = New<Mesh>();
        mesh->SetVertices(vertices);
        mesh->SetTriangles(std::array{0, 1, 2});
        return mesh;
    }

    ShoalSettings settings{.fishSize = 8, .count = 30, .swayRadius = 3, .speed = 50, .packingBox = {{}, {30, 20, 40}}};
};

TEST_F(Shoal, ItsFishAreScaledAndPackedSoThatNoneTouchesAnother) {
    auto [mesh, bounds] = BuildShoalMesh(*Triangle(), Vector3::right, settings);
    ASSERT_EQ(mesh->VertexCount(), 90);
    EXPECT_EQ(mesh->Triangles().back(), 89);
    EXPECT_LT(Vector3::Distance(bounds.extents, {33, 27, 51}), 0.01f);

    std::vector<Bounds> taken;
    for (std::size_t nose = 0; nose < 90; nose += 3) {
        EXPECT_NEAR(mesh->UVs(0)[nose].z, 0, 0.001f);
        EXPECT_NEAR(mesh->UVs(0)[nose + 1].z, 1, 0.001f);
        EXPECT_NEAR(mesh->Vertices()[nose + 1].z, -7.2f, 0.81f);
        auto sway = Vector3(mesh->UVs(1)[nose]);
        EXPECT_NEAR(sway.Magnitude(), 3, 0.001f);
        EXPECT_GE(sway.z, 0);

        Bounds swept{Vector3(mesh->UVs(2)[nose]), {0, 2, 4}};
        swept.Encapsulate(Bounds{swept.center + sway, swept.extents});
        for (auto& other : taken) EXPECT_FALSE(other.Intersects(swept));
        taken.push_back(swept);
    }
    EXPECT_TRUE(world.log.Entries().empty());
}

TEST_F(Shoal, ACrowdedSchoolIsBuiltWithOneWarningAndALargeOneHasWideIndices) {
    settings.packingBox = {};
    for (auto [count, format] : {std::pair(16, IndexFormat::UInt16), {17, IndexFormat::UInt32}}) {
        settings.count = count;
        EXPECT_EQ(BuildShoalMesh(*Triangle(4096), Vector3::right, settings).mesh->GetIndexFormat(), format);
    }
    EXPECT_EQ(world.log.Entries().size(), 2u);
    EXPECT_THROW(BuildShoalMesh(*New<Mesh>(), Vector3::right, settings), ArgumentError);
}

TEST_F(Shoal, ItCrossesItsRegionHeadFirstAgainAndAgain) {
    auto spawner = Add<ShoalSpawner>(CreateShoalFish(9));
    // The school is over 23 high on each side, so the region sinks by more than 13.
    spawner->Spawn(settings, {{}, {100, 10, 100}}, 50);
    auto shoal = spawner->Shoals().at(0);
    auto& pose = shoal->GetTransform();
    auto outermost = [](const Vector3& point) { return std::max(std::abs(point.x), std::abs(point.z)); };
    EXPECT_NEAR(outermost(pose.Position()), 150, 0.01f);

    int crossings = 0;
    for (int step = 0; step < 200; ++step) {
        auto before = pose.Position();
        shoal->Advance(20);   // several segments
        auto way = pose.Position() - before;
        EXPECT_LT(pose.Position().y, -3);
        if (std::abs(outermost(pose.Position()) - 150) < 0.01f) {
            ++crossings;
            EXPECT_GT(outermost(before), 129);
            continue;
        }
        EXPECT_NEAR(way.Magnitude(), 20, 1);
        EXPECT_GT(Vector3::Dot(way.Normalized(), pose.Forward()), 0.8f);
    }
    EXPECT_GE(crossings, 5);

    auto mesh = shoal->GetGameObject().GetComponent<MeshFilter>()->sharedMesh;
    spawner->Clear();
    world.RunFrames(2, 0.02f);
    EXPECT_FALSE(Alive(shoal) || Alive(mesh));
}

}
}
