#include "core/values/SeededRandom.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/Camera.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "support/MeshCheck.h"
#include "world/cameras/CameraRig.h"
#include "world/items/SkinnedScenePart.h"

namespace game {
namespace {

using namespace engine;

struct Brick : PlacedItem {
    void Build(SceneHost& host, const Vector3& measures) {
        Initialize(host, PartMotion::Dynamic);
        auto box = GetGameObject().AddComponent<BoxCollider>();
        box->SetSize(measures);
        colliders_ = {box};
        size_ = measures.x;
    }
};

struct PlacedItemTest : ItemFixture {
    static constexpr float SandTop = -15;

    Ref<Brick> AddBrick(const Vector3& position, const Vector3& measures = {4, 4, 4}) {
        auto brick = Add<Brick>();
        brick->Build(host, measures);
        brick->Register({}, position, {}, &host);
        brick->ApplyPlacement();
        return brick;
    }
    static bool IsAt(const PlacedItem& item, const Vector3& position) { return Vector3::Distance(item.GetPosition(), position) < 0.1f; }

    SceneHost& host = ShowSandyTank();
    SeededRandom random{7};
};

TEST_F(PlacedItemTest, ADroppedItemRestsOnTheGroundInsideTheGlass) {
    int variant = 0;
    for (auto key : {"Pot", "Pot", "RiverStone", "Boulder", "Driftwood"}) {
        SCOPED_TRACE(key);
        ++variant;
        auto item = Place({.variant = variant, .size = 14, .key = key, .rotation = Quaternion::Euler(30.0f * float(variant), 40, 20)});
        ASSERT_TRUE(item->TryDropPlace({}, {.area = host.GetVolumeBounds(), .depthGround = 0.5f}, random));
        EXPECT_TRUE(item->RestsOnGround());
        auto position = item->GetPosition();
        RunFrames(5);
        EXPECT_EQ(item->GetPosition(), position);

        auto vertices = item->GetMeshFilter()->sharedMesh->Vertices();
        item->GetTransform().TransformPoints(vertices);
        Bounds around{position, {}};
        for (auto& vertex : vertices) around.Encapsulate(vertex);
        EXPECT_NEAR(around.Min().y, SandTop - 0.5f, 0.4f);
        auto glass = host.GetVolumeBounds();
        glass.Expand(1);
        EXPECT_TRUE(glass.Contains(around.Min()) && glass.Contains(around.Max()));
        host.RemoveSceneObject(item);
    }
}

TEST_F(PlacedItemTest, ADropLandsOnAnotherItemOnlyIfThatIsAllowed) {
    AddBrick({0, SandTop + 2, 0}, {20, 4, 20});
    auto brick = AddBrick({25, 0, 0});
    DropRequest request{.area = {{}, {5, 5, 5}}, .depthOther = 1, .depthGround = 0.25f};
    EXPECT_FALSE(brick->TryDropPlace({}, request, random));
    EXPECT_FALSE(brick->Placing());

    request.belowTopOnly = true;
    ASSERT_TRUE(brick->TryDropPlace({}, request, random));
    EXPECT_FALSE(brick->RestsOnGround());
    EXPECT_NEAR(brick->GetPosition().y, SandTop + 4 + 2 - 1, 0.15f);

    // It lands flat, and so rests from its first contact on.
    request.belowTopOnly = false;
    request.area.center.x = 20;
    ASSERT_TRUE(brick->TryDropPlace({}, request, random));
    EXPECT_NEAR(brick->GetPosition().y, SandTop + 2 - 0.25f, 0.15f);
}

TEST_F(PlacedItemTest, WithoutSimulationAnItemIsStoodUprightAndSunk) {
    auto brick = AddBrick({});
    brick->SetPose({}, Quaternion::Euler(180, 30, 0));
    ASSERT_TRUE(brick->TryDropPlace({}, {.area = {{}, {10, 10, 10}}, .noSimulation = true, .depthGround = 1.5f}, random));
    EXPECT_NEAR(brick->GetPosition().y, SandTop + 2 - 1.5f, 0.1f);
    EXPECT_NEAR(brick->GetTransform().Up().y, 1, 1e-4);
}

TEST_F(PlacedItemTest, DropPointsLeaveRoomForTheItemIfThereIsAny) {
    for (auto [size, reach] : {std::pair(16.0f, 2.0f), {21.0f, 10.0f}}) {
        float furthest = 0;
        for (int i = 0; i < 200; ++i)
            furthest = std::max(furthest, std::abs(PlacedItem::RandomDropPoint({{}, {10, 1, 30}}, size, random).x));
        EXPECT_NEAR(furthest, reach * 0.95f, reach * 0.05f);
    }
}

TEST_F(PlacedItemTest, AMoveIsShortStaysInsideAndKeepsToTheFreeAxes) {
    auto brick = AddBrick({});
    brick->MoveConstrained({25, 0, 0});
    EXPECT_TRUE(IsAt(*brick, {10, 0, 0}));
    brick->SetPose({26, 0, 16}, Quaternion::identity);
    brick->MoveConstrained({31, 1, 21});
    EXPECT_TRUE(IsAt(*brick, {28, 1, 18}));

    brick->SetPose({}, Quaternion::identity);
    brick->SetConstraints({.position = {false, true, false}, .rotation = {true, false, true}});
    brick->MoveConstrained({1, 2, 3});
    EXPECT_TRUE(IsAt(*brick, {1, 0, 3}));
    Camera& camera = manager->GetCameraRig().GetCamera();
    camera.GetTransform().SetRotation(Quaternion::identity);
    brick->RotateBy({10, 20, 30});
    EXPECT_LT(Vector3::Distance(brick->GetTransform().Forward(), Quaternion::Euler(0, 20, 0) * Vector3::forward), 1e-3);

    auto plank = AddBrick({}, {70, 2, 2});
    plank->MoveConstrained({3, 4, 0});
    EXPECT_NEAR(plank->GetPosition().x, 0, 1e-4);
}

TEST_F(PlacedItemTest, AReleasedItemFallsAndFreezesUnlessItIsBuried) {
    auto falling = AddBrick({0, SandTop + 3, 0});
    auto buried = AddBrick({10, SandTop, 0});
    auto high = AddBrick({-10, 10, 0});
    for (auto& brick : {falling, buried, high}) {
        brick->SetHeld(true);
        brick->SetHeld(false);
    }
    EXPECT_FALSE(falling->Body()->IsKinematic());
    EXPECT_TRUE(buried->Body()->IsKinematic());
    RunFrames(60);
    EXPECT_TRUE(falling->Body()->IsKinematic());
    EXPECT_NEAR(falling->GetPosition().y, SandTop + 2, 0.2f);

    host.OnApplicationQuit();
    EXPECT_TRUE(IsAt(*high, {-10, SandTop + 2 - 0.1f, 0}));
    EXPECT_TRUE(high->Body()->IsKinematic());
}

TEST_F(PlacedItemTest, HighlightsSwitchThePassAndItsColour) {
    auto pot = Place({.size = 12, .key = "Pot"});
    auto& material = *pot->Materials().at(0);
    auto shownColour = [&]() -> std::optional<Vector4> {
        if (!material.IsPassEnabled(material.GetShader()->Passes().at(1))) return {};
        return material.GetVector(ShaderProperties::HighlightColour);
    };
    EXPECT_FALSE(shownColour());
    pot->ShowMark({1, 2, 3}, 4, 0.5f);
    EXPECT_EQ(material.GetFloat(ShaderProperties::MarkRadius), 4);
    pot->ShowBlocked();
    EXPECT_EQ(shownColour(), Vector4(1, 0, 0, 1));
    EXPECT_EQ(material.GetFloat(ShaderProperties::MarkRadius), 0);
    pot->SetHighlightLevel(0.25f);
    EXPECT_EQ(shownColour(), Vector4(1, 0.5f, 0, 0.25f));
    host.Contents().ClearBrushHighlights();
    pot->SetHighlightLevel(0.25f);
    EXPECT_FALSE(shownColour());
    pot->SetHeld(true);
    EXPECT_EQ(shownColour(), Vector4(0, 1, 0, 1));
}

TEST_F(PlacedItemTest, TheColumnIsOpenOnlyAtItsEnds) {
    auto& column = *PlacedItem::GetColumnMesh();
    EXPECT_EQ(column.Triangles().size(), 120u);
    EXPECT_EQ(MeshCheck::OpenEdges(column).size(), 40u);
}

TEST_F(PlacedItemTest, ASkinnedPartCountsItsMeshAndSwapsItsMaterials) {
    struct Stalk : SkinnedScenePart {
        using ScenePart::materials_;
    };
    auto stalk = Add<Stalk>();
    stalk->Initialize(host, PartMotion::Dynamic);
    EXPECT_FALSE(stalk->Body());
    auto renderer = stalk->GetSkinnedRenderer();
    renderer->sharedMesh = PlacedItem::GetColumnMesh();
    EXPECT_EQ(stalk->VertexCount(), 40);

    renderer->sharedMaterials = stalk->materials_ = {New<Material>(library->MainMaterial())};
    stalk->SetMaterialOverride(true);
    EXPECT_NE(renderer->sharedMaterials, stalk->materials_);
    stalk->SetMaterialOverride(false);
    EXPECT_EQ(renderer->sharedMaterials, stalk->materials_);
}

}
}
