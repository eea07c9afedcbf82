#include "engine/assets/loading/Addressables.h"
#include "geometry/Triangle.h"
#include "models/definitions/GeneratedModelAsset.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "world/dressing/DressingObject.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/hosts/InterestPoints.h"

namespace game {
namespace {

using namespace engine;

struct DressingTest : ItemFixture {
    DressingTest() {
        Addressables::Register("test/Stone", [] { return New<GeneratedModelAsset>(); });
        auto stone = New<GeneratedModelDefinition>();
        stone->name = "Stone";
        stone->minSize = 4;
        stone->maxSize = 40;
        stone->assets = {"test/Stone"};
        stone->paintAllowed = true;
        library->content.generatedDefinitions = {stone};
        library->BuildTables();
    }
    Ref<DressablePart> PlaceStone(float size = 10, DressingSource dressing = {}) {
        auto stone = Place({.size = size, .key = "Stone", .dressing = std::move(dressing)});
        stone->Freeze();
        return stone;
    }
    /// Points in a row on the sand, two units apart.
    std::vector<ScatterInstance> Row(int count, float scale = 1, Vector3 normal = Vector3::up) const {
        std::vector<ScatterInstance> points;
        for (int index = 0; index < count; ++index)
            points.push_back({{float(2 * (index % 20) - 20), sandHeight, float(2 * (index / 20))}, normal, scale, 7});
        return points;
    }
    ScatterResult Build(const char* key, const std::vector<ScatterInstance>& points) {
        return service->BuildForDefinition(*ShapeRegistry::TryGet(key), {.points = points, .host = host});
    }
    DressingSource PatchOnSand(const char* key, float densityCap, float pieceScale) const {
        DressingSource stored;
        stored.Set(key, {{.position = DressingAnchor::PositionOn(ground.GetTransform(), {0, sandHeight, 0}),
                          .radius = 2,
                          .densityCap = densityCap,
                          .pieceScale = pieceScale,
                          .normal = {0, -1, 0}}});
        return stored;
    }

    SceneHost& host = ShowSandyTank();
    HostContents& contents = host.Contents();
    GroundBuilder& ground = *host.GetGround();
    const float sandHeight = host.GetFloorHeight() + 5;
    Ref<ScatterMeshService> service = ScatterMeshService::Instance();
    Ref<SurfaceScatterSettings> moss = ShapeRegistry::TryGet(DressingNames::Moss);
    const Ray fromAbove{{0, 19, 0}, {0, -1, 0}};
};

TEST_F(DressingTest, EveryDressingBuildsTheSameFinitePiecesFromTheSamePoints) {
    std::set<ScatterForm> forms;
    for (auto& settings : service->SortedShapes()) {
        SCOPED_TRACE(settings->name);
        forms.insert(settings->form);
        auto first = Build(settings->name.c_str(), Row(6));
        contents.DressingSpheres().Clear();
        auto second = Build(settings->name.c_str(), Row(6));
        contents.DressingSpheres().Clear();
        ASSERT_GE(first.count, 5);
        EXPECT_EQ(first.mesh->Vertices(), second.mesh->Vertices());
        EXPECT_EQ(first.mesh->UVs(0), second.mesh->UVs(0));
        EXPECT_TRUE(std::ranges::all_of(first.mesh->Vertices(), [&](auto& vertex) { return std::abs(vertex.y - sandHeight) < 2; }));
        EXPECT_TRUE(std::ranges::all_of(first.mesh->Normals(), [](auto& normal) { return normal.Magnitude() > 0.5f; }));
        EXPECT_TRUE(settings->makeMaterial()->MainTexture());
    }
    EXPECT_GE(forms.size(), 24u);
    EXPECT_TRUE(ground.GetFirstItemIfReady()->IsEnabled());

    moss->form = ScatterForm(6);
    EXPECT_FALSE(Build(DressingNames::Moss, Row(3)).mesh);
}

TEST_F(DressingTest, EachShapeHasItsSteepestSlope) {
    struct Case {
        const char* key;
        float normalY;
        bool grows;
    };
    for (auto [key, normalY, grows] : {Case{"Ferns", 0.49f, false},
                                       {"Ferns", 0.5f, true},
                                       {"Clover", 0.49f, true},
                                       {"Hairgrass", 0.49f, false},
                                       {"Moss", -1, true},
                                       {"Polyps", -0.01f, false},
                                       {"MushroomCorals", -0.51f, false},
                                       {"MushroomCorals", -0.49f, true}}) {
        std::vector<ScatterInstance> points{{{}, {std::sqrt(1 - normalY * normalY), normalY, 0}}};
        EXPECT_EQ(Build(key, points).count > 0, grows) << key << " at " << normalY;
    }
}

TEST_F(DressingTest, MossKeepsItsWidthWhicheverWayItGrows) {
    for (auto normal : {Vector3::up, -Vector3::up, Vector3::right, Vector3::forward}) {
        auto mesh = Build(DressingNames::Moss, Row(1, 1, normal)).mesh;
        auto width = mesh->Vertices()[1] - mesh->Vertices()[0];
        EXPECT_GT(Vector3::Cross(width, mesh->Normals()[0]).Magnitude(), 0.55f);
    }
}

TEST_F(DressingTest, ALawnGrowsLowerAtItsRimAndStaysBehindTheGlass) {
    std::vector<ScatterInstance> points;
    auto glass = host.GetVolumeBounds();
    for (float x = -6; x <= 6; x += 0.5f)
        for (float z = 0; z <= 6; z += 0.5f) points.push_back({{x, sandHeight, glass.Min().z + z}, Vector3::up, 2, 7});
    auto lawn = Build("Hairgrass", points).mesh;
    ASSERT_TRUE(lawn);
    float shares[2] = {}, counts[2] = {};
    for (std::size_t index = 0; index < lawn->Vertices().size(); ++index) {
        auto& root = lawn->Vertices()[index];
        Vector4 shown = lawn->UVs(2)[index];
        EXPECT_GT(root.z + shown.z, glass.Min().z - 1);
        auto isInside = std::abs(root.x) < 2 && std::abs(root.z - glass.Min().z - 3) < 1;
        if (!isInside && std::abs(root.x) < 5.9f) continue;
        shares[isInside] += shown.w;
        ++counts[isInside];
    }
    EXPECT_GT(shares[1] / counts[1], 0.95f);
    EXPECT_LT(shares[0] / counts[0], 0.8f);
}

TEST_F(DressingTest, TheGroundIsDarkerUnderPlantsUntilTheyAreRemoved) {
    auto deepestShade = [&] {
        float deepest = 0;
        for (Vector4 shade : ground.GetMeshFilter()->sharedMesh->UVs(2)) deepest = std::max(deepest, shade.x);
        return deepest;
    };
    ground.InitScatter(PatchOnSand("Pebbles", 2, 1));
    ground.BuildScatterMeshes();
    EXPECT_EQ(deepestShade(), 0);
    ground.InitScatter(PatchOnSand("Hairgrass", 4, 2));
    ground.BuildScatterMeshes();
    EXPECT_GT(deepestShade(), 0.3f);
    ground.ClearScatter();
    ground.RebuildScatterMeshes();
    EXPECT_EQ(deepestShade(), 0);
}

TEST_F(DressingTest, PiecesAvoidSolidsAndClaimedRoom) {
    PlaceStone();
    std::vector<ScatterInstance> inStone{{{}, Vector3::up, 0.5f}};
    for (auto key : {"Pebbles", "Ferns", "Hairgrass", "ButtonPolyps", "MushroomCorals", "Polyps", "Tentacles"})
        EXPECT_EQ(Build(key, inStone).count, 0) << key;
    for (auto key : {"Moss", "Barnacles", "HairAlgae"}) EXPECT_EQ(Build(key, inStone).count, 1) << key;

    auto boulder = Build("Pebbles", Row(1, 4));
    EXPECT_EQ(boulder.spots.size(), 1u);
    EXPECT_EQ(DressingObject::Create(host, moss, boulder)->Colliders().size(), 1u);
    EXPECT_EQ(Build("Pebbles", Row(1)).count, 0);
    EXPECT_EQ(Build("Hairgrass", Row(1)).count, 0);
}

TEST_F(DressingTest, EveryTwentiethTentacleIsMarkedUntilItsObjectGoes) {
    auto pieces = Build(DressingNames::Tentacles, Row(45));
    EXPECT_EQ(pieces.mesh->VertexCount(), 45 * 7 * 6);
    EXPECT_EQ(pieces.markers.size(), 3u);
    auto object = DressingObject::Create(host, moss, pieces);
    EXPECT_TRUE(host.Interests().RandomInterestPoint(InterestKind::DressingSpot));
    object->Release();
    EXPECT_FALSE(host.Interests().RandomInterestPoint(InterestKind::DressingSpot));
}

TEST_F(DressingTest, AStrokeAddsRefreshesAndErasesAnchorsFromItsOwnSide) {
    auto stone = PlaceStone();
    stone->PaintByRay(fromAbove, {.densityCap = 1}, moss);
    stone->PaintByRay(fromAbove, {.densityCap = 3, .pieceScale = 2}, moss);
    auto stored = stone->Dressing().Store().Get("Moss");
    ASSERT_EQ(stored.size(), 1u);
    EXPECT_EQ(stored[0].densityCap, 3);
    EXPECT_EQ(stored[0].pieceScale, 2);

    auto point = stone->Dressing().Anchors().Get(moss)[0].WorldPosition();
    stone->EraseNear(Ray({}, Vector3::up), point, 1, moss);
    stone->EraseNear(fromAbove, point + Vector3(3.1f, 0, 0), 1, moss);
    EXPECT_EQ(stone->Dressing().Store().Get("Moss"), stored);
    stone->EraseNear(fromAbove, point + Vector3(2.9f, 0, 0), 1, moss);
    EXPECT_TRUE(stone->Dressing().Anchors().IsEmpty());

    SeededRandom random(1);
    stone->SeedAnchors({.candidates = {&moss, 1}, .coverage = 1}, random);
    EXPECT_TRUE(stone->Dressing().Anchors().IsEmpty());
    stone->SetSize(30);
    stone->SeedAnchors({.candidates = {&moss, 1}, .coverage = 1}, random);
    EXPECT_GT(stone->Dressing().Anchors().Get(moss).size(), 10u);
}

TEST_F(DressingTest, DressingLiesOnItsItemAlsoAfterAMoveAndLeavesWithIt) {
    auto stone = PlaceStone();
    stone->PaintByRay(fromAbove, {.spread = 4, .densityCap = 2}, moss);
    for (auto position : {Vector3(0, 0, 0), Vector3(12, 2, 3)}) {
        stone->SetPose(position, Quaternion::Euler(position * 5));
        RunFrames(2);
        ASSERT_EQ(contents.Dressing().size(), 1u);
        auto& pieces = *contents.Dressing()[0]->GetMeshFilter()->sharedMesh;
        EXPECT_GT(pieces.VertexCount(), 100);
        EXPECT_EQ(contents.DressingVertexCount(), pieces.VertexCount());

        auto& surface = *stone->GetMeshFilter()->sharedMesh;
        auto corner = [&](std::size_t index) {
            return stone->GetTransform().TransformPoint(surface.Vertices()[surface.Triangles(0)[index]]);
        };
        for (std::size_t left = 0; left < pieces.Vertices().size(); left += 80) {
            auto root = (pieces.Vertices()[left] + pieces.Vertices()[left + 1]) / 2;
            auto isOnSurface = false;
            for (std::size_t first = 0; first < surface.Triangles(0).size() && !isOnSurface; first += 3) {
                auto a = corner(first), b = corner(first + 1), c = corner(first + 2);
                isOnSurface =
                    TriangleArea(root, a, b) + TriangleArea(root, b, c) + TriangleArea(root, c, a) < TriangleArea(a, b, c) * 1.001f;
            }
            EXPECT_TRUE(isOnSurface);
        }
    }
    auto object = contents.Dressing()[0];
    host.RemoveSceneObject(stone);
    RunFrames();
    EXPECT_FALSE(Alive(object));
    EXPECT_EQ(contents.DressingVertexCount(), 0);
}

TEST_F(DressingTest, AFallingItemGetsItsDressingBackOnlyOnceItRests) {
    auto coral = Place({.size = 6, .key = "LeatherCoral"});
    coral->SetPose({0, sandHeight + 6, 0}, Quaternion::identity);
    RunFrames(2);
    ASSERT_EQ(contents.Dressing().size(), 1u);
    coral->Unfreeze();
    RunFrames(2);
    // Most of these short frames have no fixed step.
    for (int frame = 0; frame < 12; ++frame) {
        world.RunFrame(0.005f);
        EXPECT_TRUE(contents.Dressing().empty());
    }
    for (int frame = 0; frame < 1000 && contents.Dressing().empty(); ++frame) RunFrames();
    EXPECT_EQ(contents.Dressing().size(), 1u);
}

TEST_F(DressingTest, AnAnchorAddsOnlyThePiecesThatItsTriangleStillLacks) {
    auto stone = PlaceStone();
    Mesh triangle;
    triangle.SetVertices(std::vector<Vector3>{{0, 0, 0}, {0, 0, 2}, {2, 0, 0}});
    triangle.SetNormals(std::vector<Vector3>(3, Vector3::up));
    triangle.SetTriangles(std::vector{0, 1, 2});
    DressingSurface surface(triangle, stone->GetTransform());
    auto anchor = [&](float densityCap, int seed, float pieceScale) {
        return DressingAnchor({.radius = 2, .densityCap = densityCap, .seed = seed, .pieceScale = pieceScale, .normal = {0, -1, 0}},
                              *stone);
    };
    // The area is 2, and the last anchor comes first: 4 pieces, then 6 less those 4, then 2 less all 6.
    std::vector anchors{anchor(1, 30, 5), anchor(3, 20, 2), anchor(2, 10, 1)};
    std::vector<int> seeds;
    for (auto& piece : surface.Scatter(anchors, 1000, 100)) {
        seeds.push_back(piece.seed);
        EXPECT_EQ(piece.scale, 1.5f);
    }
    EXPECT_EQ(seeds, (std::vector{10, 10, 10, 10, 20, 20}));

    // A triangle that holds what another dressing aims at takes none of that.
    anchors = {anchor(50, 40, 1)};
    EXPECT_TRUE(surface.Scatter(anchors, 6, 100).empty());
    surface.ResetDensities();
    EXPECT_EQ(surface.Scatter(anchors, 6, 100).size(), 12u);
}

TEST_F(DressingTest, ACoralsOwnPolypsFollowItsSizeAndHideWhenItFades) {
    auto coral = Place({.size = 6, .key = "LeatherCoral"});
    coral->Freeze();
    RunFrames(2);
    auto few = coral->Dressing().OwnObject()->PieceCount();
    coral->SetOverlayLevel(0.3f);
    coral->SetSize(12);
    RunFrames(2);
    auto polyps = coral->Dressing().OwnObject();
    EXPECT_GT(polyps->PieceCount(), 2 * few);
    EXPECT_FALSE(polyps->GetGameObject().IsActiveSelf());
    coral->SetOverlayLevel(0.25f);
    EXPECT_TRUE(polyps->GetGameObject().IsActiveSelf());

    coral->RemoveDressingKinds({.plants = true});
    EXPECT_EQ(contents.Dressing().size(), 1u);
    coral->RemoveDressingKinds({.corals = true});
    EXPECT_TRUE(contents.Dressing().empty());
}

TEST_F(DressingTest, OnlyRedTrianglesGetPiecesAndTenOnAUnitAtMost) {
    Mesh mesh;
    mesh.SetVertices(std::vector<Vector3>{{0, 0, 0}, {0, 0, 1}, {1, 0, 0}, {9, 0, 9}});
    mesh.SetNormals(std::vector<Vector3>(4, Vector3::up));
    mesh.SetTriangles(std::vector{0, 1, 2, 2, 1, 3});
    moss->densityCoefficientLarge = 1000;
    EXPECT_TRUE(ScatterOnPaintedTriangles(mesh, moss, 1, 2).instances.empty());
    mesh.SetColors(std::vector<Color>{{0.5f, 0, 0}, {0.5f, 0, 0}, {0.5f, 0, 0}, {0.09f, 0, 0}});
    auto instances = ScatterOnPaintedTriangles(mesh, moss, 1, 2).instances;
    EXPECT_EQ(instances.size(), 20u);
    EXPECT_EQ(ScatterOnPaintedTriangles(mesh, moss, 1, 2).seed, 1);
    for (auto& piece : instances) {
        EXPECT_LE(piece.position.x + piece.position.z, 1.0001f);
        EXPECT_NEAR(piece.scale / moss->scaleAtLargest, 0.5f, 0.051f);
    }
}

TEST_F(DressingTest, UnknownDressingsAreSaidOnceAndSenselessAnchorsAreDropped) {
    auto stored = PatchOnSand("Moss", 2, 1);
    stored.Set("Gone", stored.Get("Moss"));
    auto sound = stored.Get("Moss")[0];
    auto add = [&]() -> DressingAnchorData& { return stored.Get("Moss").emplace_back(sound); };
    add().pieceScale = 0;
    add().position.x = NAN;
    add().densityCap = INFINITY;
    add().normal = Vector3::up;
    PlaceStone(10, stored);
    ground.InitScatter(stored);
    contents.RegenerateDressing();
    EXPECT_EQ(LoggedLines("Gone"), 1);
    EXPECT_EQ(ground.Dressing().Store().Get("Moss"), std::vector{sound});
    EXPECT_NEAR(contents.Dressing().at(0)->GetMeshFilter()->sharedMesh->bounds.center.y, sandHeight, 0.1f);
    contents.ClearDressing();
    EXPECT_TRUE(contents.Dressing().empty());
}

TEST_F(DressingTest, GrassComesBackWhenTheStoneOnItIsTakenAway) {
    ground.InitScatter(PatchOnSand("Hairgrass", 2, 1));
    contents.RegenerateDressing();
    ASSERT_EQ(contents.Dressing().size(), 1u);
    auto stone = PlaceStone(20);
    stone->SetPose({0, sandHeight, 0}, Quaternion::identity);
    ground.RebuildScatterMeshes();
    EXPECT_TRUE(contents.Dressing().empty());
    host.RemoveSceneObject(stone);
    ground.RebuildScatterMeshes();
    EXPECT_EQ(contents.Dressing().size(), 1u);
}

TEST_F(DressingTest, PaintedPiecesStopAtTheHostsVertexLimit) {
    auto filler = New<Mesh>();
    filler->SetVertices(std::vector<Vector3>(HostContents::VertexBudget - 20));
    contents.AddDressing(DressingObject::Create(host, moss, {.mesh = filler}));
    EXPECT_TRUE(contents.CanAddDressing());
    ground.InitScatter(PatchOnSand("Moss", 8, 1));
    contents.RegenerateDressing();
    EXPECT_EQ(ground.Dressing().PaintedObjects().Get(moss)->PieceCount(), 3);
    EXPECT_FALSE(contents.CanAddDressing());
    ground.ClearScatterMeshes();
    EXPECT_TRUE(contents.CanAddDressing());
}

TEST_F(DressingTest, ItSwaysFromTheStartAndTakesTheBlendOfTwoCoatings) {
    auto object = DressingObject::Create(host, moss, Build("Moss", Row(1)));
    auto& material = *object->Materials()[0];
    EXPECT_GT(material.GetFloat(ShaderProperties::DressingScale), 0);
    auto red = New<AppearanceEntry>();
    auto blue = New<AppearanceEntry>();
    red->colour = {1, 0, 0};
    blue->colour = {0, 0, 1};
    object->SetTintBlend(red, 0.75f, blue, 0.25f);
    EXPECT_EQ(material.GetColor(ShaderProperties::DressingTint), Color(0.75f, 0, 0.25f, 0.75f));
    object->SetTintBlend({}, 0, {}, 0);
    EXPECT_EQ(material.GetColor(ShaderProperties::DressingTint).a, 0);
}

}
}
