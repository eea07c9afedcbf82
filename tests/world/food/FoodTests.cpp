#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshFilter.h"
#include "support/PlainCreature.h"
#include "support/WorldFixture.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"
#include "world/manager/WorldLighting.h"

namespace game {
namespace {

using namespace engine;

constexpr int CooldownFrames = 38;

struct FoodTest : WorldFixture {
    SceneHost& ShowTank(const Ref<ISceneSource>& source = New<PlainSceneSource>()) {
        auto& host = Show(source);
        RunFrames(CooldownFrames);
        return host;
    }
    Ref<DriftingFlake> Spawn(const Vector3& position, int meshIndex = 0) {
        auto flake = food.FreePellets().front();
        flake->Spawn(position, meshIndex, 0, FlakeStart::Submerged);
        return flake;
    }
    void ExpectActive(std::size_t count) {
        EXPECT_EQ(food.ActivePellets().size(), count);
        EXPECT_EQ(food.FreePellets().size(), 40 - count);
        for (auto& flake : food.FreePellets()) EXPECT_FALSE(flake->GetGameObject().IsActiveSelf());
    }

    FoodPool& food = manager->Food();
};

TEST_F(FoodTest, ThePoolNeverLeaks) {
    RunFrames(CooldownFrames);
    food.DropFoodAtPoint({}, 0);
    ExpectActive(0);

    ShowTank();
    food.DropFoodAtPoint({}, 0);
    RunFrames(CooldownFrames - 1);
    food.DropFoodAtPoint({}, 0);
    ExpectActive(2);
    RunFrames();

    auto flake = Spawn({5, 0, 0});
    flake->Spawn({9, 0, 0}, 0, 0, FlakeStart::Floating);
    EXPECT_EQ(flake->GetPosition(), Vector3(5, 0, 0)) << "it is in the water already";
    for (int index = 0; index < 36; ++index) Spawn({float(index) - 18, 0, 5});
    food.DropFoodAtPoint({}, 0);
    ExpectActive(40);
    RunFrames(CooldownFrames);
    EXPECT_FALSE(food.DropFoodAlongRay(Ray({0, 0, -50}, Vector3::forward), 0));

    flake->DeactivateIfAllowed();
    flake->DeactivateIfAllowed();
    ExpectActive(39);
    RunFrames(750);
    ExpectActive(0);
    food.DropFoodAtPoint({}, 0);
    ExpectActive(2);
    Show();
    ExpectActive(0);
}

TEST_F(FoodTest, FoodLandsWhereItIsAimed) {
    auto source = New<PlainSceneSource>();
    source->createGround = PlainSceneSource::SeededGround(1);
    ShowTank(source);
    auto expectWithin = [&](const Vector3& min, const Vector3& max) {
        EXPECT_EQ(food.ActivePellets().size(), 2);
        for (auto& flake : food.ActivePellets()) {
            EXPECT_TRUE(Bounds::FromMinMax(min, max).Contains(flake->GetPosition()));
            EXPECT_EQ(flake->GetKind(), 3);
        }
        food.ReleaseAllPellets();
        RunFrames(CooldownFrames);
    };
    food.DropFoodAtPoint({10, -5, 4}, 3);
    expectWithin({9, 19, 3}, {11, 19, 5});
    food.DropFoodAtPoint({100, 0, 0}, 3);
    expectWithin({-29, 19, -19}, {29, 19, 19});
    EXPECT_TRUE(food.DropFoodAlongRay(Ray({10, 50, 4}, Vector3::down), 3));
    expectWithin({8, 19, 2}, {12, 19, 6});
    EXPECT_TRUE(food.DropFoodAlongRay(Ray({10, 8, -50}, Vector3::forward), 3));
    expectWithin({8, 6, -20}, {12, 10, 20});

    EXPECT_FALSE(food.DropFoodAlongRay(Ray({40, 0, -50}, Vector3::forward), 3));
    auto& ground = *manager->CurrentHost()->GetGround();
    int refused = 0;
    for (int attempt = 0; attempt < 5; ++attempt) {
        food.DropFoodAlongRay(Ray({0, -19.9f, -50}, Vector3::forward), 3);
        refused += 2 - int(food.ActivePellets().size());
        for (auto& flake : food.ActivePellets()) {
            auto position = flake->GetPosition();
            EXPECT_GT(position.y, ground.SampleWorldHeight(position.x, position.z, source->bounds));
        }
        food.ReleaseAllPellets();
        RunFrames(CooldownFrames);
    }
    EXPECT_GT(refused, 0);
}

TEST_F(FoodTest, AFlakeHoversSinksAndDissolvesUnlessPaused) {
    ShowTank();
    auto flake = food.FreePellets().front();
    flake->Spawn({0, 19, 0}, -3, 0, FlakeStart::Floating);   // counts from the end
    auto quad = flake->GetGameObject().GetComponentInChildren<MeshFilter>();
    EXPECT_EQ(quad->sharedMesh->UVs(0).front(), Vector4(0.5f, 0, 0, 0)) << "the bottom right quarter";
    RunFrames(24);
    EXPECT_NEAR(flake->GetPosition().y, 19, 0.1f);
    RunFrames(226);
    auto sunk = flake->GetPosition();
    EXPECT_LT(sunk.y, 15);

    manager->Options().SetPaused(true);
    EXPECT_TRUE(Spawn({})->IsKinematic());
    RunFrames(100);
    EXPECT_EQ(flake->GetPosition(), sunk);
    manager->Options().SetPaused(false);
    RunFrames(475);
    EXPECT_NEAR(quad->GetTransform().LocalScale().x, 0.5f, 0.01f);
    EXPECT_NEAR(flake->GetPosition().y, -19, 4) << "on or near the bottom";
    RunFrames(26);
    ExpectActive(1);
}

TEST_F(FoodTest, ACreatureIsDrawnToTheNearestFlakeThatItSees) {
    auto& host = ShowTank();
    auto addCreature = [&](const Vector3& position) {
        auto creature = Add<PlainCreature>();
        creature->GetTransform().SetPosition(position);
        creature->wantsFood = true;
        host.AddCreature(creature);
        return creature;
    };
    auto offer = [&](DriftingFlake& flake) {
        for (int attempt = 0; attempt < 400; ++attempt) food.OfferPellet(flake);
    };
    auto hungry = addCreature({10, 0, 0});
    auto turnedAway = addCreature({-10, 0, 0});
    auto sated = addCreature({10, 5, 0});
    sated->wantsFood = false;
    auto walledIn = addCreature({10, 0, 10});
    auto wall = Add<BoxCollider>();
    wall->GetGameObject().SetLayer(manager->Layers().itemLayer);
    wall->GetTransform().SetPosition({0, 0, 5});
    wall->SetSize({50, 30, 1});
    Physics::SyncTransforms();

    auto far = Spawn({});
    offer(*far);
    EXPECT_EQ(food.GetPelletFor(*hungry), far);
    for (auto& other : {turnedAway, sated, walledIn}) EXPECT_FALSE(food.GetPelletFor(*other));
    auto near = Spawn({6, 0, 0});
    offer(*near);
    offer(*far);
    EXPECT_EQ(food.GetPelletFor(*hungry), near);
    food.ReleaseAllPellets();
    EXPECT_FALSE(food.GetPelletFor(*hungry));

    auto atItsSnout = Spawn({-10, 0, 0});
    EXPECT_EQ(food.GetPelletFor(*turnedAway), atItsSnout) << "a new flake is judged by its new place";
    food.ReleaseAllPellets();
    manager->Lighting().SetNightMode(true);
    offer(*Spawn({6, 0, 0}));
    EXPECT_FALSE(food.GetPelletFor(*hungry));
    manager->Lighting().SetNightMode(false);
    RunFrames(100);
    EXPECT_TRUE(food.GetPelletFor(*hungry)) << "the world offers it by itself";
}

}
}
