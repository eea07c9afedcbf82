#include "api/IGameStateService.h"
#include "modules/dives/DiveSiteRef.h"
#include "modules/dives/DiveSiteSet.h"
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "state/stages/StatePart.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/StageController.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

/// Draws the topmost screen, and closes it.
static void WriteScreen(UiService& ui, std::string_view fileName) {
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture(fileName);
    ui.screens->CloseAll();
    RunUnseenFor(Style::PanelTime);
}

void PlaySitesDemo(ServiceContainer& services) {
    services.Resolve<IGameStateService>().Settings().mode = GameKind::Staged;
    auto game = BeginPicturedGame(services);
    SetPictureSize(1280, 720);
    auto& ui = services.Resolve<UiService>();
    ui.screens->CloseAll();
    auto& sites = game->GetDiveSiteSet();
    for (auto& water : services.Resolve<ModuleLinks>().List<DiveSiteModule>()) sites.Buy(DiveSiteRef::At(water)->CreateRecord(game));
    game->SetTarget(TargetRef::ForDiveSite(sites.Items()[4]), TargetNotice::Silent);

    ui.dives->Choose();
    WriteScreen(ui, "sites-picker.png");
    ui.dives->Create();
    WriteScreen(ui, "sites-new.png");
    ui.stages->Choose();
    WriteScreen(ui, "sites-stages.png");

    auto& part = game->GetKindPart();
    auto stage = part.FindStage(StageKind::Tank);
    ui.stages->ShowStatus(stage, {}, {});
    WriteScreen(ui, "sites-stage-new.png");
    part.SelectStage(StageKind::Tank, false);
    ui.stages->ShowStatus(stage, {}, {});
    WriteScreen(ui, "sites-stage-running.png");
    std::puts("The player's dive sites are in build/demos/sites-picker.png, and a new one is chosen in sites-new.png.\n"
              "The stages of the game are in sites-stages.png, and how one stands is in sites-stage-new.png and sites-stage-running.png.");
}

}
