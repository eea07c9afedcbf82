#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "support/MeshCheck.h"
#include "world/hosts/HostCoatings.h"
#include "world/items/GeneratedModelObject.h"
#include "world/items/VariantModelObject.h"
#include "world/manager/WorldFog.h"
#include <climits>

namespace game {
namespace {

using namespace engine;

struct ModelObjectTest : ItemFixture {
    ModelObjectTest() {
        Addressables::Register("test/Stone", [this] {
            auto asset = New<GeneratedModelAsset>();
            stoneAsset = asset;
            return asset;
        });
        stone->name = "Stone";
        stone->minSize = 4;
        stone->maxSize = 20;
        stone->assets = {"test/Stone"};
        library->content.generatedDefinitions.push_back(stone);
        library->BuildTables();
    }
    static const Ref<Mesh>& MeshOf(const Ref<DressablePart>& item) { return item->GetMeshFilter()->sharedMesh; }
    static bool IsCoated(const Ref<DressablePart>& item) { return item->Materials().at(0)->IsKeywordEnabled(ShaderKeywords::Overlay); }

    static float GapBelow(const ModelObject& model) {
        auto below = model.Body()->SweepTest(Vector3::down, 100, QueryTriggerInteraction::Ignore);
        return below ? below->distance : Mathf::Infinity;
    }

    Ref<GeneratedModelDefinition> stone = New<GeneratedModelDefinition>();
    WeakRef<GeneratedModelAsset> stoneAsset;
    Ref<PlainItemRecord> record = New<PlainItemRecord>();
};

TEST_F(ModelObjectTest, AnItemCompletesItsSceneAndLeavesItWithItsRecordUnbound) {
    source->looseParts = 1;
    auto& host = Show(source);
    auto item = library->GenerateModel(
        {.size = 10, .key = "Stone", .position = {1, 2, 3}, .owner = &host, .ready = source->reportReady, .record = record});
    EXPECT_FALSE(item->IsBuilt());
    EXPECT_EQ(record->part.Lock().Get(), item.Get());
    RunFrames(2);
    EXPECT_TRUE(host.AllPartsReady());
    EXPECT_EQ(item->GetPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(host.Contents().FindPartByCollider(item->Colliders().at(0)).Get(), item.Get());
    item->SetRotation(Quaternion::Euler(0, 90, 0));
    EXPECT_EQ(record->placings, 1);

    auto mesh = MeshOf(item);
    host.RemoveSceneObject(item);
    RunFrames(2);
    EXPECT_FALSE(record->part.Lock());
    EXPECT_FALSE(Alive(mesh));
}

TEST_F(ModelObjectTest, AGeneratedModelIsGrownAnewWhenItsRecordGrows) {
    auto& host = Show(source);
    auto item = Place({.size = 10, .key = "Stone", .record = record});
    auto mesh = MeshOf(item);
    auto collider = item->Colliders().at(0);
    auto colours = item->Materials().at(0)->MainTexture();
    auto mass = item->Body()->Mass();
    item->SetHeld(true);
    item->SetMaterialOverride(true);
    auto generated = As<GeneratedModelObject>(item);
    auto formerUvs = generated->GetUvCache();
    RunFrames(60);
    EXPECT_EQ(MeshOf(item), mesh);

    record->size = 500;
    source->isActive = false;
    RunFrames(60);
    EXPECT_EQ(item->Size(), 10);
    source->isActive = true;
    RunFrames(61);
    EXPECT_EQ(item->Size(), 20);
    EXPECT_NEAR(item->Body()->Mass() / mass, 8, 1);
    EXPECT_EQ(As<ModelObject>(item)->GetMass(), mass);
    EXPECT_TRUE(item->IsHeld());
    EXPECT_FALSE(Alive(mesh) || Alive(collider) || Alive(colours));
    EXPECT_TRUE(Alive(item->Materials().at(0)->MainTexture()));
    EXPECT_EQ(item->GetMeshRenderer()->sharedMaterials.at(0)->MainTexture(), item->Materials().at(0)->MainTexture());
    EXPECT_NE(generated->GetUvCache(), formerUvs);
    EXPECT_FALSE(host.Contents().FindPartByCollider(collider));
    EXPECT_TRUE(host.Contents().FindPartByCollider(item->Colliders().at(0)));
}

TEST_F(ModelObjectTest, AlikeModelsShareWhatWasGrownUntilTheLastOfThemIsGone) {
    auto& host = Show(source);
    auto first = Place({.size = 10, .key = "Stone"});
    auto twin = Place({.size = 10, .key = "Stone"});
    auto sibling = Place({.variant = 1, .size = 10, .key = "Stone"});
    auto mesh = MeshOf(first);
    auto colours = first->Materials().at(0)->MainTexture();
    EXPECT_EQ(MeshOf(twin), mesh);
    EXPECT_EQ(twin->Materials().at(0)->MainTexture(), colours);
    EXPECT_NE(MeshOf(sibling), mesh);

    first->SetSize(12);
    RunFrames();
    EXPECT_NE(MeshOf(first), mesh);
    EXPECT_TRUE(Alive(mesh) && Alive(colours)) << "the twin still shows them";
    host.RemoveSceneObject(twin);
    RunFrames(2);
    EXPECT_FALSE(Alive(mesh) || Alive(colours));
    EXPECT_TRUE(Alive(MeshOf(Place({.size = 10, .key = "Stone"}))));
}

TEST_F(ModelObjectTest, AResizedThingKeepsItsFootOnTheGround) {
    Show();
    auto footOf = [](const Ref<DressablePart>& item) {
        Physics::SyncTransforms();
        return item->Colliders().at(0)->GetBounds().Min().y;
    };
    for (auto key : {"Pot", "Stone"}) {
        auto item = Place({.size = 14, .key = key});
        item->SetPose({}, Quaternion::Euler(20, 0, 30));
        item->SetHeld(true);
        auto foot = footOf(item);
        for (auto size : {8.0f, 20.0f}) {
            item->SetSize(size);
            EXPECT_NEAR(footOf(item), foot, 0.1f) << key << " of " << size;
        }
        item->SetPose({15, 0, 0}, Quaternion::identity);
    }
}

TEST_F(ModelObjectTest, AStoneSlidesOffASteepFaceAndStaysOnALevelOne) {
    auto& host = Show();
    auto rock = New<GameObject>();
    rock->SetLayer(manager->Layers().itemLayer);
    rock->AddComponent<BoxCollider>()->SetSize({20, 20, 30});
    auto stone = As<ModelObject>(Place({.size = 6, .key = "Stone"}));
    for (auto [slope, foot] : {std::pair(0.0f, 10.0f), {70.0f, host.GetFloorHeight()}}) {
        rock->GetTransform().SetRotation(Quaternion::Euler(0, 0, -slope));
        stone->PutDownAt(rock->GetTransform().TransformPoint({0, 10, 0}));
        EXPECT_NEAR(stone->Colliders().at(0)->GetBounds().Min().y, foot, 0.3f) << slope;
    }
}

TEST_F(ModelObjectTest, AStoneThatIsPutIntoARockEndsOnItsTopButFallsThroughFish) {
    auto& host = Show();
    auto rock = New<GameObject>();
    rock->SetLayer(manager->Layers().itemLayer);
    rock->AddComponent<BoxCollider>()->SetSize({60, 60, 40});   // from glass to glass, and from the floor up
    rock->GetTransform().SetPosition({0, -20, 0});
    auto stone = As<ModelObject>(Place({.size = 4, .key = "Stone"}));
    for (float height : {8.0f, -9.0f}) {
        stone->PutDownAt({0, height, 0});
        EXPECT_NEAR(stone->Colliders().at(0)->GetBounds().Min().y, 10, 0.3f) << height;
    }
    rock->SetLayer(manager->Layers().creatureLayer);
    stone->PutDownAt({0, 12, 0});
    EXPECT_NEAR(stone->Colliders().at(0)->GetBounds().Min().y, host.GetFloorHeight(), 0.3f);
}

TEST_F(ModelObjectTest, AStoneThatDoesntFitBetweenTallRocksLandsBesideThem) {
    auto& host = Show();
    for (float x : {-6.0f, 6.0f}) {
        auto rock = New<GameObject>();
        rock->SetLayer(manager->Layers().itemLayer);
        rock->AddComponent<BoxCollider>()->SetSize({10, 60, 10});
        rock->GetTransform().SetPosition({x, 0, 0});
    }
    auto stone = As<ModelObject>(Place({.size = 6, .key = "Stone"}));
    stone->PutDownAt({0, host.GetFloorHeight() + 10, 0});
    EXPECT_NEAR(stone->Colliders().at(0)->GetBounds().Min().y, host.GetFloorHeight(), 0.3f);
}

TEST_F(ModelObjectTest, ATurnedStoneLiesOnTheBareFloor) {
    auto& host = Show();
    auto stone = As<ModelObject>(Place({.size = 20, .key = "Stone"}));
    for (float angle : {25.0f, 45.0f, 70.0f}) {
        stone->SetPose({}, Quaternion::Euler(angle, 20, angle));
        stone->PutDownAt({0, host.GetFloorHeight(), 0});
        EXPECT_LT(GapBelow(*stone), 0.1f) << angle;
    }
}

TEST_F(ModelObjectTest, ATurnedStoneBetweenASteepRockAndTheGlassIsCarried) {
    ShowSandyTank();
    auto rock = New<GameObject>();
    rock->SetLayer(manager->Layers().itemLayer);
    rock->AddComponent<BoxCollider>()->SetSize({20, 80, 60});
    rock->GetTransform().SetPosition({5, -10, 0});
    rock->GetTransform().SetRotation(Quaternion::Euler(0, 0, 15));
    auto stone = As<ModelObject>(Place({.size = 15, .key = "Stone"}));
    stone->SetPose({}, Quaternion::Euler(60, 20, 60));
    stone->PutDownAt({25, -5, 0});
    EXPECT_LT(GapBelow(*stone), 0.1f);
}

TEST_F(ModelObjectTest, AModelThatReachesAboveTheTankDoesntHangFromItsLid) {
    auto& host = Show();
    auto stone = As<ModelObject>(Place({.size = 20, .key = "Stone"}));
    stone->PutDownAt({0, host.GetTopHeight() - 5, 0});
    EXPECT_NEAR(stone->Colliders().at(0)->GetBounds().Min().y, host.GetFloorHeight(), 0.3f);
}

TEST_F(ModelObjectTest, APreparedModelIsScaledChangesItsLevelAndSharesItsMeshes) {
    auto& host = Show();
    auto small = Place({.size = 10, .key = "Pot"});
    auto large = Place({.size = 30, .key = "Pot"});
    EXPECT_LT(MeshOf(small)->VertexCount(), MeshOf(large)->VertexCount());
    small->SetPose({26, 0, 0}, Quaternion::identity);
    small->SetSize(30);
    EXPECT_EQ(MeshOf(small), MeshOf(large));
    EXPECT_EQ(small->GetTransform().LocalScale(), Vector3(30, 30, 30));
    EXPECT_FLOAT_EQ(small->Body()->Mass(), 2700);
    EXPECT_LT(small->Colliders().at(0)->GetBounds().Max().x, 30.2f);

    host.RemoveSceneObject(small);
    RunFrames();
    EXPECT_TRUE(Alive(MeshOf(large)) && Alive(As<MeshCollider>(large->Colliders().at(0))->SharedMesh()));
}

TEST_F(ModelObjectTest, EveryPreparedModelFitsItsSizeAndFacesOutwards) {
    for (auto& definition : library->content.variantDefinitions) {
        SCOPED_TRACE(definition->name);
        auto asset = Addressables::LoadAssetAsync<VariantModelAsset>(definition->assetAddress).WaitForCompletion();
        EXPECT_EQ(asset->colliderMeshes.size(), 2u);
        auto& mesh = *asset->levels.at(0).mesh;
        EXPECT_TRUE(MeshCheck::IsSound(mesh));
        auto size = mesh.bounds.Size();
        EXPECT_NEAR(std::max({size.x, size.y, size.z}), 0.95f, 0.07f);
        auto rightmost = std::ranges::max_element(mesh.Vertices(), {}, &Vector3::x) - mesh.Vertices().begin();
        EXPECT_GT(mesh.Normals()[std::size_t(rightmost)].x, 0.5f);
        EXPECT_EQ(std::ranges::any_of(mesh.Colors(), [](Color32 colour) { return colour.r > 0; }), definition->IsCoral());
    }
}

TEST_F(ModelObjectTest, ABadSizeOrVariantIsMendedAndSaidOnce) {
    Show();
    struct Case {
        const char* key;
        float size;
        float built;
    };
    int said = 0;
    for (auto [key, size, built] : {Case{"Stone", NAN, 4}, {"Stone", -1, 4}, {"Stone", INFINITY, 20}, {"Pot", 90, 40}, {"Pot", NAN, 10}}) {
        auto item = Place({.size = size, .key = key});
        item->SetSize(NAN);
        EXPECT_TRUE(item->IsBuilt());
        EXPECT_EQ(item->Size(), built);
        EXPECT_EQ(LoggedLines("can't have the size"), ++said);
    }
    EXPECT_TRUE(Place({.variant = INT_MIN, .size = 10, .key = "Stone"})->IsBuilt());
    EXPECT_EQ(LoggedLines("variant number"), 1);
    stone->assets = {"a", "b", "c"};
    EXPECT_EQ(GeneratedModelObject::PickAsset(*stone, -7), "b");
}

TEST_F(ModelObjectTest, AModelThatCannotBeBuiltIsReportedReadyAndIgnoresItsSize) {
    Show();
    expectedError = "Stone";
    auto expectUnbuilt = [&](const char* key, std::size_t errors) {
        auto logged = world.log.Entries().size();
        readyCalls = 0;
        auto item = Place({.size = 10, .key = key, .record = record});
        item->SetSize(15);
        EXPECT_EQ(readyCalls, 1);
        EXPECT_FALSE(item->IsBuilt());
        EXPECT_EQ(world.log.Entries().size() - logged, errors);
    };
    Addressables::Register("test/Empty", [] { return New<VariantModelAsset>(); });
    library->PickVariantDefinition("Pot", 0)->assetAddress = "test/Empty";
    expectUnbuilt("Pot", 0);
    stone->kind = GeneratorKind(999);
    expectUnbuilt("Stone", 1);
    stone->assets = {"test/MissingStone"};
    expectUnbuilt("Stone", 1);
}

TEST_F(ModelObjectTest, AHiddenModelIgnoresItsSize) {
    Show();
    auto item = Place({.size = 10, .key = "Stone"});
    item->Hide();
    item->SetSize(15);
    EXPECT_EQ(item->Size(), 10);
}

TEST_F(ModelObjectTest, DressingThatTheHostClearedStaysAwayUntilItIsRegenerated) {
    auto& contents = Show().Contents();
    Place({.size = 6, .key = "LeatherCoral"});
    RunFrames(3);
    ASSERT_EQ(contents.Dressing().size(), 1u);
    contents.ClearDressing();
    RunFrames(3);
    EXPECT_TRUE(contents.Dressing().empty());
    contents.RegenerateDressing();
    EXPECT_EQ(contents.Dressing().size(), 1u);
}

TEST_F(ModelObjectTest, AModelWhoseHostGoesFirstLeavesNothingBehind) {
    Show();
    auto item = Request({.size = 10, .key = "Stone"});
    manager->ShowSource({});
    RunFrames(3);
    EXPECT_FALSE(Alive(item));
    EXPECT_EQ(readyCalls, 0);
    EXPECT_FALSE(stoneAsset.Lock());
}

TEST_F(ModelObjectTest, ALivingModelTakesACoatingOnlyOnceItHasFaded) {
    Show();
    record->coating = "Rust";
    record->coatingAmount = 0.4f;
    auto coral = Place({.size = 10, .key = "LeatherCoral", .record = record});
    auto& material = *coral->Materials().at(0);
    for (auto [level, faded, coated] : {std::tuple(0.01f, false, false), {0.5f, true, false}, {7.0f, true, true}}) {
        coral->SetOverlayLevel(level);
        coral->ApplyAppearance();
        EXPECT_EQ(material.IsKeywordEnabled(ShaderKeywords::Weak), faded) << level;
        EXPECT_EQ(IsCoated(coral), coated) << level;
    }
    EXPECT_EQ(material.GetFloat(ShaderProperties::Weakness), 1);
    EXPECT_EQ(material.GetFloat(ShaderProperties::OverlayAmount), 0.4f);
    record->coating = "Unknown";
    coral->ApplyAppearance();
    EXPECT_FALSE(IsCoated(coral));
}

TEST_F(ModelObjectTest, AFadedTreeIsBuiltAndGrowsWithoutLeaves) {
    Show();
    auto tree = Request({.size = library->GetModelInfo("MossyBranch").minSize, .key = "MossyBranch"});
    tree->SetOverlayLevel(0.3f);
    RunFrames();
    auto& shown = tree->GetMeshRenderer()->sharedMaterials;
    EXPECT_EQ(shown.size(), 1u);
    EXPECT_TRUE(shown.at(0)->IsKeywordEnabled(ShaderKeywords::Weak));
    tree->SetSize(tree->Size() + 2);
    EXPECT_EQ(shown.size(), 1u);
    tree->SetOverlayLevel(0.25f);
    EXPECT_EQ(shown.size(), 2u);
}

TEST_F(ModelObjectTest, TheHostsAlgaeCoatItemsAndGroundAndCloudTheWater) {
    auto& host = ShowSandyTank();
    auto pot = Place({.size = 10, .key = "Pot"});
    source->coatingValues = {.softAlgaeInWater = 0.5f, .softAlgaeOnHardscape = 0.2f, .corallineOnHardscape = 1, .turbidity = 0.4f};
    host.Coatings().RefreshCoatings();
    auto& material = *pot->Materials().at(0);
    EXPECT_TRUE(IsCoated(pot));
    EXPECT_EQ(material.GetTexture(ShaderProperties::OverlayTexture), library->TryGetObject("Coralline")->texture);
    EXPECT_FLOAT_EQ(material.GetFloat(ShaderProperties::OverlayThreshold), 0.18f);
    EXPECT_GE(host.GetGround()->Cells().At(1, 1).firstCoating, 0.3f);
    EXPECT_THAT(manager->Fog().GetFogColor(), LooksLike(Color(0.26f, 0.295f, 0.06f, 0.8f)));

    source->coatingValues = {};
    host.Coatings().RefreshCoatings();
    EXPECT_FALSE(IsCoated(pot));
    EXPECT_EQ(manager->Fog().GetFogColor().a, 0);
}

TEST_F(ModelObjectTest, ACoatingShowsInThePicture) {
    StartDrawing();
    Show();
    auto pot = Place({.size = 40, .key = "Pot"});
    auto bare = DrawFrame().Center();
    pot->SetBlendTextures(library->TryGetObject("Moss"), 1, {}, 0);
    auto mossy = DrawFrame().Center();
    EXPECT_GT(bare.r, bare.g);
    EXPECT_GT(mossy.g, mossy.r);
}

}
}
