#include "modules/fish/Fish.h"
#include "modules/fish/FishSet.h"
#include "modules/walls/WallBackgroundSet.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/controllers/WatchingController.h"
#include "ui/files/FileDialogService.h"
#include "ui/service/UiService.h"
#include <cstdio>

namespace game {

namespace {

constexpr DialogOptions AllDialogs{.reportFailures = true, .showNotices = true, .confirmFirst = true};

/// A player in front of the open screens.
struct Player : Hand {
    explicit Player(const UiService& ui) : screens(*ui.screens) {}

    void Press(std::string_view text) {
        RunUnseenFor(2 * Style::PanelTime);
        Click(*screens.GetRoot(), text);
        RunUnseenFor(2 * Style::PanelTime);
    }

    UiManager& screens;
};

/// Takes the fish out of its tank and puts one like it into the other.
void MoveFish(const Ref<Fish>& fish, const ITank& from, const ITank& to) {
    RequireDone(to.GetFish().Add(New<Fish>(to.Owner(), fish->ToSeed(), to.Shape()), &fish->GetService()));
    RequireDone(from.GetFish().Remove(fish));
}

void PutUpPictureWall(ITank& tank) {
    auto& walls = tank.GetWallBackgrounds();
    auto old = walls.Items()[0];
    for (auto& link : tank.Context().Resolve<ModuleLinks>().List<WallBackgroundModule>({.scope = CatalogueScope::Complete}))
        if (link->GetOrCreate()->kind == WallBackgroundKind::Picture)
            return RequireDone(walls.ReplaceWith(old, WallBackgroundSeed::Of(link, 0, old->GetMountClass())).first);
    throw ArgumentError("The catalogue has no wall for the player's own picture.");
}

}

void PlayFilesDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto tank = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    ShowTank(tank);
    SetPictureSize(1280, 720);
    auto& ui = services.Resolve<UiService>();
    auto& files = services.Resolve<FileDialogService>();
    Player player(ui);

    // a picture, then the tank, twice in the same file
    ui.watching->pictures.save(AllDialogs);
    player.Press("Save");
    for (int time = 0; time < 2; ++time) {
        files.SaveTankFile(tank);
        if (time == 1) player.Press("My aquarium");
        RunUnseenFor(2 * Style::PanelTime);
        if (time == 1) WriteDemoPicture("files-browser.png");
        player.Press("Save");
    }
    WriteDemoPicture("files-question.png");
    player.Press("Yes");

    Ref<ITank> second;
    files.LoadTankFile(game)->OnCompleted([&](const LoadResult<Ref<ITank>>& loaded) { second = loaded.value.value(); });
    player.Press("My aquarium");
    player.Press("Open");
    if (!second) throw InvalidOperationError("The tank wasn't loaded.");
    MoveFish(tank->GetFish().Items()[0], *tank, *second);
    std::printf("A tank is saved to a file, in build/demos/files-browser.png, and loaded as a second one. A fish moves there: %d and %d.\n",
                int(tank->GetFish().Items().Count()), int(second->GetFish().Items().Count()));

    ShowTank(second);
    PutUpPictureWall(*second);
    ui.wallBackgrounds->Edit(AllDialogs, second, second->GetWallBackgrounds().Items()[0]->GetMountClass());
    player.Press("Choose a picture");
    player.Press("My aquarium.png");
    player.Press("Open");
    WriteDemoPicture("files-picture.png");
    player.Press("Use it");
    WriteDemoPicture("files-wall.png");
    std::puts("The picture of the first tank comes onto the second one's wall, in files-picture.png and files-wall.png.");
}

}
