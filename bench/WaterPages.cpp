#include "Ratio.h"
#include "support/UndrawnTank.h"
#include "ui/lists/ListSettings.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "water/parameters/ParameterKinds.h"

using namespace game;
using namespace engine;

/// The page with all values of a tank's water, which all change, and everything but the drawing.
namespace {

struct Stage : UndrawnTank {
    Stage() {
        readout = TankWaterReadout::AddTo(GlassPanel(*New<GameObject>("Panel", &canvas->GetTransform()), {.width = 1500, .height = 800}));
        readout->Follow(tank);
        RunFrames(3);
    }
    void ChangeWater() {
        isHigh_ = !isHigh_;
        auto& water = tank->GetEquipment().GetWaterBody();
        for (auto kind : ParameterKinds::ListedWithoutNone()) water.Parameter(kind).SetValue(isHigh_ ? 0.5 : 0.4);
    }
    void Refresh() {
        ChangeWater();
        tank->GetEquipment().PublishChange({});
        readout->LateUpdate();
    }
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

}
