#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

using namespace engine;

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

void PlayStockingDemo(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank);
    auto& ui = services.Resolve<UiService>();
    ui.modes->Set(UiMode::Fish);
    RunUnseenFor(0.5f);   // the screen that showed the tank's progress disappears
    WriteBothSizes("stocking-fish");

    ui.modes->Set(UiMode::Decorations);
    WriteBothSizes("stocking-decorations");
    const int before = tank->GetDecorations().Items().Count();
    DragIntoTank(ui, "Lava stone");
    RunUnseenFor(1);
    WriteDemoPicture("stocking-dropped.png");
    std::printf("%d decoration was dragged from the list into the tank.\n", tank->GetDecorations().Items().Count() - before);
    std::puts("What can be put into it is in build/demos/stocking-fish.png and stocking-decorations.png.");
}

}
