#include "modules/fish/FishSet.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/Demos.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include "ui/views/RecordPicture.h"
#include <cstdio>

namespace game {

/// Draws the topmost screen over the tank, and closes it.
static void WriteScreen(UiService& ui, std::string_view fileName) {
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture(fileName);
    ui.screens->CloseAll();
    RunUnseenFor(Style::PanelTime);
}

/// Gives the fish other colours, and then its own again.
static void ChangeColours(UiService& ui, const Ref<ITank>& tank, const Ref<Fish>& fish) {
    auto& root = *ui.screens->Root();
    const auto colours = fish->Slots();
    Hand hand;
    auto open = [&] {
        ui.fish->OpenColours({}, tank, fish);
        RunUnseenFor(2 * Style::PanelTime);
    };
    open();
    hand.Click(*root.GetComponentInChildren<RecordPicture>()->nextButton);
    RunUnseenFor(0.1f);
    WriteDemoPicture("setup-colours.png");
    hand.Click(root, "As it was");
    hand.Click(root, "Apply");
    if (fish->Slots() != colours) throw InvalidOperationError("The fish hasn't got its own colours back.");
    RunUnseenFor(Style::PanelTime);
}

void PlaySetupDemo(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank);
    RunUnseenFor(2 * Style::PanelTime);   // the screen that showed the tank's progress disappears
    StopTheScene(SmallWindow);
    auto& ui = services.Resolve<UiService>();

    ui.fish->OpenSetup({}, tank, EntryNamed<FishModule>(services, "MoonAngel"));
    WriteScreen(ui, "setup-fish.png");

    auto& water = tank->GetEquipment().GetWaterBody();
    water.Parameter(ParameterKind::Nitrate).SetValue(120);
    water.Parameter(ParameterKind::Temperature).SetValue(17);
    ui.fish->OpenSetup({}, tank, EntryNamed<FishModule>(services, "SilkFighter"));
    WriteScreen(ui, "setup-unfit-water.png");

    ui.fish->OpenChange({}, tank, tank->GetFish().Items()[0], true);
    WriteScreen(ui, "setup-needs.png");

    ChangeColours(ui, tank, tank->GetFish().Items()[0]);

    ui.decorations->OpenSetup({}, tank, EntryNamed<DecorationModule>(services, "RidgedRock"));
    WriteScreen(ui, "setup-decoration.png");
    std::puts(
        "A fish is tried out in build/demos/setup-fish.png, and in water that doesn't suit it in setup-unfit-water.png.\n"
        "What a fish of the tank needs is in setup-needs.png, its colours in setup-colours.png, and a stone in setup-decoration.png.");
}

}
