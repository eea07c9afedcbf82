/*
 * Times a click on the next and then the previous button of the fish setup screen, beside making
 * the two fish records alone. Stage opens the screen on an undrawn tank and keeps the two buttons
 * it finds there. Both sides run a frame after each choice, so the ratio compares whole frames and
 * not just the clicks.
 */
#include "Ratio.h"
#include "support/UndrawnTank.h"
#include "tank/TankSet.h"
#include "ui/controllers/FishController.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/screens/ScreenTable.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

using namespace game;
using namespace engine;

/// A fish that is tried out, with everything but the drawing.
namespace {

struct Stage : UndrawnTank {
    Stage() {
        services.Register<UiManager>(screens);
        services.Register<PanelTracker>(New<PanelTracker>(services));
        screens->SetRoot(canvas);
        modes->SetGame(game);
        game->GetTankSet().AddUnchecked(tank);
        // Two choices, 0 and 1, so that one click forward and one back visit the same variants
        // that MakeBothRecords makes.
        species->GetOrCreate()->choiceCount = 2;
        New<FishController>(ControllerParts{services, *dialogs, *modes, *switches, *camera})->OpenSetup({}, tank, species);
        // Gives the screen 60 frames to open before its buttons are looked for. They are known
        // only by the chevron on them, and StepBothWays needs both.
        RunFrames(60);
        for (auto& sign : canvas->GetComponentsInChildren<TextGraphic>()) {
            if (sign->GetText() == TextOf(Icon::ChevronLeft)) previous = sign->GetGameObject().GetComponentInParent<Button>();
            if (sign->GetText() == TextOf(Icon::ChevronRight)) next = sign->GetGameObject().GetComponentInParent<Button>();
        }
    }
    // Ends on the choice it began with, so each round does the same work.
    void StepBothWays() {
        for (auto& button : {next, previous}) {
            button->onClick.Raise();
            RunFrames();
        }
    }
    void MakeBothRecords() {
        for (int choice : {1, 0}) {
            New<Fish>(game, FishSeed::Of(species, choice, tank->Shape()), tank->Shape())->GetService();
            RunFrames();
        }
    }

    Ref<UiManager> screens = New<UiManager>(services, GetScreenTable());
    Ref<Dialogs> dialogs = New<Dialogs>(services);
    Ref<ViewSwitches> switches = New<ViewSwitches>(services);
    // The order of these members matters: the modes are given the switches, and the camera
    // commands are given both.
    Ref<ModeSwitch> modes = New<ModeSwitch>(services, *switches);
    Ref<CameraCommands> camera = New<CameraCommands>(services, *modes, *switches);
    Ref<SpeciesLink> species = FirstLink<FishModule>();
    Ref<Button> previous, next;
};

void StepThroughVariants(benchmark::State& state) {
    Stage stage;
    MeasureBeside(
        state, "making the records alone", [&] { stage.StepBothWays(); }, [&] { stage.MakeBothRecords(); });
}
BENCHMARK(StepThroughVariants)->MinTime(1)->UseRealTime()->Unit(benchmark::kMicrosecond);

}
