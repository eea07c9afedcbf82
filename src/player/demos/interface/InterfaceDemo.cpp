#include "engine/graphics/Graphics.h"
#include "engine/view/Camera.h"
#include "player/FrameLoop.h"
#include "player/demos/interface/FishPanel.h"
#include "player/demos/interface/Hand.h"
#include "player/demos/interface/TankPanel.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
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

void ShowLivingTank(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank).GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    RunUnseenFor(1);
    for (auto& shoal : Shoals) Release(*tank, shoal);
    RunUnseenFor(0.3f);
}

struct Panels {
    Ref<FishPanel> fish;
    Ref<TankPanel> tank;
};
Panels OpenPanels() {
    auto canvas = New<GameObject>("Canvas");
    canvas->AddComponent<RectTransform>();
    canvas->AddComponent<Canvas>();
    return {FishPanel::Open(canvas->GetTransform()), TankPanel::Open(canvas->GetTransform())};
}

void WritePicture(int width, int height) {
    SetPictureSize(width, height);
    RunUnseenFor(0.1f);
    auto name = "interface-" + std::to_string(width) + ".png";
    WriteDemoPicture(name);
    std::printf(" build/demos/%s", name.c_str());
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
    ShowLivingTank(services);
    auto panels = OpenPanels();
    Hand hand;
    SetPictureSize(1920, 1080);
    hand.MoveTo(*panels.fish->list);
    hand.Scroll(-40);
    std::printf("Panels lie over the living tank in three window sizes:");
    WritePicture(1920, 1080);

    hand.Click(*panels.tank->water);
    WritePicture(1280, 720);

    hand.Click(*panels.fish);   // beside the open list
    hand.Click(*panels.fish->search);
    hand.Type("angel 1");
    WritePicture(1024, 768);
    std::printf(".\nOf 10,000 fish, %d are called “angel 1…”.\n", panels.fish->list->Count());
}

void BuildInterfaceScene(ServiceContainer& services) {
    ShowLivingTank(services);
    if (DrawsInSoftware()) StopTheScene();
    World::Current().drawMode = DrawMode::EveryFrame;
    OpenPanels();
}

}
