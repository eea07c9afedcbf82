#include "api/IGameControls.h"
#include "core/texts/ITextService.h"
#include "engine/ui/widgets/ColorPicker.h"
#include "modules/fish/FishSet.h"
#include "player/FrameLoop.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/interface/Hand.h"
#include "player/demos/interface/PanelPieces.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "scenes/tank/SceneDecoration.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/fields/HoldButton.h"
#include "ui/fields/ValueEditor.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include "ui/views/TankPanels.h"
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

Ref<Fish> AnyAngel(const ITank& tank) {
    auto& fish = tank.GetFish().Items();
    return *std::ranges::find_if(fish, [](auto& one) { return one->GetData().identity.GetKey() == "MoonAngel"; });
}

/// Its water isn't simulated, so that every size can be changed.
Ref<ITank> ShowLivingTank(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    tank->GetEquipment().SetRunning(false);
    MakeSmallest(*AnyAngel(*tank), tank->Shape());
    ShowTank(tank).GetWorld().GetCameraRig().SetOrbitState(AtTheGlass);
    RunUnseenFor(1);
    for (auto& shoal : Shoals) Release(*tank, shoal);
    RunUnseenFor(0.3f);
    return tank;
}

/// Does in the tank's panels what a player does.
struct PanelPlayer : Hand {
    explicit PanelPlayer(const Ref<ITank>& tank)
        : tank(tank), ui(tank->Context().Resolve<UiService>()), panels(FindObjectsOfType<TankPanels>().at(0)->GetGameObject()) {}

    void TurnTo(UiMode mode) {
        ui.modes->Set(mode);
        RunUnseenFor(2 * Style::PanelTime);
    }
    template <class Record> void ClickOn(const Ref<Record>& record) {
        auto spot = tank->Context().Resolve<IGameControls>().FindOnScreen(record.Get());
        if (!spot) throw InvalidOperationError("What is to be clicked isn't on the screen.");
        Click(spot->centre);
        RunUnseenFor(2 * Style::PanelTime);
    }

    Ref<ITank> tank;
    UiService& ui;
    GameObject& panels;
};

/// Returns the part that stands in one row with this text.
template <class Part> Ref<Part> FindBeside(const GameObject& panels, std::string_view text) {
    for (auto& label : panels.GetComponentsInChildren<TextGraphic>())
        if (label->GetText() == text) return label->GetTransform().Parent()->GetGameObject().GetComponentInChildren<Part>();
    throw InvalidOperationError("No panel says \"" + std::string(text) + "\".");
}

void LengthenFish(PanelPlayer& player) {
    player.TurnTo(UiMode::Fish);
    auto fish = AnyAngel(*player.tank);
    const auto before = fish->Size();
    player.ClickOn(fish);
    auto length = player.panels.GetComponentInChildren<ValueEditor>();
    player.Slide(*length->GetGameObject().GetComponentInChildren<Slider>(), 0.9f);
    player.Click(*length->applyButton);
    std::printf("  a fish grows from %.1f to %.1f cm,\n", before, fish->Size());
}

void TurnStone(PanelPlayer& player) {
    player.TurnTo(UiMode::Decorations);
    auto stone = player.tank->GetDecorations().Items()[1];
    player.ClickOn(stone);
    player.ui.switches->gizmo.TrySet(GizmoOption::Turn, player.tank->Owner().Get());
    auto yaw = [&] { return SceneDecoration::Of(*stone).State().pose->angles.y; };
    const auto before = yaw();
    player.MoveTo(*player.panels.GetComponentsInChildren<HoldButton>().at(1));
    player.Press(2);
    std::printf("  a stone turns by %.0f°,\n", yaw() - before);
}

void RaiseHill(PanelPlayer& player) {
    player.TurnTo(UiMode::Ground);
    if (player.ui.ground->viewMode.Value() != GroundViewMode::Height) throw InvalidOperationError("The brush isn't taken.");
    player.input.FeedPointer({960, 250});
    player.Press(1);
    std::puts("  a hill rises from the sand,");
}

void WarmLight(PanelPlayer& player) {
    player.TurnTo(UiMode::Lighting);
    auto& light = player.tank->GetLighting().GetBarLight();
    const auto before = light.colour.Get();
    player.Click(*FindBeside<Button>(player.panels, "Colour"));
    RunUnseenFor(2 * Style::PanelTime);
    auto& screens = *player.ui.screens->Root();
    auto& picker = *screens.GetComponentInChildren<ColorPicker>();
    player.Slide(*picker.hueSlider, 0.08f);
    player.Slide(*picker.saturationSlider, 0.3f);
    player.Click(screens, "OK");
    if (light.colour.Get() == before) throw InvalidOperationError("The light has kept its colour.");
    std::puts("  and the light becomes warmer.");
}

struct Step {
    const char* name;
    void (*play)(PanelPlayer& player);
};
constexpr Step Steps[] = {{"fish", LengthenFish}, {"stone", TurnStone}, {"hill", RaiseHill}, {"light", WarmLight}};

/// Draws a large window in English, and a small one in German.
void WriteStep(ServiceContainer& services, const std::string& name) {
    constexpr Language English = 0, German = 1;
    auto& languages = services.Resolve<ILanguageSettings>();
    SetPictureSize(1280, 720);
    languages.SetLanguage(German);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("interface-" + name + "-small.png");
    languages.SetLanguage(English);
    SetPictureSize(1920, 1080);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("interface-" + name + ".png");
}

}

void PlayInterfaceDemo(ServiceContainer& services) {
    SetPictureSize(1920, 1080);
    PanelPlayer player(ShowLivingTank(services));
    std::puts("In a living tank,");
    for (auto& step : Steps) {
        step.play(player);
        WriteStep(services, step.name);
    }
    std::puts("Each step is in build/demos/interface-*.png, and in a small window in German in interface-*-small.png.");
    PlayPanelPieces(services, player.tank);
}

/// The arrow keys go from fish to fish.
void BuildInterfaceScene(ServiceContainer& services) {
    auto tank = ShowLivingTank(services);
    if (DrawsInSoftware()) StopTheScene();
    World::Current().drawMode = DrawMode::EveryFrame;
    PanelPlayer player(tank);
    player.TurnTo(UiMode::Fish);
    player.ui.fish->TrySelect(tank.Get(), tank->GetFish().Items()[0]);
}

}
