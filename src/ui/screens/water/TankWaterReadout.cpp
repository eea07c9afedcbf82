#include "ui/screens/water/TankWaterReadout.h"
#include "core/texts/LocalizedText.h"
#include "tank/readings/ParameterSets.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/ParameterStatus.h"

namespace game {

using namespace engine;

namespace {

using enum QuantityKind;

constexpr int GaugesPerColumn = 10;
constexpr int NoticesPerColumn = 7;

/// From top to bottom, column by column.
// clang-format off
constexpr std::array<QuantityKind, TankWaterReadout::GaugeCount> Shown{
    Ph, CarbonateHardness, GeneralHardness, Temperature, Oxygen, CarbonDioxide, Salinity, Calcium, Magnesium, MineralSufficiency,
    Ammonia, Nitrite, Nitrate, Waste, AmmoniaBacteria, NitriteBacteria, NitrateBacteria, Chlorine, Chloramine, Tannin,
    Light, Flow, CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency,
    SoftAlgaeCoverage, GlassAlgaeCoverage, WaterAlgaeCoverage, HardscapeAlgaeCoverage, PlantAlgaeCoverage,
    CorallineCoverage, GlassCorallineCoverage, HardscapeCorallineCoverage,
    AlgaeCoverage, GlassCoverage, WaterCoverage, HardscapeCoverage, PlantCoverage,
};
// clang-format on

/// Returns where the dial points: to its yellow third while values are only a little off, and to the red one as soon as one is far off.
/// Within it, the needle turns further the more is wrong.
float DialValue(bool isFarOut, float sumOfSeverities) {
    constexpr float Thirds = 3;
    if (sumOfSeverities == 0) return 0;
    return ((isFarOut ? 2 : 1) + sumOfSeverities / (sumOfSeverities + 1)) / Thirds;
}

}

Ref<TankWaterReadout> TankWaterReadout::AddTo(const Box& at) {
    constexpr Extent DialSize{324, 148};
    constexpr float HeadHeight = 168;   // of all notices in a column
    auto page = at.Column({.spacing = Style::Large});
    auto readout = page.Add<TankWaterReadout>();
    auto head = page.Row({.spacing = Style::Large, .extent = {.height = HeadHeight}});
    readout->needle = NeedleView::AddTo(head, DialSize);
    std::optional<Box> lines;
    for (int i = 0; i < NoticeCount; ++i) {
        if (i % NoticesPerColumn == 0) lines = head.Column({.spacing = 0, .extent = {.width = 1, .grow = 1}});
        readout->notices[std::size_t(i)] = lines->Label(TextLook::Body);
    }

    auto columns = page.Row({.spacing = Style::Large});
    columns.Object().GetComponent<Stack>()->stretchesBreadth = true;
    std::optional<Box> column;
    for (int i = 0; i < GaugeCount; ++i) {
        if (i % GaugesPerColumn == 0) column = columns.Column({.extent = {.width = 1, .grow = 1}});
        auto& gauge = readout->gauges[std::size_t(i)] = ValueKindGauge::AddTo(*column);
        gauge->SetValue(Shown[std::size_t(i)]);
        gauge->clicked = [readout = readout.Get()](QuantityKind kind) {
            if (readout->chosen) readout->chosen(QuantityKindMap::ToParameterKind(kind).value());
        };
    }
    return readout;
}

void TankWaterReadout::Refresh(const Ref<ITank>& tank) {
    if (readTank_.Lock() != tank) source_ = New<TankQuantitySource>(tank);
    readTank_ = tank;
    for (auto& gauge : gauges) gauge->Bind(source_);
    ShowNotices(tank->GetEquipment().GetWaterBody());
}

void TankWaterReadout::ShowNotices(const WaterBody& water) {
    std::vector<Text> texts;
    float algae = 0, others = 0;
    bool isAnyFarOut = false;
    for (auto kind : ParameterSets::OrderByUrgency(water)) {
        const auto status = Assess(water, kind, WaterPreset::Inhabitants, Context());
        if (!status.IsOutOfRange() || !status.HasMessage()) continue;
        texts.push_back(status.message);
        isAnyFarOut |= status.IsFarOut();
        // the coverages overlap, so only the worst one counts
        if (ParameterKinds::IsAlgae(kind)) algae = std::max(algae, status.severity);
        else others += status.severity;
    }
    needle->SetValue(DialValue(isAnyFarOut, algae + others));

    if (texts.empty()) texts.push_back(LocalizedText::Create("Water.AllIsWell", Context()));
    for (std::size_t i = 0; i < notices.size(); ++i) {
        notices[i]->GetGameObject().SetActive(i < texts.size());
        notices[i]->Show(i < texts.size() ? texts[i] : nullptr);
    }
}

}
