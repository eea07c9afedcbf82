#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/screens/inhabitants/InhabitantPages.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

using namespace engine;

/// Draws what is open, in a large and in a small window.
static void WriteBothSizes(const std::string& name) {
    for (auto [width, height] : {std::pair(1920, 1080), std::pair(1280, 720)}) {
        SetPictureSize(width, height);
        RunUnseenFor(2 * Style::PanelTime);
        WriteDemoPicture(name + (height == 720 ? "-small.png" : ".png"));
    }
}

/// Drags the first row that shows this text into the middle of the tank.
static void DragIntoTank(const UiService& ui, std::string_view name) {
    Hand hand;
    for (auto& label : ui.screens->GetRoot()->GetComponentInParent<Canvas>()->GetGameObject().GetComponentsInChildren<TextGraphic>()) {
        if (label->GetText() != name) continue;
        auto corners = label->GetRectTransform().GetWorldCorners();
        return hand.Drag(Vector2(corners[0] + corners[2]) / 2, {640, 300});
    }
    throw InvalidOperationError("No list offers it.");
}

/// The page about the fish, as the tank's details show it.
static void WriteFishPage(const UiService& ui, const Ref<ITank>& tank, const std::string& name) {
    auto object = New<GameObject>("Inhabitants", &ui.screens->GetRoot()->GetTransform());
    object->AddComponent<RectTransform>()->Stretch();
    object->AddComponent<ContextBehaviour>()->SetContext(tank->Context());
    auto pages = PageTabs::AddTo(DialogPanel(*object, {.width = 1300, .height = 800}), InhabitantPages::Tabs());
    pages->Bind(tank);
    WriteBothSizes(name);
    Object::Destroy(object);
}

void PlayStockingDemo(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank);
    auto& ui = services.Resolve<UiService>();
    ui.modes->Set(UiMode::Fish);
    WriteBothSizes("stocking-fish");

    ui.modes->Set(UiMode::Decorations);
    WriteBothSizes("stocking-decorations");
    const int before = tank->GetDecorations().Items().Count();
    DragIntoTank(ui, "Sword plant");
    RunUnseenFor(1);
    WriteDemoPicture("stocking-dropped.png");
    std::printf("%d decoration was dragged from the list into the tank.\n", tank->GetDecorations().Items().Count() - before);

    ui.modes->Set(UiMode::Main);
    WriteFishPage(ui, tank, "stocking-healthy");
    auto& water = tank->GetEquipment().GetWaterBody();
    for (int hour = 0; hour < 12; ++hour) {
        water.Parameter(ParameterKind::Nitrate).SetValue(150);
        water.Parameter(ParameterKind::Temperature).SetValue(16);
        tank->GetEquipment().AdvanceStep(TimeSpanKind::Hour);
    }
    WriteFishPage(ui, tank, "stocking-neglected");
    std::puts("What can be put into it is in build/demos/stocking-fish.png and stocking-decorations.png.\n"
              "How its fish are doing is in stocking-healthy.png, and after half a day in bad water in stocking-neglected.png.");
}

}
