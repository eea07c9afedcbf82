#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/Graphics.h"
#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "player/FrameLoop.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/PanelPieces.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "tank/lighting/TankLighting.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr CameraOrbitState AtTheGlass = {.distance = 111, .yaw = 180, .pitch = 1, .pivot = {0, -1, 0}};
// clang-format off
constexpr ShoalPose Shoals[] = {
    {.species = "LanternTetra",  .centre = {0, 8, -12},   .reach = {11, 7, 2}, .yaw = 270},
    {.species = "RubyTetra",     .centre = {-8, 1, -12},  .reach = {9, 5, 2},  .yaw = 90},
    {.species = "MoonAngel",     .centre = {9, 4, -12},   .reach = {5, 9, 2},  .yaw = 262},
    {.species = "MaskedCatfish", .centre = {2, -16, -12}, .reach = {4, 1, 2},  .yaw = 100},
};
// clang-format on

Ref<ITank> ShowLivingTank(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank).GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    RunUnseenFor(1);
    for (auto& shoal : Shoals) Release(*tank, shoal);
    RunUnseenFor(0.3f);
    return tank;
}

void SelectLamp(const UiService& ui, const Ref<ITank>& tank) {
    auto& lamps = tank->GetLighting().GetLampList();
    if (lamps.Lamps().Items().Count() == 0) ui.lamps->Add({}, tank);
    ui.lamps->TrySelect(tank.Get(), lamps.Lamps().Items()[0]);
}

/// What the player turns to.
struct Subject {
    const char* name;
    UiMode mode;
    void (*select)(const UiService& ui, const Ref<ITank>& tank) = nullptr;
};
constexpr Subject Subjects[] = {
    {"home", UiMode::Home},
    {"fish", UiMode::Fish, [](auto& ui, auto& tank) { ui.fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]); }},
    {"stone", UiMode::Decorations, [](auto& ui, auto& tank) { ui.decorations->TrySelect(tank.Get(), tank->GetDecorations().Items()[1]); }},
    {"ground", UiMode::Ground},
    {"wall", UiMode::WallBackgrounds},
    {"lamp", UiMode::Lighting, SelectLamp},
    {"watching", UiMode::Activity},
};

void TurnTo(const Subject& subject, const UiService& ui, const Ref<ITank>& tank) {
    ui.modes->Set(subject.mode);
    if (subject.select) subject.select(ui, tank);
    RunUnseenFor(2 * Style::PanelTime);
}

/// Puts a picture in the place of what the cameras draw.
struct StillPicture : Component {
    Ref<Texture2D> picture;
    void OnRenderImage(const Ref<RenderTexture>& /*source*/, const Ref<RenderTexture>& destination) override {
        Graphics::Blit(picture, destination);
    }
};

void StopTheScene() {
    auto picture = DrawDemoPicture();
    for (auto& camera : FindObjectsOfType<Camera>()) camera->SetEnabled(false);
    auto still = New<GameObject>("StillPicture");
    still->AddComponent<Camera>()->cullingMask = {};
    still->AddComponent<StillPicture>()->picture = picture;
}

}

void PlayInterfaceDemo(ServiceContainer& services) {
    auto tank = ShowLivingTank(services);
    auto& ui = services.Resolve<UiService>();
    std::printf("Bars, hints and the panel of what is selected stand around the living tank, in a large and in a small window:");
    for (auto& subject : Subjects) {
        TurnTo(subject, ui, tank);
        WriteBothSizes("interface-" + std::string(subject.name));
        std::printf("\n  build/demos/interface-%s.png", subject.name);
    }
    std::puts("");
    PlayPanelPieces(services, tank);
}

/// The arrow keys go from fish to fish.
void BuildInterfaceScene(ServiceContainer& services) {
    auto tank = ShowLivingTank(services);
    if (DrawsInSoftware()) StopTheScene();
    World::Current().drawMode = DrawMode::EveryFrame;
    TurnTo(Subjects[1], services.Resolve<UiService>(), tank);
}

}
