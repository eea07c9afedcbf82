#include "engine/assets/loading/Addressables.h"
#include "engine/assets/loading/AssetSystem.h"
#include "engine/view/RenderSettings.h"
#include "rendering/RenderManager.h"
#include "support/Picture.h"
#include "support/WorldFixture.h"
#include "world/AppearanceEntry.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/HostSurround.h"
#include "world/glass/ReflectionSurface.h"
#include "world/glass/TankShell.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/hosts/PlacementSceneHost.h"

namespace game {
namespace {

using namespace engine;
using enum WallSide;
using testing::ElementsAre;

struct HostWithBase : PlacementSceneHost {
    explicit HostWithBase(Ref<ISceneSource> tank) : PlacementSceneHost(tank->GetBounds()), tank(std::move(tank)) {}
    void Awake() override { Initialize(tank, 0.5f, {}); }
    SurroundMesh BuildSurroundMesh(SurroundVariant) const override { return {New<Mesh>(), {New<Material>(Shader::Find("common/Lit"))}}; }

    Ref<ISceneSource> tank;
};

struct TankShellTest : WorldFixture {
    /// Looks at the tank's centre from the front, turned towards the left side by so many degrees.
    void LookFrom(float degrees) {
        auto rotation = Quaternion::Euler(0, degrees, 0);
        camera->GetTransform().SetPositionAndRotation(rotation * Vector3(0, 0, -120), rotation);
        glass->SetCamera(*camera);
        glass->UpdateVisibility();
    }
    /// Registers a picture, which `picture` watches once it has loaded.
    Ref<WallBackgroundDefinition> StockPicture(const std::string& address, float aspect) {
        Addressables::Register(address, [this] {
            auto texture = New<Texture2D>(2, 2);
            picture = texture;
            return texture;
        });
        return WallBackgroundDefinition::CreateForAddress(address, aspect);
    }
    const std::vector<Ref<Material>>& MaterialsOf(WallSide side) { return glass->GetWallPanel(side).renderer->sharedMaterials; }
    const std::vector<Vector4>& UvsOf(WallSide side) { return glass->GetWallPanel(side).GetMesh().UVs(0); }
    bool IsMirror(WallSide side) { return bool(glass->GetWallPanel(side).gameObject->GetComponent<ReflectionSurface>()); }

    SceneHost& host = Show(New<PlainSceneSource>(Vector3(60, 40, 20)));
    Ref<TankShell> glass = host.Surround().GetTankShell();
    Ref<Camera> camera = Add<Camera>();
    Ref<WallBackgroundDefinition> gradient = WallBackgroundDefinition::Create(Color::white, {0, 0, 1});
    WeakRef<Texture2D> picture;
};

TEST_F(TankShellTest, LargerTanksGetThickerGlass) {
    EXPECT_EQ(TankShell::GlassThicknessForSize({1, 0.5f, 0.5f}), 0.4f);
    EXPECT_NEAR(TankShell::GlassThicknessForSize({100, 50, 40}), 0.8475f, 1e-4f);
    auto empty = Add<SceneHost>();
    EXPECT_EQ(TankShell::GlassThicknessFor(empty.Get()), 0.5f);
    EXPECT_THROW(New<TankShell>(*empty), ArgumentError);
}

TEST_F(TankShellTest, PanesFaceOutAndPanelsFaceIn) {
    auto outwardness = [](const ShellPiece& piece) {
        auto& indices = piece.GetMesh().Triangles(0);
        auto corner = [&](std::size_t index) { return piece.vertices[std::size_t(indices[index])]; };
        return Vector3::Dot(Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0)).Normalized(), piece.GetTransform().Position());
    };
    for (auto [side, distance] : {std::pair(Front, 10.0f), {Back, 10.0f}, {Left, 30.0f}, {Right, 30.0f}}) {
        EXPECT_FLOAT_EQ(outwardness(glass->GetOuterPane(side)), distance + host.GlassThickness());
        EXPECT_FLOAT_EQ(outwardness(glass->GetWallPanel(side)), -distance);
        EXPECT_EQ(glass->GetWallPanel(side).span, 2 * distance);
    }
}

TEST_F(TankShellTest, NothingStandsBetweenTheCameraAndTheWater) {
    auto& pane = *glass->GetOuterPane(Front).gameObject;
    for (auto [degrees, isShown] : {std::pair(0.0f, false), {45.0f, false}, {61.0f, true}}) {
        LookFrom(degrees);
        EXPECT_EQ(pane.IsActiveSelf(), isShown) << degrees;
        EXPECT_FALSE(glass->GetWallPanel(Front).gameObject->IsActiveSelf());
        EXPECT_TRUE(glass->GetWallPanel(Back).gameObject->IsActiveSelf());
    }
    glass->SetBackground(*gradient, Front);
    LookFrom(0);
    EXPECT_TRUE(pane.IsActiveSelf());

    host.SetSceneVisible(false);
    LookFrom(0);
    EXPECT_FALSE(pane.IsActiveSelf());
}

TEST_F(TankShellTest, ABackgroundReplacesTheMirrorUntilItIsCleared) {
    auto& panel = glass->GetWallPanel(Back);
    host.Surround().ApplyDefaultWallBackground();
    host.Surround().SetWallBackground(*gradient);
    EXPECT_FALSE(IsMirror(Back));
    EXPECT_TRUE(Alive(MaterialsOf(Back).at(0)));
    for (std::size_t index = 0; index < 4; ++index)
        EXPECT_EQ(Color(panel.GetMesh().Colors()[index]), panel.vertices[index].y > 0 ? Color::white : Color(0, 0, 1));
    ASSERT_EQ(panel.GetTransform().ChildCount(), 2);
    EXPECT_EQ(panel.GetTransform().GetChild(1).Position(), Vector3(60, 0, 10.01f));

    host.Surround().ClearWallBackground();
    RunFrames();
    EXPECT_TRUE(IsMirror(Back));
    EXPECT_FALSE(glass->GetOuterPane(Back).isBacked);
    EXPECT_EQ(panel.GetTransform().ChildCount(), 0);
}

TEST_F(TankShellTest, PicturesThatLoadTogetherAreEachFittedToTheirWall) {
    AssetSystem::Current().Released().limit = 0;
    glass->SetBackground(*StockPicture("square", 1), Left);
    glass->SetBackground(*StockPicture("tall", 0.25f), Right);
    EXPECT_FALSE(glass->HasBackground(Left));
    RunFrames();
    EXPECT_THAT(UvsOf(Left), ElementsAre(Vector4(0.25f, 0), Vector4(0.25f, 1), Vector4(0.75f, 1), Vector4(0.75f, 0)));
    EXPECT_THAT(UvsOf(Right), ElementsAre(Vector4(0, 0), Vector4(0, 0.5f), Vector4(1, 0.5f), Vector4(1, 0)));

    glass->SetBackground(*WallBackgroundDefinition::CreateForObject(Texture2D::WhiteTexture()), Left);
    EXPECT_THAT(UvsOf(Left), ElementsAre(Vector4(0, 0), Vector4(0, 1), Vector4(1, 1), Vector4(1, 0)));
    EXPECT_TRUE(picture.Lock());
    glass->ClearBackground(Right);
    EXPECT_FALSE(picture.Lock());
    EXPECT_EQ(MaterialsOf(Left).at(0)->MainTexture(), Texture2D::WhiteTexture());

    glass->SetBackground(*StockPicture("last", 1), Left);
    RunFrames();
    EXPECT_TRUE(picture.Lock());
    glass->ClearBackground(Left);
    EXPECT_FALSE(picture.Lock());
}

TEST_F(TankShellTest, TheWaterTintsEveryBackgroundButThePlayersOwnPicture) {
    StartDrawing();
    RenderSettings::Current().ambientLight = Color::white;
    camera->targetTexture = New<RenderTexture>(8, 8, 16);
    camera->cullingMask = LayerMask::Of({manager->Layers().itemRenderLayer});
    LookFrom(0);
    auto colourOf = [&](const Ref<WallBackgroundDefinition>& white) {
        glass->SetBackground(*white, Back);
        camera->Render();
        return Picture(camera->targetTexture).Center();
    };
    auto own = colourOf(WallBackgroundDefinition::CreateForObject(Texture2D::WhiteTexture()));
    EXPECT_GT(own.r, 0.3f);
    EXPECT_NEAR(own.r, own.g, 0.01f);
    EXPECT_NEAR(own.r, own.b, 0.01f);
    auto tinted = colourOf(WallBackgroundDefinition::Create(Color::white, Color::white));
    EXPECT_GT(tinted.b, tinted.r + 0.05f);
}

TEST_F(TankShellTest, AMirrorMeetsTheBackgroundWithoutADarkLine) {
    StartDrawing(320, 180);
    camera->SetEnabled(false);
    manager->Reflections().SetReflectionResolution(256);
    glass->SetBackground(*WallBackgroundDefinition::Create(Color::white, Color::white), Back);
    manager->GetCameraRig().SetOrbitState({.distance = 90, .yaw = 180, .pitch = 0, .pivot = {-10, 0, 10}});
    RunFrames();
    auto frame = DrawFrame();
    // from the left wall to the background
    for (int x = 50; x < 90; ++x) EXPECT_GT(frame.At(x, 90).b, 0.6f) << x;
}

TEST_F(TankShellTest, APictureThatFailsOrComesTooLateChangesNothing) {
    expectedError = "has no asset";
    auto late = StockPicture("late", 1);
    glass->SetBackground(*WallBackgroundDefinition::CreateForAddress("missing", 1), Front);
    glass->SetBackground(*late, Left);
    glass->ClearBackground(Left);
    glass->SetBackground(*late, Back);
    glass->SetBackground(*gradient, Back);
    RunFrames();
    EXPECT_TRUE(IsMirror(Front));
    EXPECT_TRUE(IsMirror(Left));
    EXPECT_EQ(MaterialsOf(Back).at(0)->GetShader(), Shader::Find(Shaders::GradientWall));

    glass->SetBackground(*late, Right);
    manager->ShowSource({});
    RunFrames(2);
    EXPECT_FALSE(picture.Lock());
}

TEST_F(TankShellTest, CoatingsGrowOnBothSidesOfWallsWithoutABackground) {
    auto algae = New<AppearanceEntry>();
    glass->ApplyCoatings(algae, 0.5f, {}, 0.3f);
    glass->SetBackground(*gradient, Back);
    LookFrom(0);
    EXPECT_TRUE(glass->GetWallPanel(Front).gameObject->IsActiveSelf());
    EXPECT_EQ(MaterialsOf(Back).size(), 1u);
    ASSERT_EQ(MaterialsOf(Front).size(), 2u);
    EXPECT_EQ(MaterialsOf(Front)[1]->GetFloat(ShaderProperties::FirstGlassCoating.weight), 0.5f);
    EXPECT_EQ(MaterialsOf(Front)[1]->GetFloat(ShaderProperties::SecondGlassCoating.weight), 0);

    glass->ApplyCoatings(algae, 0.001f, {}, 0);
    ASSERT_EQ(MaterialsOf(Front).size(), 1u);
    EXPECT_EQ(MaterialsOf(Front)[0]->GetShader(), Shader::Find(Shaders::MirrorWall));
}

TEST_F(TankShellTest, EveryStockBackgroundShows) {
    auto registry = WallBackgroundRegistry::Instance();
    for (auto& key : registry->GetNames()) {
        host.Surround().ClearWallBackground();
        host.Surround().SetWallBackground(*registry->TryGet(key));
        RunFrames();
        EXPECT_TRUE(glass->HasBackground(Back)) << key;
    }
    EXPECT_TRUE(Alive(registry->DefaultPicture()));
}

TEST_F(TankShellTest, TheBaseIsBuiltOnceAndDarkensAtNight) {
    auto source = New<PlainSceneSource>();
    source->surroundColour = Color(0.8f, 0.4f, 0);
    auto& surround = Add<HostWithBase>(source)->Surround();
    surround.BuildSurround(SurroundVariant::WithBase);
    auto material = surround.SurroundMaterials().at(0);
    surround.BuildSurround(SurroundVariant::WithBase);
    surround.SetNight(true);
    EXPECT_FLOAT_EQ(material->GetColor(ShaderProperties::SurroundColour).r, 0.2f);
    EXPECT_EQ(material->GetTexture(ShaderProperties::SurroundTexture), RenderManager::Instance()->nightGlassTexture);

    EXPECT_TRUE(surround.IsSurroundShown());
    surround.SetVisible(false);
    EXPECT_FALSE(surround.IsSurroundShown());

    surround.SetSurroundOffset(SurroundVariant::WithBase, -50);
    EXPECT_FALSE(Alive(material));
    EXPECT_EQ(surround.SurroundMaterials().at(0)->GetColor(ShaderProperties::SurroundColour), *source->surroundColour);
}

}
}
