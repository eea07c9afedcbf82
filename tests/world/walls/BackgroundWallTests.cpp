#include "core/EngineObjects.h"
#include "core/values/SeededRandom.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/physics/Physics.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/hosts/HostCoatings.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/IBackgroundWallOwner.h"
#include "world/walls/WallModelRegistry.h"
#include "world/walls/WallRelief.h"

namespace game {
namespace {

using namespace engine;

struct PlainWallOwner : IBackgroundWallOwner {
    void Attach(const Ref<BackgroundWall>& newWall) override { wall = newWall; }
    std::string GetTextureKey() const override { return "Moss"; }
    float GetTextureScale() const override { return strength; }

    Ref<BackgroundWall> wall;
    float strength = 0.7f;
};

struct WallTest : ItemFixture {
    /// A slope from 6 thick at the foot to 2 at the top.
    WallTest() {
        model->settingsAddress = "plain wall";
        model->bottomThickness = 6;
        model->topThickness = 2;
        Addressables::Register(model->settingsAddress, [this] {
            auto settings = New<BackgroundWallSettings>();
            latestSettings = settings;
            return settings;
        });
    }
    Ref<BackgroundWall> Create(SceneHost& host, const DressingSource& records = {}) {
        return BackgroundWall::Create(host, model, 5, records, [this](const Ref<ScenePart>&) { ++readyCalls; });
    }
    Ref<BackgroundWall> Mount(SceneHost& host, const DressingSource& records = {}) {
        auto wall = Create(host, records);
        host.SetBackgroundWall(wall);
        RunFrames();
        return wall;
    }
    static Ray TowardsBack(float x, float y) { return {{x, y, -15}, Vector3::forward}; }

    Ref<WallModel> model = New<WallModel>();
    WeakRef<BackgroundWallSettings> latestSettings;
    Ref<SurfaceScatterSettings> barnacles = ScatterMeshService::Instance()->TryGet("Barnacles");
};

TEST_F(WallTest, TheGridFollowsTheVolumeAndEveryFaceLooksOutwards) {
    struct Case {
        Vector3 size;
        float density;
        int columns;
        int rows;
        std::size_t cells;
        IndexFormat format = IndexFormat::UInt16;
    };
    for (auto [size, density, columns, rows, cells, format] : {
             Case{{40, 25, 30}, 1, 40, 25, 4 * 3},
             Case{{100, 40, 30}, 1, 75, 30, 10 * 4},
             Case{{205, 120, 30}, 1, 103, 60, 10 * 10},
             Case{{40, 25, 30}, 0, 2, 2, 4 * 3},
             Case{{50, 50, 30}, 5.125f, 257, 257, 5 * 5, IndexFormat::UInt32},
         }) {
        model->vertexDensity = density;
        WallRelief relief(*model, *New<BackgroundWallSettings>(), {{3, 4, 5}, size / 2}, 1);
        auto mesh = relief.CreateMesh();
        EXPECT_EQ(mesh->VertexCount(), rows * (columns + 4) + 2 * columns);
        EXPECT_EQ(mesh->GetIndexFormat(), format);
        EXPECT_EQ(relief.CellPoints().size(), cells);

        Vector3 inside(3, 4, 5 + size.z / 2 - 1);
        auto triangles = mesh->Triangles();
        auto corner = [&](std::size_t index) { return mesh->Vertices()[std::size_t(triangles[index])]; };
        int inwards = 0;
        for (std::size_t i = 0; i < triangles.size(); i += 3)
            inwards += Vector3::Dot(Vector3::Cross(corner(i + 1) - corner(i), corner(i + 2) - corner(i)), corner(i) - inside) <= 0;
        EXPECT_EQ(inwards, 0);
        EXPECT_EQ(std::ssize(triangles), 6 * (rows - 1) * (columns - 1) + 6 * columns + 12 * rows - 18);
    }
}

TEST_F(WallTest, TheDepthFollowsThicknessAndNoise) {
    Bounds volume{{}, {20, 15, 10}};
    auto depthAt = [&](const Vector3& point, int seed = 1) {
        return WallRelief(*model, *New<BackgroundWallSettings>(), volume, seed).DepthAt(point);
    };
    EXPECT_NEAR(depthAt({3, 0, 0}), 6, 0.1f);
    EXPECT_FLOAT_EQ(depthAt({-500, -500, 0}), 4);
    EXPECT_FLOAT_EQ(depthAt({500, 500, 0}), 8);

    model->noiseLayers = {{.topFrequency = 1, .bottomFrequency = 1, .topAmplitude = 0.1f, .scaledByVolume = true}};
    EXPECT_FLOAT_EQ(depthAt({3, -500, 0}), 4);
    EXPECT_THAT(depthAt({3, 500, 0}), testing::AllOf(testing::Gt(6), testing::Lt(8)));
    EXPECT_EQ(depthAt({3, 7, 0}), depthAt({3, 7, 0}));
    EXPECT_NE(depthAt({3, 7, 0}), depthAt({3, 7, 0}, 2));
}

TEST_F(WallTest, EveryStockWallIsSolidAndLeavesMostOfTheTankFree) {
    auto registry = WallModelRegistry::Instance();
    EXPECT_THAT(registry->GetNames(), testing::ElementsAre("Slate", "ClayBank", "ReefRock"));
    auto& host = Show(New<PlainSceneSource>(Vector3(40, 25, 25)));
    EXPECT_FALSE(registry->CreateWall(1, "Nothing", host));
    for (auto& key : registry->GetNames()) {
        auto wall = registry->CreateWall(11, key, host);
        host.SetBackgroundWall(wall);
        RunFrames();
        ASSERT_EQ(wall->Colliders().size(), 4u * 3) << key;
        for (float x = -19.5f; x < 20; x += 3.1f) {
            auto hit = Physics::Raycast({{x, x / 2, -10}, Vector3::forward}, 100, {.triggers = QueryTriggerInteraction::Ignore});
            ASSERT_TRUE(hit && &hit->collider->GetGameObject() == &wall->GetGameObject()) << key << " at " << x;
            EXPECT_THAT(hit->point.z, testing::AllOf(testing::Gt(3), testing::Lt(wall->DepthAt(hit->point) + 1))) << key << " at " << x;
        }
    }
}

TEST_F(WallTest, AWallThatFailsToLoadIsReportedReadyUnbuilt) {
    expectedError = model->settingsAddress = "missing wall";
    auto wall = Mount(Show());
    EXPECT_EQ(readyCalls, 1);
    wall->Rebuild();
    wall->ShowBlocked();
    wall->AddScatter(TowardsBack(0, 0), {}, barnacles);
    wall->RebuildScatterMeshes();
    EXPECT_FALSE(wall->IsBuilt());
    EXPECT_THAT(wall->Colliders(), testing::IsEmpty());
    EXPECT_THROW(BackgroundWall::Create(*wall->GetHost(), {}, 0, {}, {}), NullReferenceError);
}

TEST_F(WallTest, ALateAnswerIsIgnoredAndTheSettingsGoWithTheLastWall) {
    auto& host = Show();
    auto early = Create(host);
    auto kept = Create(host);
    early->Release();
    RunFrames();
    EXPECT_EQ(readyCalls, 1);
    EXPECT_FALSE(early->IsBuilt());
    EXPECT_TRUE(kept->IsBuilt());
    EXPECT_TRUE(latestSettings.Lock());
    kept->Hide();
    RunFrames();
    EXPECT_FALSE(latestSettings.Lock());

    auto orphan = Create(host);
    Object::DestroyImmediate(Ref(&host.GetGameObject()));
    RunFrames(2);
    EXPECT_FALSE(Alive(orphan));
    EXPECT_EQ(readyCalls, 1);
    EXPECT_FALSE(latestSettings.Lock());
}

TEST_F(WallTest, RebuildingReplacesMeshCollidersAndDressing) {
    auto& host = Show();
    auto wall = Mount(host);
    wall->AddScatter(TowardsBack(0, 0), {.densityCap = 1}, barnacles);
    wall->BuildScatterMeshes();
    auto former = wall->GetMeshFilter()->sharedMesh;
    model->topThickness = 3;
    wall->Rebuild();
    RunFrames();
    EXPECT_FALSE(Alive(former));
    EXPECT_EQ(wall->GetGameObject().GetComponentsInChildren<Collider>().size(), 6u * 4);
    EXPECT_FLOAT_EQ(wall->DepthAt({0, 100, 0}), 17);
    EXPECT_EQ(host.Contents().Dressing().size(), 1u);
    EXPECT_EQ(readyCalls, 1);
}

TEST_F(WallTest, AnchorsLandOnTheReliefAndComeBackFromTheirStoredForm) {
    auto& host = Show();
    auto wall = Mount(host);
    auto anchors = [&]() -> auto& { return *wall->Dressing().Anchors().TryGetValue(barnacles); };
    wall->AddScatter(TowardsBack(10, 0), {.densityCap = 1}, barnacles);
    wall->AddScatter(TowardsBack(11, 0), {.densityCap = 2}, barnacles);
    ASSERT_EQ(anchors().size(), 1u);
    EXPECT_EQ(anchors()[0].densityCap, 2);
    wall->RemoveScatterNear({12.5f, 0, 16}, 1, barnacles);
    EXPECT_TRUE(wall->Dressing().Anchors().IsEmpty());

    SeededRandom random(3);
    std::array candidates{barnacles};
    wall->ScatterInEllipse({candidates, 0.5f, 0.5f}, {.radiusY = 0.4f}, random, false);
    EXPECT_TRUE(wall->Dressing().Anchors().IsEmpty());
    wall->ScatterInEllipse({candidates, 0.5f, 0.5f}, {.x = 0.1f, .radiusX = 0.2f, .radiusY = 0.2f}, random, true);
    EXPECT_GT(anchors().size(), 4u);
    for (auto& anchor : anchors()) {
        EXPECT_THAT(anchor.position.x, testing::AllOf(testing::Ge(12), testing::Le(30)));
        EXPECT_NEAR(anchor.position.z, 16 + anchor.position.y / 10, 0.15f);
    }

    auto stored = wall->Dressing().Store();
    stored.Set("Unknown", {{}});
    wall = Mount(host, stored);
    EXPECT_EQ(wall->Dressing().Anchors().KeysToArray(), std::vector{barnacles});
    host.Contents().RegenerateDressing();
    EXPECT_EQ(host.Contents().Dressing().size(), 1u);
    host.Contents().ClearDressing();
    EXPECT_THAT(host.Contents().Dressing(), testing::IsEmpty());
}

TEST_F(WallTest, AlgaeGrowBesideTheOwnersCoating) {
    StartDrawing();
    auto& host = Show(New<PlainSceneSource>(Vector3(30, 20, 20)));
    auto owner = New<PlainWallOwner>();
    auto wall = WallModelRegistry::Instance()->CreateWall(1, WallModelRegistry::ClayBankKey, host, {}, {}, owner);
    EXPECT_EQ(owner->wall, wall);
    host.SetBackgroundWall(wall);
    RunFrames();
    auto& material = *wall->Materials().at(0);
    auto expectCoatings = [&](const char* first, float firstAmount, const char* second, float secondAmount) {
        EXPECT_EQ(material.GetTexture(ShaderProperties::OverlayTexture), library->TryGetObject(first)->texture);
        EXPECT_EQ(material.GetFloat(ShaderProperties::OverlayAmount), firstAmount);
        EXPECT_EQ(material.GetTexture(ShaderProperties::OverlaySecondTexture), library->TryGetObject(second)->texture);
        EXPECT_EQ(material.GetFloat(ShaderProperties::OverlayThreshold), secondAmount);
    };
    expectCoatings("Moss", 0.7f, "Moss", 0);
    host.ApplyCoatings(std::array{CoatingLayer{.pattern = library->TryGetObject("Rust"), .hardscapeWeight = 0.1f},
                                  CoatingLayer{.pattern = library->TryGetObject("Lime"), .hardscapeWeight = 0.4f}},
                       0);
    expectCoatings("Moss", 0.7f, "Lime", 0.4f);
    owner->strength = 0;
    wall->ApplyOwnerAppearance();
    expectCoatings("Lime", 0.4f, "Rust", 0.1f);
    auto plain = DrawFrame().Center();
    wall->ShowBlocked();
    EXPECT_GT(DrawFrame().Center().r - plain.r, 0.03f);
    wall->HideMark();
    EXPECT_LT(DrawFrame().Center().r - plain.r, 0.03f);
}

}
}
