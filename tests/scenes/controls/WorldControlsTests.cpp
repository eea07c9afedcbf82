#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/stock/AudioStock.h"
#include "audio/stock/SoundId.h"
#include "dives/DiveCamera.h"
#include "dives/DiveSiteTemplateCatalog.h"
#include "engine/view/Screen.h"
#include "modules/dives/DiveSiteRef.h"
#include "scenes/controls/WorldControls.h"
#include "scenes/dives/SceneDiveSite.h"
#include "support/ShownTankFixture.h"
#include "tank/lighting/ITankSceneModel.h"
#include "world/ISceneCreature.h"
#include "world/cameras/CameraRig.h"
#include "world/cameras/WalkCamera.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/items/DressablePart.h"
#include "world/lights/LampObject.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {
namespace {

using namespace engine;
using enum CommandStatus;

struct WorldControlsTest : ShownTankFixture {
    CameraRig& Rig() const { return manager->GetCameraRig(); }
    const WorldOptionValues& Values() const { return manager->Options().Values(); }
    Vector2 OnScreen(const Vector3& point) const { return Vector2(Rig().GetCamera().WorldToScreenPoint(point)); }

    Ref<WorldControls> controls = New<WorldControls>(play.services);
};

TEST_F(WorldControlsTest, CommandsAndTheirAnswers) {
    using Controls = IGameControls;
    auto camera = [&](CommandStatus (Controls::*apply)(const CameraCommand&), CameraCommand command) {
        return [=, this] { return (*controls.*apply)(command); };
    };
    const auto pan = &Controls::ApplyCameraPan, turn = &Controls::ApplyCameraTurn, zoom = &Controls::ApplyCameraZoom;
    const PointerDrag drag{.phase = DragPhase::Move, .delta = {3, 2}};
    const ScrollInput scroll{.position = {}, .amount = 1};
    const struct {
        const char* name;
        std::function<CommandStatus()> give;
        CommandStatus withoutHost, withHost;
        bool movesRig = false;
    } cases[] = {
        {"view", [&] { return controls->ApplyCameraView(CameraView::Left); }, Unavailable, Done, true},
        {"pan", camera(pan, drag), Unavailable, Done, true},
        {"pan by a step", camera(pan, StepCommand{}), Unavailable, Unavailable},
        {"pan in an unknown phase", camera(pan, PointerDrag{.phase = DragPhase(3), .delta = {3, 2}}), Invalid, Invalid},
        {"turn", camera(turn, drag), Unavailable, Done, true},
        {"turn by no number", camera(turn, PointerDrag{.delta = {NAN, 0}}), Invalid, Invalid},
        {"turn by the wheel", camera(turn, scroll), Unavailable, Unavailable},
        {"check of a step down", [&] { return controls->CheckCameraTurn(StepCommand{StepDirection::Down}); }, Unavailable, Done},
        {"check of a step up", [&] { return controls->CheckCameraTurn(StepCommand{StepDirection::Up}); }, Unavailable, Unavailable},
        {"zoom by a drag", camera(zoom, drag), Refused, Refused},
        {"walk without a walker", [&] { return controls->StepWalkCamera({}); }, Unavailable, Unavailable},
        {"walk nowhere",
         [&] {
             return controls->StepWalkCamera({StepDirection(6), 1});
         },
         Invalid, Invalid},
        {"dive in a tank", [&] { return controls->StepDiveCamera({}); }, Unavailable, Unavailable},
        {"feed", [&] { return controls->Feed(); }, Unavailable, Done},
        {"knock", [&] { return controls->KnockOnGlass(); }, Unavailable, Done},
    };
    for (bool hasHost : {false, true}) {
        if (hasHost) ShowTank();
        for (auto& row : cases) {
            const auto before = Rig().OrbitTarget();
            EXPECT_EQ(row.give(), hasHost ? row.withHost : row.withoutHost) << row.name;
            EXPECT_EQ(Rig().OrbitTarget() != before, hasHost && row.movesRig) << row.name;
        }
        EXPECT_EQ(controls->ApplyCameraZoom(scroll), hasHost ? Done : Refused);
        EXPECT_EQ(controls->CheckPause(true), hasHost ? SwitchCheck::Allowed : SwitchCheck::Blocked);
    }
}

TEST_F(WorldControlsTest, NothingIsHeardOfATankBehindTheShowcase) {
    AudioStock::AddToScene();
    manager->Audio().ApplyDefaultAudio();
    ShowTank();
    auto isKnockHeard = [&] {
        controls->KnockOnGlass();
        return AudioManager::GetInstance()->Groups().FindSoundGroup(GroupNameOf(SoundId::Knock))->GetActiveVoiceCount() > 0;
    };
    controls->OpenShowcase({});
    EXPECT_FALSE(isKnockHeard());
    controls->CloseShowcase();
    controls->OpenShowcase({});
    play.scheduler->RunAll();
    EXPECT_FALSE(isKnockHeard());

    controls->CloseShowcase();
    EXPECT_FALSE(isKnockHeard()) << "the next game may be about to take the tank's place";
    play.scheduler->RunAll();
    EXPECT_TRUE(isKnockHeard());
}

TEST_F(WorldControlsTest, TheSwitchesAndBrushesReachTheWorld) {
    auto announceAll = [&](bool isOn) {
        controls->AnnounceTankHidden(isOn);
        controls->AnnouncePause(isOn);
        controls->AnnounceFrontView(isOn);
        controls->AnnounceGroundEdit(isOn);
        controls->AnnounceNightMode(isOn);
        controls->AnnounceRoomDisplay(isOn);
        controls->SetGroundBrushRadius(50);
        controls->SetDressingBrushRadius(5);
        controls->SetDressingBrushStrength(0.25);
        controls->SetDressingBrushFalloff(0.75);
    };
    announceAll(true);
    EXPECT_EQ(Rig().GetMode(), CameraMode::Orbit);

    ShowTank();
    for (bool isOn : {true, false}) {
        announceAll(isOn);
        EXPECT_EQ(Values().sceneVisible, !isOn);
        EXPECT_EQ(Values().paused, isOn);
        EXPECT_EQ(Rig().GetMode(), isOn ? CameraMode::FrontView : CameraMode::Orbit);
        EXPECT_EQ(manager->Lighting().IsNightMode(), isOn);
        EXPECT_EQ(manager->Rooms().IsRoomShown(), isOn);
    }
    EXPECT_EQ(Host().GetGround()->BrushSize(), 20);
    auto& brush = Host().GetBrush();
    EXPECT_EQ(Vector3(brush.radius, brush.strength, brush.falloff), Vector3(5, 0.25f, 0.75f));

    controls->AnnouncePause(true);
    controls->AnnounceInteractionFlag(true);
    EXPECT_TRUE(Values().paused) << "the flag has not changed";
    for (bool isOn : {false, true}) {
        controls->AnnounceInteractionFlag(isOn);
        EXPECT_EQ(Rig().GetCamera().IsEnabled(), isOn);
        EXPECT_EQ(Values().paused, !isOn);
    }
}

TEST_F(WorldControlsTest, TheScreensModeSetsTheHostsAndLeavingTheDecorationsFirstLetsGo) {
    auto stone = Put(tank->GetDecorations(), NewItem("Pebble"));
    ShowTank();
    const std::pair<int, int> modes[] = {{17, 2}, {4, 5},  {20, 6}, {6, 7},   {22, 3}, {38, 1},
                                         {16, 0}, {11, 1}, {42, 0}, {200, 0}, {35, 4}, {18, 4}};
    for (auto [screen, host] : modes) {
        controls->AnnounceUiMode(UiMode(screen));
        EXPECT_EQ(int(Host().GetMode()), host) << screen;
        EXPECT_EQ(controls->CheckPause(true) == SwitchCheck::Blocked, host > 1) << screen;
    }

    controls->SelectDecoration(&stone->GetService());
    EXPECT_EQ(Host().Selection().GetSelected(), SceneDecoration::Of(*stone).Item());
    controls->AnnounceGizmoMode(GizmoOption::Turn);
    controls->AnnounceGizmoMode(GizmoOption(3));
    EXPECT_EQ(EditingTools::Of(*manager).Gizmo().GetGizmoMode(), GizmoMode::Rotate);

    EXPECT_EQ(controls->CheckUiMode(UiMode::Decorations), UiModeCheck::Allowed);
    EXPECT_EQ(controls->CheckUiMode(UiMode::Main), UiModeCheck::AnnounceFirst);
    controls->AnnounceUiMode(UiMode::Main);
    EXPECT_EQ(Host().GetMode(), HostMode::EditDecorations);
    EXPECT_EQ(controls->CheckUiMode(UiMode::Main), UiModeCheck::Allowed);
    controls->AnnounceUiMode(UiMode::Main);
    EXPECT_EQ(Host().GetMode(), HostMode::Normal);
}

TEST_F(WorldControlsTest, ThePointerFollowsAFishTouchesTheWaterOrMovesTheCamera) {
    auto fish = Put(tank->GetFish(), NewFish("LanternTetra"));
    ShowTank();
    auto creature = SceneFish::Of(*fish).GetCreature();
    controls->SelectFish(&fish->GetService());
    EXPECT_EQ(Host().Selection().GetHighlighted(), creature);

    controls->AnnounceTankHidden(true);
    RunFrames(2);
    EXPECT_EQ(controls->ClickAtScreenPoint(OnScreen(creature->MidTransform().Position()), false), ClickResult::Ignored);
    controls->AnnounceFrontView(true);
    RunFrames(2);
    const auto onFish = OnScreen(creature->MidTransform().Position());
    EXPECT_EQ(controls->ClickAtScreenPoint(onFish, /*isHandled*/ true), ClickResult::Ignored);
    EXPECT_EQ(controls->ClickAtScreenPoint(onFish, false), ClickResult::CreatureFollowed);
    EXPECT_TRUE(Rig().HasTarget());
    EXPECT_EQ(controls->ClickAtScreenPoint({-5000, 0}, false), ClickResult::NothingHit);
    EXPECT_FALSE(Rig().HasTarget());

    controls->AnnounceTankHidden(false);
    creature->GetTransform().SetPosition({0, Host().GetSurfaceHeight() - 2, Host().GetVolumeBounds().Min().z + 5});
    RunFrames();
    const auto beforeSurface = OnScreen(creature->MidTransform().Position());
    EXPECT_TRUE(Host().GetSurface()->IsPointerOverWater(beforeSurface));
    EXPECT_EQ(controls->ClickAtScreenPoint(beforeSurface, false), ClickResult::CreatureFollowed);
    controls->AnnounceFrontView(false);
    controls->ApplyCameraTurn(PointerDrag{.delta = {float(Screen::Width()) / 50, 0}});
    EXPECT_FLOAT_EQ(Rig().OrbitTarget().yaw, 190);
    const Vector3 middleOfSurface{0, Host().GetSurfaceHeight(), 0};
    Rig().SetOrbitState({.distance = 100, .yaw = 180, .pitch = 45, .pivot = Host().GetVolumeBounds().center});
    RunFrames();
    const auto onWater = OnScreen(middleOfSurface);
    EXPECT_EQ(controls->ClickAtScreenPoint(onWater, false), ClickResult::WaterTouched);

    // A drag stays with what it began on.
    for (auto start : {onWater, Vector2(-5000, 0)}) {
        const auto before = Rig().OrbitTarget();
        controls->ApplyCameraPan(PointerDrag{.phase = DragPhase::Begin, .position = start});
        controls->ApplyCameraPan(PointerDrag{.phase = DragPhase::Move, .position = onWater, .delta = {3, 0}});
        controls->ApplyCameraPan(PointerDrag{.phase = DragPhase::End});
        EXPECT_EQ(Rig().OrbitTarget() == before, start == onWater);
    }
}

TEST_F(WorldControlsTest, AFishUnderThePointerIsFed) {
    auto fish = Put(tank->GetFish(), NewFish("LanternTetra"));
    ShowTank();
    RunFrames(50);
    auto creature = SceneFish::Of(*fish).GetCreature();
    shell->pointer = OnScreen(creature->MidTransform().Position());
    controls->Feed();
    ASSERT_FALSE(manager->Food().ActivePellets().empty());
    EXPECT_LT(Vector3::Distance(manager->Food().ActivePellets()[0]->GetPosition(), creature->MidTransform().Position()), 5);
    EXPECT_TRUE(manager->Food().GetPelletFor(*creature));

    manager->Food().ReleaseAllPellets();
    RunFrames(100);
    shell->pointer = {-5000, 0};
    controls->Feed();
    ASSERT_FALSE(manager->Food().ActivePellets().empty()) << "beside the tank, too";
    EXPECT_LT(Vector3::Distance(manager->Food().ActivePellets()[0]->GetPosition(), creature->MidTransform().Position()), 5);
}

TEST_F(WorldControlsTest, TheRecordsAreFoundWhereThePlayerSeesThem) {
    auto fish = Put(tank->GetFish(), NewFish("LanternTetra"));
    auto stone = Put(tank->GetDecorations(), NewItem("RiverStone"));
    auto& lamps = tank->GetLighting().GetLampList();
    auto lamp = lamps.CreateLamp();
    EXPECT_FALSE(controls->FindOnScreen(fish.Get()));
    EXPECT_EQ(controls->FindLampAt({}), nullptr);
    ShowTank();
    ASSERT_EQ(lamps.Lamps().Buy(lamp), LampModule::AddResults.ok);
    RunFrames(4);

    auto placeOf = [&](SelectableRecord record) {
        auto spot = controls->FindOnScreen(record);
        EXPECT_TRUE(spot);
        EXPECT_GT(spot.value_or(ScreenSpot()).radius, 1);
        return spot.value_or(ScreenSpot()).centre;
    };
    EXPECT_EQ(controls->FindFishAt(placeOf(fish.Get())), fish.Get());
    EXPECT_EQ(controls->FindDecorationAt(placeOf(stone.Get())), stone.Get());
    EXPECT_EQ(controls->FindLampAt(placeOf(lamp.Get())), lamp.Get());
    for (auto found : {bool(controls->FindFishAt({-5000, 0})), bool(controls->FindDecorationAt({-5000, 0})),
                       bool(controls->FindLampAt({-5000, 0})), bool(controls->FindOnScreen(static_cast<Fish*>(nullptr)))})
        EXPECT_FALSE(found);

    auto isMarked = [&] { return As<LampObject>(lamp->GetSceneObject())->Materials().at(0)->GetFloat(ShaderProperties::LampMarked) == 1; };
    controls->SelectLamp(lamp.Get());
    EXPECT_TRUE(isMarked());
    EXPECT_EQ(lamps.level.Set(lamps.level.Get() / 2), ValueStatus::Accepted);
    EXPECT_TRUE(isMarked()) << "on the new objects, too";
    controls->SelectLamp(nullptr);
    EXPECT_FALSE(isMarked());

    const auto start = placeOf(lamp.Get());
    const auto former = lamp->Position();
    controls->MoveLampTo(*lamp, start + Vector2(30, 0));
    RunFrames(2);
    EXPECT_NE(lamp->Position(), former);
    EXPECT_GT(placeOf(lamp.Get()).x, start.x + 5);
}

TEST_F(WorldControlsTest, StepsAndDragsGoToTheWalkerAndTheDiver) {
    auto expectSteered = [&](Transform& eye, CommandStatus (IGameControls::*step)(const StepCommand&)) {
        const auto start = eye.Position(), ahead = eye.Forward(), right = eye.Right();
        for (int frame = 0; frame < 10; ++frame) {
            EXPECT_EQ((*controls.*step)({StepDirection::Back, 0.005f}), Done);
            RunFrames();
        }
        EXPECT_LT(Vector3::Dot(eye.Position() - start, ahead), -0.01f);
        EXPECT_EQ(controls->ApplyCameraTurn(PointerDrag{.delta = {30, 0}}), Done);
        RunFrames(10);
        EXPECT_GT(Vector3::Dot(eye.Forward(), right), 0.02f);
    };
    ShowTank();
    controls->AnnounceWalkMode(true);
    expectSteered(manager->GetWalkCamera().GetCamera().GetTransform(), &IGameControls::StepWalkCamera);
    EXPECT_EQ(controls->GetDiveMap(), DiveMap());

    auto site = DiveSiteRef::At(Link<DiveSiteData>(IdentityKind::DiveSiteModel, "Lagoon"))->CreateRecord(play.game);
    auto& sceneSite = SceneDiveSite::Of(*site);
    auto lagoon = DiveSiteTemplateCatalog::Instance()->TryPick(sceneSite.GetKind(), sceneSite.GetSeed())->settings;
    lagoon->rules.clear();
    lagoon->groundPlacements.clear();
    manager->ShowDiveSite(&sceneSite);
    for (int frame = 0; frame < 200 && !sceneSite.HostReady(); ++frame) RunFrames();
    expectSteered(DiveCamera::Of(*manager).GetTransform(), &IGameControls::StepDiveCamera);
    DiveCamera::Of(*manager).PlaceAt({250, 100, -250}, 0, 0);   // the site is 1000 wide and long
    const auto map = controls->GetDiveMap();
    EXPECT_TRUE(map.ground);
    EXPECT_EQ(map.diver, Vector2(0.75f, 0.25f));
    EXPECT_EQ(controls->ApplyCameraZoom(ScrollInput{}), Refused);
}

}
}
