#include "engine/view/MeshFilter.h"
#include "rendering/ShaderNames.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/lights/CircularFixtureObject.h"
#include "world/lights/LightDefinition.h"
#include "world/lights/MeshStamper.h"

namespace game {
namespace {

using namespace engine;

struct CircularFixtureTest : WorldFixture {
    static constexpr float Underside = 20.51f;

    SceneHost& host = Show();
    Ref<LightDefinition> definition = New<LightDefinition>(host, Vector2(10, 4), 5, 30, 2, Color(1, 0.5f, 0));
    Ref<CircularFixtureObject> lamp = CircularFixtureObject::Create(host, definition);
    Mesh& mesh = *lamp->GetMeshFilter()->sharedMesh;
};

TEST_F(CircularFixtureTest, ItIsClosedAndGlowsOnlyOnItsInnerDisc) {
    EXPECT_THAT(MeshCheck::OpenEdges(mesh), testing::IsEmpty());
    auto& indices = mesh.Triangles(0);
    EXPECT_THAT(std::span(indices).first(18),
                testing::ElementsAre(0, 41, 2, 81, 82, 42, 81, 121, 82, 161, 162, 122, 161, 201, 162, 1, 202, 241));
    for (std::size_t i = 0; i < mesh.Colors().size(); ++i) ASSERT_EQ(mesh.Colors()[i].a > 0, i == 1 || (i >= 202 && i <= 241)) << i;
    EXPECT_LT(Vector3::Distance(mesh.Vertices()[202], {10, Underside, 8.5f}), 1e-4);
    lamp->SetLightColour({});
    EXPECT_EQ(lamp->Materials().at(0)->GetVector(ShaderProperties::LampColour), Vector4(3, 1.5f, 0, 3));
}

TEST_F(CircularFixtureTest, ItsArmsReachFromItsWallToThePuckAfterEachChange) {
    auto glass = host.GlassThickness() / 2;
    const std::pair<WallSide, Vector2> walls[] = {{WallSide::Left, {-30 - glass, 4}},
                                                  {WallSide::Right, {30 + glass, 4}},
                                                  {WallSide::Front, {10, -20 - glass}},
                                                  {WallSide::Back, {10, 20 + glass}}};
    auto armSize = manager->GetMeshStamper().Templates().bracket.vertices.size();
    for (auto [side, anchor] : walls) {
        definition->nearestWall = side;
        definition->radius += 1;
        lamp->MarkDirty();
        RunFrames();
        auto arm = std::span(mesh.Vertices()).last(armSize);
        auto nearestTo = [&](const Vector2& place) {
            float nearest = 1000;
            for (auto& vertex : arm) nearest = std::min(nearest, Vector2::Distance({vertex.x, vertex.z}, place));
            return nearest;
        };
        EXPECT_NEAR(nearestTo(anchor), 0.4f * definition->radius, 0.3f) << int(side);
        EXPECT_LT(nearestTo({10, 4}), definition->radius - 1) << int(side);
        EXPECT_NEAR(mesh.Vertices()[2].z, 4 + definition->radius, 1e-4);
    }
}

TEST_F(CircularFixtureTest, RaysHitOnlyThePuck) {
    const std::pair<Ray, bool> rays[] = {
        {{{10, 50, 4}, Vector3::down}, true},
        {{{14, 0, 4}, Vector3::up}, true},
        {{{15.1f, 50, 4}, Vector3::down}, false},
        {{{10, 50, 4}, Vector3::up}, false},
        {{{-50, Underside + 1.5f, 4}, Vector3::right}, true},
        {{{-50, Underside + 2.5f, 4}, Vector3::right}, false},
    };
    for (auto& [ray, hits] : rays) EXPECT_EQ(lamp->RayHit(ray), hits) << MeshCheck::Text(ray.origin);
}

}
}
