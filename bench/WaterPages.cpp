/*
 * Measures what the pages about a tank's water cost in two ways. The first refreshes a readout
 * after all its values changed, against merely making the texts. The second lets a week pass with
 * a page of the details open, against the same week with the details closed. Each has a stage that
 * prepares the tank and interface before the timing starts.
 */
#include "Ratio.h"
#include "support/FakeAppServices.h"
#include "support/UndrawnTank.h"
#include "tank/TankSet.h"
#include "ui/panels/TankDetailsRequest.h"
#include "ui/screens/ScreenTable.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/service/UiService.h"
#include "water/parameters/ParameterKinds.h"

using namespace game;
using namespace engine;

// The pages about a tank's water, with everything but the drawing.

namespace {

/// The page with all values, which all change.
struct Stage : UndrawnTank {
    Stage() {
        readout = TankWaterReadout::AddTo(GlassPanel(*New<GameObject>("Panel", &canvas->GetTransform()), {.width = 1500, .height = 800}));
        readout->Follow(tank);
        // Lets the readout settle, so its first frames aren't part of the measurement.
        RunFrames(3);
    }
    // Alternates between 0.5 and 0.4, beginning with 0.5, so every call gives each listed kind a
    // value other than that of the call before. Writing one fixed number would leave nothing to
    // refresh from the second pass on.
    void ChangeWater() {
        isHigh_ = !isHigh_;
        auto& water = tank->GetEquipment().GetWaterBody();
        for (auto kind : ParameterKinds::ListedWithoutNone()) water.Parameter(kind).SetValue(isHigh_ ? 0.5 : 0.4);
    }
    // Publishes the change first, then calls LateUpdate directly instead of running a frame, which
    // would add the work of the rest of the scene.
    void Refresh() {
        ChangeWater();
        tank->GetEquipment().PublishChange({});
        readout->LateUpdate();
    }
    // Makes the same change to the water as Refresh, so that its cost is on both sides. It then
    // creates the value and unit texts for the kinds of the readout's own gauges, without showing
    // them.
    void ReadValues() {
        ChangeWater();
        for (auto& gauge : readout->gauges) {
            auto kind = gauge->GetKind();
            benchmark::DoNotOptimize(source->Format(kind, source->GetValue(kind), false, 1)->GetString());
            benchmark::DoNotOptimize(source->GetUnitText(kind)->GetString());
        }
    }

    Ref<IQuantitySource> source = New<TankQuantitySource>(tank);
    Ref<TankWaterReadout> readout;

private:
    bool isHigh_ = false;
};

void RefreshReadout(benchmark::State& state) {
    Stage stage;
    MeasureBeside(
        state, "reading its 38 values as texts", [&] { stage.Refresh(); }, [&] { stage.ReadValues(); });
}
BENCHMARK(RefreshReadout)->MinTime(1)->UseRealTime()->Unit(benchmark::kMicrosecond);

/// A stocked tank and its details, which can be opened and closed.
struct DetailsStage : UndrawnTank {
    DetailsStage() {
        // Replaces the tank in the inherited member, so everything below works on the stocked one.
        tank = TankModel::Create(game, StockedConfig());
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        ui = UiService::Register(services, GetScreenTable());
        ui->Start(canvas);
        game->GetTankSet().AddUnchecked(tank);
        ui->SetGameState(game);
    }
    void Open(DetailsPage page, WaterView view) {
        ui->screens->Open(New<TankDetailsRequest>(tank, page, view));
        // Gives the opening time to finish, so that it doesn't run into the measured week. Close
        // waits equally long.
        RunFrames(60);
    }
    void Close() {
        ui->screens->CloseAll();
        RunFrames(60);
    }
    void LiveForAWeek() {
        for (int day = 0; day < 7; ++day) {
            tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
            // Runs the work that the day has queued before the frame, so the frame can show its
            // results.
            scheduler->RunAll();
            RunFrames();
        }
    }

    Ref<UiService> ui;
};

/// A week of tank time with the details open, day by day, each shown in a frame. The aim is 1.1 times.
void AWeekWithDetails(benchmark::State& state, DetailsPage page, WaterView view) {
    DetailsStage stage;
    stage.Open(page, view);
    bool isOpen = true;
    MeasureBeside(
        state, "the same week with them closed", [&] { stage.LiveForAWeek(); },
        [&] {
            // Closes the details in the first pass of this side only. Nothing opens them again, so
            // the other side must be finished by then.
            if (isOpen) stage.Close();
            isOpen = false;
            stage.LiveForAWeek();
        });
}
constexpr auto InMilliseconds = [](auto* benchmark) { benchmark->MinTime(1)->UseRealTime()->Unit(benchmark::kMillisecond); };
BENCHMARK_CAPTURE(AWeekWithDetails, Values, DetailsPage::Water, WaterView::Values)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(AWeekWithDetails, History, DetailsPage::Water, WaterView::History)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(AWeekWithDetails, Filters, DetailsPage::Filters, WaterView::Values)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(AWeekWithDetails, Devices, DetailsPage::Devices, WaterView::Values)->Apply(InMilliseconds);
BENCHMARK_CAPTURE(AWeekWithDetails, Inhabitants, DetailsPage::Inhabitants, WaterView::Values)->Apply(InMilliseconds);

}
