#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/kit/Style.h"
#include "ui/picking/AssignRules.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

/// Opens a picker and draws it, in a large or in a small window.
template <class Rule, class Place> static void WritePicker(const std::string& name, const Rule& rule, const Place& place, bool isSmall) {
    auto& ui = place.Context().template Resolve<UiService>();
    SetPictureSize(isSmall ? 1280 : 1920, isSmall ? 720 : 1080);
    rule.Run(*ui.dialogs, {}, place);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("pickers-" + name + ".png");
    ui.screens->CloseAll();
    RunUnseenFor(2 * Style::PanelTime);
}

void PlayPickersDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto tank = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    ShowTank(tank);
    RunUnseenFor(1);   // until the tank has faded in
    StopTheScene();
    const TankPlace place{tank, tank};
    WritePicker("filters", AssignRules::WaterFilters, place, false);
    WritePicker("filters-small", AssignRules::WaterFilters, place, true);
    WritePicker("rooms", AssignRules::Rooms, place, true);
    WritePicker("walls", AssignRules::WallBackgrounds, WallPlace{tank, tank, MountClass{}}, false);
    auto& filters = tank->GetWaterFilters().Items();
    if (!filters.IsEmpty()) WritePicker("media", AssignRules::FilterMedia, MediumPlace{tank, filters[0], {}}, true);
    auto& dosingUnits = tank->GetDosingUnits().Items();
    if (!dosingUnits.IsEmpty()) WritePicker("treatments", AssignRules::Treatments, ChannelPlace{tank, dosingUnits[0], {}}, false);
    std::puts("The player chooses filters, rooms, backgrounds, media and treatments for a tank in build/demos/pickers-*.png.");
}

}
