#include "engine/assets/loading/Addressables.h"
#include "engine/assets/loading/AssetSystem.h"
#include "engine/graphics/Graphics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshFilter.h"
#include "rendering/ShaderNames.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/AppearanceEntry.h"
#include "world/ShaderGlobals.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundDust.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/PlacementSceneHost.h"

namespace game {
namespace {

using namespace engine;

struct GroundTest : WorldFixture {
    /// Returns a material of one colour. `latestTextures` watches the set that was loaded last.
    Ref<GroundMaterial> NewMaterial(const std::string& address, const Color& colour, float relief) {
        Addressables::Register(address, [=, this] {
            auto texture = New<Texture2D>(1, 1, TextureFormat::RGBA32);
            texture->SetPixels32(std::vector{Color32(colour)});
            auto textures = New<GroundTextureSet>();
            textures->colours = texture;
            latestTextures = textures;
            return textures;
        });
        auto material = New<GroundMaterial>();
        material->textureKey = address;
        material->tileSize = 10;
        material->reliefHeight = relief;
        return material;
    }
    Ref<GroundBuilder> Built(Ref<GroundBuilder> ground) {
        RunFrames();
        return ground;
    }
    Ref<GroundBuilder> Restore(GroundGrid cells) { return GroundBuilder::Create(*host, std::move(cells), red, blue, {}, ready); }
    GroundGrid Level(const GroundCell& value) {
        auto cells = GroundBuilder::GridFor(*host);
        cells.ForEach([&](GroundCell& cell, int, int) { cell = value; });
        return cells;
    }
    static Mesh& MeshOf(const Ref<GroundBuilder>& ground) { return *ground->GetMeshFilter()->sharedMesh; }
    static Ray DownAt(float x, float z) { return {{x, 500, z}, Vector3::down}; }

    WeakRef<GroundTextureSet> latestTextures;
    Ref<GroundMaterial> red = NewMaterial("red", {1, 0, 0}, 0.4f);
    Ref<GroundMaterial> blue = NewMaterial("blue", {0, 0, 1}, 1);
    Ref<SceneHost> host = manager->GetDefaultSceneHost();
    int readyCount = 0;
    ScenePartReadyHandler ready = [this](auto&) { ++readyCount; };
};

struct GroundSizeTest : GroundTest, testing::WithParamInterface<Vector3> {
    GroundSizeTest() { host = Add<PlacementSceneHost>(volume); }
    Ref<GroundBuilder> Seeded(int seed) { return GroundBuilder::CreateSeeded(*host, red, blue, seed, ready); }
    Bounds volume{{}, GetParam() / 2};
};
INSTANTIATE_TEST_SUITE_P(Tanks, GroundSizeTest, testing::Values(Vector3(20, 20, 20), Vector3(60, 40, 40), Vector3(200, 100, 100)));

TEST_P(GroundSizeTest, MeshQueryAndColliderAgree) {
    for (auto ground : {Built(Seeded(1)), Built(GroundBuilder::CreateRandom(*host, red, blue, {}))}) {
        for (auto u : {-0.99f, -0.31f, 0.47f, 0.99f}) {
            for (auto v : {-0.98f, 0.13f, 0.98f}) {
                auto x = u * volume.extents.x;
                auto z = v * volume.extents.z;
                auto height = ground->SampleWorldHeight(x, z, volume);
                EXPECT_GT(height, volume.Min().y);
                EXPECT_NEAR(ground->RaycastSurface(DownAt(x, z)).value().point.y, height, 0.02f);
                EXPECT_NEAR(ground->RaycastGround(DownAt(x, z)).value().point.y, height, 0.1f);
            }
        }
        EXPECT_EQ(ground->Visual()->GetTransform().Position(), Vector3::zero);
        EXPECT_EQ(ground->SampleBlend(-1000, -1000), ground->Cells().At(0, 0).blend);
    }
}

TEST_P(GroundSizeTest, TheSkirtClosesTheGround) {
    auto ground = Built(Seeded(2));
    auto& mesh = MeshOf(ground);
    ASSERT_TRUE(MeshCheck::IsSound(mesh));
    // The bottom's four long edges lie along the many short ones of the skirt, so these cancel only in their sum.
    std::map<std::pair<float, float>, float> gaps;
    for (auto [from, to] : MeshCheck::OpenEdges(mesh)) {
        ASSERT_EQ(std::max(from.y, to.y), volume.Min().y);
        if (from.x == to.x) gaps[{from.x, 0}] += to.z - from.z;
        else gaps[{0, from.z}] += to.x - from.x;
    }
    EXPECT_EQ(gaps.size(), 4u);
    for (auto [side, gap] : gaps) EXPECT_NEAR(gap, 0, 0.001f);
}

TEST_P(GroundSizeTest, TheSameSeedGivesTheSameGround) {
    auto ground = Seeded(3);
    EXPECT_NE(Seeded(4)->Cells(), ground->Cells());
    auto again = Seeded(3);
    EXPECT_EQ(again->Cells(), ground->Cells());
    EXPECT_EQ(again->TextureOffset(), ground->TextureOffset());
}

TEST_F(GroundTest, TheMeshCarriesTheGridToTheShader) {
    auto ground = Built(Restore(Level({.height = 5, .blend = 1, .secondCoating = 1})));
    auto& mesh = MeshOf(ground);
    EXPECT_EQ(mesh.VertexCount(), 1696);
    EXPECT_EQ(mesh.Triangles(0).size(), 9678u);
    EXPECT_EQ(ground->MaxHeight(), 20.5f);
    EXPECT_TRUE(Vector3::Approximately(mesh.Vertices()[0], {-29.99f, -15, -19.99f}));
    EXPECT_EQ(mesh.Normals()[49], Vector3::up);
    EXPECT_EQ(Color(mesh.Colors()[0]), Color(0, 1, 1, 1));
    EXPECT_EQ(Color(mesh.Colors()[49]), Color(0, 0, 1, 1));
    EXPECT_TRUE(Vector4::Approximately(mesh.UVs(0)[1536], {-3.499f, -1.999f, -3.499f, -1.999f}));
    EXPECT_FALSE(ground->RaycastSurface({{0, -18, -100}, Vector3::forward})) << "the skirt is not picked";
}

TEST_F(GroundTest, ADiveSiteHasACoarseGroundWithoutASkirt) {
    GroundSite site{.area = {{}, {80, 20, 40}}};
    auto ground = Built(GroundBuilder::CreateForDiveSite(*host, site, {.heightHigh = 5}, 1, red, blue, ready));
    auto& mesh = MeshOf(ground);
    EXPECT_EQ(mesh.VertexCount(), 20 * 10);
    EXPECT_EQ(mesh.SubMeshCount(), 1);
    EXPECT_NEAR(mesh.UVs(0)[0].x, -4, 0.001f);
    EXPECT_EQ(ground->Materials().at(0)->GetFloat(ShaderProperties::SecondRelief), 2);
    EXPECT_TRUE(ground->RaycastGround(DownAt(75, 35)));
}

TEST_F(GroundTest, AStoredGridIsRefusedUnlessItFitsAndIsFinite) {
    auto stored = Level({.height = 9});
    EXPECT_EQ(Restore(stored)->Cells(), stored);
    auto withNaN = stored;
    withNaN.At(47, 31).blend = std::nanf("");
    auto withInfinity = stored;
    withInfinity.At(3, 3).height = Mathf::Infinity;
    for (auto& cells : {GroundGrid(), GroundGrid(48, 33), GroundGrid(32, 48), withNaN, withInfinity}) {
        auto ground = Built(Restore(cells));
        EXPECT_EQ(MeshOf(ground).VertexCount(), 1696);
        EXPECT_NEAR(ground->Cells().At(3, 3).height, 2.35f, 1.2f);
    }
}

TEST_F(GroundTest, AGroundWithoutHeightDividesByNothing) {
    auto ground = Built(Restore(Level({})));
    EXPECT_EQ(ground->SampleHeight01(0, 0), 0);
    EXPECT_NEAR(ground->RaycastGround(DownAt(1, 1)).value().point.y, -20, 0.01f);
    EXPECT_EQ(Shader::Globals().GetFloat(ShaderGlobals::GroundBlendHeight), 0);
    EXPECT_TRUE(MeshCheck::IsSound(MeshOf(ground)));
}

TEST_F(GroundTest, NewMaterialsAreLoadedWithoutASecondReport) {
    auto ground = Built(Restore(Level({.height = 2})));
    ground->SetSources(red, blue);
    EXPECT_TRUE(ground->IsBuilt());

    expectedError = "unknown";
    ground->SetSources(GroundMaterialRegistry::Instance()->TryGet("Marbles"), red);
    EXPECT_THAT(world.log.Entries().back().text, testing::HasSubstr(expectedError));
    EXPECT_EQ(ground->FirstSource(), red);
    EXPECT_FALSE(ground->RaycastGround(DownAt(0, 0)));
    RunFrames();
    EXPECT_TRUE(ground->RaycastGround(DownAt(0, 0)));
    EXPECT_EQ(ground->Materials().at(0)->GetFloat(ShaderProperties::SecondRelief), 0.4f);
    EXPECT_EQ(readyCount, 1);
}

TEST_F(GroundTest, AFailedLoadIsReportedReadyAndAnotherMaterialStillBuildsTheGround) {
    expectedError = "nowhere";
    blue->textureKey = "nowhere";
    auto ground = Built(Restore(Level({.height = 2})));
    EXPECT_EQ(readyCount, 1);
    EXPECT_FALSE(ground->IsBuilt());

    ground->SetSources(red, red);
    EXPECT_TRUE(Built(ground)->RaycastGround(DownAt(0, 0)));
    EXPECT_EQ(readyCount, 1);
}

TEST_F(GroundTest, AGroundThatIsGoneReleasesItsLoadsAndIgnoresTheirAnswers) {
    AssetSystem::Current().Released().limit = 0;
    auto otherUser = Addressables::LoadAssetAsync<GroundTextureSet>("red");
    auto ground = GroundBuilder::CreateRandom(*host, red, red, ready);
    Object::Destroy(&ground->GetGameObject());
    RunFrames(2);
    EXPECT_EQ(readyCount, 0);
    EXPECT_FALSE(ground->Visual());
    EXPECT_TRUE(Alive(latestTextures));
    Addressables::Release(otherUser);
    EXPECT_FALSE(Alive(latestTextures));

    Built(GroundBuilder::CreateRandom(*host, red, red, ready))->Hide();
    EXPECT_FALSE(Alive(latestTextures));
}

TEST_F(GroundTest, TheMapsShowTheGroundFromAbove) {
    StartDrawing();
    auto cells = Level({.height = 2});
    cells.ForEach([](GroundCell& cell, int column, int row) {
        if (column < 24 && row >= 16) cell = {.height = 8, .blend = 1};
    });
    auto ground = Built(Restore(cells));
    auto& globals = Shader::Globals();
    Picture colours(As<RenderTexture>(globals.GetTexture(ShaderGlobals::FirstGroundMap)));
    EXPECT_GT(colours.At(50, 460).r, 0.7f);
    EXPECT_GT(colours.At(50, 50).b, 0.7f);
    EXPECT_GT(colours.At(460, 460).b, 0.7f);
    auto depths = New<RenderTexture>(8, 8, 0);
    Graphics::Blit(globals.GetTexture(ShaderGlobals::GroundDepthMap), depths);
    EXPECT_NEAR(Picture(depths).At(1, 6).r, 0, 0.01f);
    EXPECT_NEAR(Picture(depths).At(6, 1).r, 0.75f, 0.01f);

    world.drawMode = DrawMode::Off;
    manager->Options().SetTessellation(true);
    ground->RenderGroundMaps();
    EXPECT_EQ(globals.GetVector(ShaderGlobals::GroundMin), Vector4(-30, -20.5f, -20));
    EXPECT_FLOAT_EQ(globals.GetFloat(ShaderGlobals::GroundBlendHeight), 0.4f / 9);
}

TEST_F(GroundTest, APatternCoatsTheSameGroundInTheSameWay) {
    auto ground = Built(Restore(Level({.height = 2})));
    auto algae = New<AppearanceEntry>();
    auto mulm = New<AppearanceEntry>();
    mulm->overlayStrength = 1;
    ground->SetOverlay(mulm);
    ground->ApplyPattern(algae, 0.8f, {}, 1);
    ground->ApplyMaterials();
    auto coated = ground->Cells();
    for (auto& cell : coated.Cells()) ASSERT_TRUE(cell.firstCoating >= 0.4f && cell.firstCoating <= 0.8f && cell.secondCoating == 0);
    EXPECT_NE(coated.At(0, 0), coated.At(0, 1));
    EXPECT_GT(MeshOf(ground).Colors()[0].r, 100);
    EXPECT_FLOAT_EQ(ground->Materials().at(0)->GetFloat(ShaderProperties::CoatingScale), 0.5f);

    ground->ApplyPattern(algae, 0.8f, {}, 1);
    ground->ApplyPattern({}, 1, {}, 1);
    EXPECT_EQ(ground->Cells(), coated);
}

TEST_F(GroundTest, TheMarkerShowsOnlyWhereTheBrushCanWork) {
    auto ground = Restore(Level({.height = 2}));
    ground->SetMarkerEnabled(true);   // the build switches it off again
    RunFrames();
    auto& material = *ground->Materials().at(0);
    auto showsAt = [&](float x) {
        ground->UpdatePointerMarker(DownAt(x, 0), true);
        return material.IsPassEnabled(*material.GetShader()->FindPass(ShaderPasses::Highlight));
    };
    EXPECT_FALSE(showsAt(5));
    ground->SetMarkerEnabled(true);
    EXPECT_FALSE(showsAt(50));
    EXPECT_TRUE(showsAt(5));
    EXPECT_NEAR(material.GetVector(ShaderProperties::BrushPosition).x, 5, 0.001f);
    shell->groundBrushBlocked = true;
    EXPECT_FALSE(showsAt(5));
}

TEST_F(GroundTest, DustRisesFromTheMaterialThatIsStirred) {
    red->dustAmount = 2;
    auto cells = Level({.height = 2});
    cells.ForEach([](GroundCell& cell, int column, int) { cell.blend = column < 24 ? 1 : 0; });
    auto ground = Built(Restore(cells));
    auto& dust = manager->GetGroundDust();
    auto& system = dust.GetSystem(GroundSource::First);
    EXPECT_FLOAT_EQ(system.main.startLifetime.max, 1.6f);

    ground->EmitDustAt({20, -18, 0}, 100);
    ground->EmitDustAt({-20, -18, 0}, 1);
    EXPECT_TRUE(system.Particles().empty());
    EXPECT_TRUE(dust.GetSystem(GroundSource::Second).Particles().empty());
    ground->EmitDustAt({-20, -18, 0}, 100);
    ASSERT_EQ(system.Particles().size(), 1u);
    auto cloud = system.Particles().front();
    EXPECT_EQ(cloud.size, 5);

    manager->Options().SetPaused(true);
    RunFrames(2);
    EXPECT_EQ(system.Particles().front().position, cloud.position);
    manager->Options().SetPaused(false);
    RunFrames(2);
    EXPECT_GT(system.Particles().front().position.y, cloud.position.y);
    dust.SetParticlesHidden(true);
    dust.SetParticlesHidden(false);
    ASSERT_TRUE(system.Particles().empty());

    auto ball = Add<SphereCollider>();
    ball->GetTransform().SetPosition({-20, -16, 0});
    ball->GetGameObject().SetLayer(manager->Layers().creatureLayer);
    ball->GetGameObject().AddComponent<Rigidbody>()->SetVelocity({0, -15, 0});
    RunFrames(15);
    EXPECT_FALSE(system.Particles().empty());
}

TEST_F(GroundTest, EveryMaterialOfTheStockBuildsAGround) {
    auto registry = GroundMaterialRegistry::Instance();
    EXPECT_THAT(registry->GetNames(), testing::ElementsAre("FineSand", "RiverSand", "FineGravel", "CoarseGravel", "Soil", "CrushedCoral"));
    for (auto& key : registry->GetNames()) {
        auto ground = Built(GroundBuilder::CreateRandom(*host, registry->TryGet(key), red, {}));
        EXPECT_TRUE(ground->IsBuilt()) << key;
    }
}

TEST_F(GroundTest, ARegistryKeepsTheFirstOfTwoEntriesWithOneKey) {
    expectedError = "twice";
    auto registry = Add<GroundMaterialRegistry>(std::vector<GroundMaterialRegistry::Entry>{{"Sand", red}, {"Sand", blue}});
    EXPECT_EQ(registry->TryGet("Sand"), red);
    EXPECT_EQ(registry->GetNames().size(), 1u);
}

}
}
