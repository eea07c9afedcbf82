#include "player/demos/Demos.h"
#include "player/demos/keeping/TankCare.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/time/TankEquipment.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/screens/water/WaterChartPanel.h"
#include "ui/screens/water/WaterGuidePanel.h"
#include "ui/service/UiService.h"
#include "water/treatments/DoseProcess.h"
#include <cstdio>

namespace game {

/// Draws a page about the tank's water, in a large and in a small window.
template <class Page, class Prepare>
static void WritePage(UiService& ui, const Ref<ITank>& tank, const std::string& name, Prepare&& prepare) {
    Ref panel = New<engine::GameObject>("Page", &ui.screens->GetRoot()->GetTransform());
    auto page = Page::AddTo(DialogPanel(*panel, {.width = 1500, .height = 790}));
    page->Follow(tank);
    prepare(*page);
    for (auto [width, height] : {std::pair(1920, 1080), std::pair(1280, 720)}) {
        SetPictureSize(width, height);
        RunUnseenFor(0.1f);
        WriteDemoPicture(name + (height == 720 ? "-small.png" : ".png"));
    }
    engine::Object::Destroy(panel);
}

static void WritePages(UiService& ui, const Ref<ITank>& tank, const std::string& name) {
    ShowTank(tank);
    RunUnseenFor(2 * Style::PanelTime);   // the screen that showed the tank's progress disappears
    WritePage<TankWaterReadout>(ui, tank, "readings-" + name, [](auto&) {});
    WritePage<WaterChartPanel>(ui, tank, "readings-" + name + "-month",
                               [](auto& charts) { charts.Select(ParameterSetKind::Overview, PeriodKind::ThirtyDays); });
    WritePage<WaterGuidePanel>(ui, tank, "readings-" + name + "-ammonia", [](auto& guide) { guide.Select(ParameterKind::Ammonia); });
}

void PlayReadingsDemo(ServiceContainer& services) {
    constexpr int Days = 45;
    auto game = BeginPicturedGame(services);
    auto& ui = services.Resolve<UiService>();
    auto healthy = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    auto neglected = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    for (int day = 0; day < Days; ++day) {
        CareFor(*healthy, day);
        healthy->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        StartDose(WaterOf(*neglected), {TreatmentKind::Ammonia, 2.5, 1}, Repetition::Once, nullptr);   // as from far too much food
        neglected->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    }
    WritePages(ui, healthy, "healthy");
    WritePages(ui, neglected, "neglected");
    std::printf(
        "After %d days of care, the water is as in build/demos/readings-healthy.png; without any, and with far too much food, as in "
        "readings-neglected.png.\nThe last month of both is in …-month.png, and what changes the ammonia in …-ammonia.png.\n",
        Days);
}

}
