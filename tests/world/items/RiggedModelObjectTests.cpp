#include "base/ScopeExit.h"
#include "core/values/SeededRandom.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsScene.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "plants/clumps/PlantClump.h"
#include "plants/stock/PlantNames.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "world/items/RiggedModelObject.h"

using namespace engine;
using namespace game;

namespace {

constexpr auto Key = PlantNames::Seagrass;
constexpr float SandHeight = -15;

/// Its clumps have two ribbons, and a separation radius of 2.
struct PlantItemTest : ItemFixture {
    PlantItemTest() {
        auto& settings = *definition->rigSettings;
        settings.minCount = settings.maxCount = 2;
        settings.maxSpread = 1;
    }
    Ref<RiggedModelObject> Plant(const Vector3& position = {}, const Ref<IGroundPart>& record = {}) {
        auto plant = As<RiggedModelObject>(Place({.size = 12, .key = Key, .position = position, .record = record}));
        plant->EvaluateRig();
        return plant;
    }
    static Material& MaterialOf(const RiggedModelObject& plant) { return *plant.GetSkinnedRenderer()->SharedMaterial(); }
    /// Returns the highest point of the image.
    static Vector3 TipOf(const RiggedModelObject& plant) {
        auto posed = New<Mesh>();
        plant.GetSkinnedRenderer()->BakeMesh(*posed);
        return std::ranges::max(posed->Vertices(), {}, &Vector3::y);
    }
    bool Sways(const RiggedModelObject& plant) {
        auto before = TipOf(plant);
        RunFrames(5);
        return Vector3::Distance(TipOf(plant), before) > 1e-4f;
    }

    Ref<RigModelDefinition> definition = library->TryGetRiggedDefinition(Key);
};

TEST_F(PlantItemTest, ItFindsTheGroundFromAboveAndBelowAndSwaysUnlessPaused) {
    auto& host = ShowSandyTank();
    for (auto& start : {Vector3(-10, 15, 0), Vector3(0, -20, 0), Vector3(10, 300, 0)}) {
        auto plant = Plant(start);
        EXPECT_NEAR(plant->GetPosition().y, SandHeight, 0.05f) << start.y;
        EXPECT_TRUE(plant->Rig()->AllOnTerrain());
        EXPECT_TRUE(Sways(*plant));
    }
    auto early = Plant({0, 0, 10});
    host.SetPaused(true);
    auto late = Plant({0, 0, -10});
    EXPECT_FALSE(Sways(*early) || Sways(*late));
    host.SetPaused(false);
    EXPECT_TRUE(Sways(*early) && Sways(*late));
}

TEST_F(PlantItemTest, ClumpsKeepApartAndInsideTheTankAndTurnOnlyAboutTheVertical) {
    ShowSandyTank();
    Plant();
    auto plant = Plant({1, 0, 0});
    EXPECT_FLOAT_EQ(plant->GetPosition().x, 4);
    plant->MoveConstrained({100, 0, 5});
    EXPECT_LT(Vector3::Distance(plant->GetPosition(), {28, SandHeight, 5}), 0.05f);
    plant->RotateBy({30, 90, 10});
    EXPECT_LT(Quaternion::Angle(plant->GetRotation(), Quaternion::Euler(0, 90, 0)), 0.1f);
}

TEST_F(PlantItemTest, ADropFindsAFreePlaceOrLeavesTheClumpUnsolid) {
    auto& host = ShowSandyTank();
    auto plant = Plant();
    SeededRandom random(1);
    EXPECT_FALSE(plant->TryDropPlace({}, {.area = {{30, 0, 0}, {1, 1, 1}}}, random)) << "in the glass";
    EXPECT_TRUE(plant->Rig()->Colliders()[0]->IsTrigger());
    EXPECT_TRUE(plant->TryDropPlace({}, {.area = host.GetVolumeBounds()}, random));
    EXPECT_FALSE(plant->Rig()->Colliders()[0]->IsTrigger());
    EXPECT_NEAR(plant->GetPosition().y, SandHeight, 0.05f);
}

TEST_F(PlantItemTest, ItGrowsWithItsRecordAndKeepsItsPlaceAndLook) {
    ShowSandyTank();
    auto record = New<PlainItemRecord>();
    auto plant = Plant({8, 0, 3}, record);
    auto place = plant->GetPosition();
    auto children = plant->GetTransform().ChildCount();
    plant->SetOverlayLevel(0.5f);
    plant->SetBlendTextures({}, 0.1f, library->TryGetObject("Moss"), 0.3f);
    for (auto size : {14.0f, 1000.0f}) {
        record->size = size;
        RunFrames(61);
        EXPECT_EQ(plant->Size(), std::min(size, definition->maxSize));
    }
    EXPECT_LT(Vector3::Distance(plant->GetPosition(), place), 0.05f);
    EXPECT_EQ(plant->GetTransform().ChildCount(), children);
    EXPECT_EQ(MaterialOf(*plant).GetFloat(ShaderProperties::Weakness), 0.5f);
    EXPECT_FLOAT_EQ(plant->Rig()->Overlay(), 0.4f);
    EXPECT_TRUE(Sways(*plant));

    plant->SetSize(12);
    plant->SetKinematicUnlessHeld(false);
    EXPECT_FALSE(Sways(*plant)) << "a size that is set pins it";
    record->coating = "Unknown";
    record->coatingAmount = 1;
    plant->ApplyAppearance();
    EXPECT_EQ(plant->Rig()->Overlay(), 0);
}

TEST_F(PlantItemTest, AClumpStandsStillWhileTooManySegmentsSwayAlready) {
    auto& host = ShowSandyTank();
    auto first = Plant({-20, 0, 0});
    ScopeExit restore([former = RiggedModelObject::maxSwayingSegments] { RiggedModelObject::maxSwayingSegments = former; });
    RiggedModelObject::maxSwayingSegments = 2 * first->Rig()->Bodies().size();
    auto second = Plant({-10, 0, 0});
    auto third = Plant();
    EXPECT_TRUE(Sways(*first) && Sways(*second));
    EXPECT_FALSE(Sways(*third));
    host.SetPaused(true);
    host.SetPaused(false);
    EXPECT_FALSE(Sways(*third));

    host.RemoveSceneObject(first);
    auto fourth = Plant({10, 0, 0});
    EXPECT_TRUE(Sways(*fourth)) << "it takes the room of the one that left";
}

TEST_F(PlantItemTest, AFailedLoadIsReportedReadyAndALateOneIgnored) {
    ShowSandyTank();
    Object::Destroy(&Request({.size = 12, .key = Key})->GetGameObject());
    auto survivor = Place({.size = NAN, .key = Key});
    EXPECT_EQ(readyCalls, 1);
    EXPECT_EQ(survivor->Size(), definition->minSize);

    expectedError = definition->assetAddress = "plants/Missing";
    auto plant = Plant();
    SeededRandom random(1);
    EXPECT_EQ(readyCalls, 2);
    EXPECT_FALSE(plant->IsBuilt() || plant->TryDropPlace({}, {}, random));
}

}
