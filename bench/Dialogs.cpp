/*
 * Measures what a confirmation dialog costs from opening to closing, beside building and
 * destroying the same parts without the dialog and screen managers. A second benchmark runs frames
 * while a question stays open and counts their allocations. Both work on a Stage, which sets up a
 * world, a canvas and the services, and moves time on in fixed steps of a sixtieth of a second.
 */
#include "ui/dialogs/Dialogs.h"
#include "Allocations.h"
#include "Ratio.h"
#include "core/services/ActionScheduler.h"
#include "engine/ui/canvas/Canvas.h"
#include "support/TempFolder.h"
#include "support/TextContext.h"
#include "ui/dialogs/MessageDialog.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/screens/ScreenTable.h"

using namespace game;
using namespace engine;

/// A question that opens and closes, with everything but the drawing.
namespace {

struct Stage {
    Stage() {
        root->AddComponent<RectTransform>();
        root->AddComponent<Canvas>();
        services.Register<IActionScheduler>(New<GameObject>("Scheduler")->AddComponent<ActionScheduler>(services));
        services.Register<UiManager>(screens);
        services.Register<PanelTracker>(New<PanelTracker>(services));
        screens->SetRoot(root);
        world.RunFrame(FrameSeconds);
    }
    // Covers twice the panel time. The cast cuts off the fraction, so a quotient of 29.99 becomes
    // 29, and the added frame makes up for it.
    void RunFrames() { world.RunFrames(int(2 * Style::PanelTime / FrameSeconds) + 1, FrameSeconds); }
    /// Until it has appeared, and until it has gone.
    void AskAndClose() {
        dialogs->AskConfirmation(New<PlainText>("Sell the moon angel?"), [] {});
        RunFrames();
        screens->CloseAll();
        RunFrames();
    }
    // Runs the frames twice, as AskAndClose does, so that both sides pay for the same number of
    // frames and the difference lies in the managing.
    void MakeTheSameParts() {
        auto object = New<GameObject>("Dialog", &root->GetTransform());
        object->AddComponent<RectTransform>()->Stretch();
        MessageDialogScreen::Build(*object);
        RunFrames();
        Object::Destroy(object);
        RunFrames();
    }

    static constexpr float FrameSeconds = 1 / 60.0f;
    TextContext services;
    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<GameObject> root = New<GameObject>("Canvas");
    Ref<UiManager> screens = New<UiManager>(services, GetScreenTable());
    Ref<Dialogs> dialogs = New<Dialogs>(services);
};

void AskAndClose(benchmark::State& state) {
    Stage stage;
    MeasureBeside(
        state, "its parts alone", [&] { stage.AskAndClose(); }, [&] { stage.MakeTheSameParts(); });
}
BENCHMARK(AskAndClose)->MinTime(2)->UseRealTime()->Unit(benchmark::kMicrosecond);

void IdleFrameBelowAQuestion(benchmark::State& state) {
    Stage stage;
    stage.dialogs->AskConfirmation(New<PlainText>("Sell the moon angel?"), [] {});
    stage.RunFrames();
    // Taken once the dialog has appeared, so that opening it isn't counted. The counter below is
    // the sum over the whole loop, not a figure per frame.
    auto before = allocations;
    for (auto _ : state) stage.world.RunFrame(Stage::FrameSeconds);
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(IdleFrameBelowAQuestion)->Unit(benchmark::kMicrosecond);

}
