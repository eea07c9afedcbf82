/*
 * Puts a reef and a planted tank into a fresh game and takes pictures of three screens: choosing a
 * tank, creating one and sharing one. The tanks are shown and the scene is stopped before the
 * first picture. The chooser and the size screen are each closed again, with a pause, before the
 * next screen opens.
 */
#include "player/demos/Demos.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/controllers/TargetController.h"
#include "ui/kit/Style.h"
#include "ui/panels/WorkshopUploadRequest.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

using namespace engine;

void PlayTanksDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto reef = StartingTanks::GiveCopy(game, TankDesigns::Reef);
    auto planted = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    ShowTank(reef);
    ShowTank(planted);
    auto& ui = services.Resolve<UiService>();
    ui.tanks->Copy({}, planted);
    RunUnseenFor(2 * Style::PanelTime);
    StopTheScene();

    ui.tanks->Choose();
    WriteBothSizes("tanks-chooser");
    ui.screens->CloseAll();
    // Two panel times give the closed screen time to go, so that it isn't still in the next
    // picture.
    RunUnseenFor(2 * Style::PanelTime);
    ui.tanks->Create();
    WriteBothSizes("tanks-size");
    ui.screens->CloseAll();
    RunUnseenFor(2 * Style::PanelTime);
    const WorkshopUploadFields form{.title = "Jungle", .description = "Planted, with tetras and angels", .allowsCopies = true};
    // The callback ignores what it is given, since only the look of the form matters here.
    ui.screens->Open(New<WorkshopUploadRequest>(services, form, [](auto&) {}));
    WriteBothSizes("tanks-share");
    std::puts("The player chooses a tank in build/demos/tanks-chooser.png, sets up a new one in tanks-size.png, and shares one in\n"
              "tanks-share.png.");
}

}
