#include "engine/assets/ImageConversion.h"
#include "modules/fish/Fish.h"
#include "modules/fish/FishSet.h"
#include "modules/walls/WallBackgroundSet.h"
#include "player/demos/DemoRecords.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "ui/controllers/DeviceController.h"
#include "ui/controllers/TargetController.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/controllers/WatchingController.h"
#include "ui/service/UiService.h"
#include "ui/views/ImageFileView.h"
#include <cstdio>

namespace game {

namespace {

constexpr DialogOptions AllDialogs{.reportFailures = true, .showNotices = true, .confirmFirst = true};

/// A player in front of the open screens.
struct ScreenPlayer : Hand {
    explicit ScreenPlayer(const UiService& ui) : screens(*ui.screens) {}

    void Press(std::string_view text) {
        RunUnseenFor(2 * Style::PanelTime);
        Click(screens.Topmost()->GetGameObject(), text);   // what it covers may say the same
        RunUnseenFor(2 * Style::PanelTime);
    }

    UiManager& screens;
};

/// What the player brings along: the sun goes down over the sea.
Ref<engine::Texture2D> PaintSunset() {
    using engine::Color, engine::Vector2;
    constexpr int Width = 1920, Height = 1080;
    constexpr float Horizon = 0.4f * Height, SunRadius = 150;
    constexpr Vector2 Sun{0.74f * Width, Horizon + 90};
    constexpr Color Low{1, 0.62f, 0.25f}, High{0.32f, 0.2f, 0.45f}, Disc{1, 0.93f, 0.7f}, Deep{0.1f, 0.12f, 0.28f};
    std::vector<Color> pixels;
    pixels.reserve(Width * Height);
    for (float y = 0; y < Height; ++y)
        for (float x = 0; x < Width; ++x) {
            const bool isSea = y < Horizon;
            const float height = std::abs(y - Horizon) / (Height - Horizon);   // the sea mirrors the sky
            const bool isSun = !isSea && (Vector2(x, y) - Sun).Magnitude() < SunRadius;
            auto color = isSun ? Disc : Color::Lerp(Low, High, std::sqrt(height));
            pixels.push_back(isSea ? Color::Lerp(color, Deep, 0.4f + 0.1f * std::sin(y / 5)) : color);
        }
    auto picture = New<engine::Texture2D>(Width, Height, engine::TextureFormat::RGB24);
    picture->SetPixels(pixels);
    return picture;
}

/// Takes the fish out of its tank and puts one like it into the other.
void MoveFish(const Ref<Fish>& fish, const ITank& from, const ITank& to) {
    RequireDone(to.GetFish().Add(New<Fish>(to.Owner(), fish->ToSeed(), to.Shape()), &fish->GetService()));
    RequireDone(from.GetFish().Remove(fish));
}

/// Puts up the first wall of this kind.
void PutUpWall(ITank& tank, WallBackgroundKind kind) {
    auto& walls = tank.GetWallBackgrounds();
    auto old = walls.Items()[0];
    for (auto& link : tank.Context().Resolve<ModuleLinks>().List<WallBackgroundModule>({.scope = CatalogueScope::Complete}))
        if (link->GetOrCreate()->kind == kind)
            return RequireDone(walls.ReplaceWith(old, WallBackgroundSeed::Of(link, 0, old->GetMountClass())).first);
    throw ArgumentError("The catalogue has no wall of this kind.");
}

/// Replaces the first medium of the tank's filter.
void ChangeMedium(const UiService& ui, ScreenPlayer& player, const Ref<ITank>& tank) {
    auto filter = tank->GetWaterFilters().Items()[0];
    auto name = [&] { return filter->Entries()[0]->GetLink()->GetDisplayName(); };
    const auto old = name();
    ui.devices->AssignFilterMedium(AllDialogs, tank, filter, filter->Entries()[0]);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("files-medium.png");
    player.Press(old == "Fine pad" ? "Coarse pad" : "Fine pad");
    if (name() == old) throw InvalidOperationError("The filter's medium wasn't replaced.");
    std::printf("In the filter, %s takes the place of %s: files-medium.png.\n", name().c_str(), old.c_str());
}

/// Puts up a modelled wall, and covers it with something else than it comes with.
void ChangeCoating(const UiService& ui, ScreenPlayer& player, const Ref<ITank>& tank) {
    PutUpWall(*tank, WallBackgroundKind::Modelled);
    auto wall = tank->GetWallBackgrounds().Items()[0];
    const auto old = wall->CoatingSlot().CurrentRecord();
    ui.wallBackgrounds->ChooseCoating({.reportFailures = true}, tank, wall);
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("files-coating.png");
    player.Press("Brown film");
    const auto coating = wall->CoatingSlot().CurrentRecord();
    if (coating == old || coating->strength.Get() <= 0) throw InvalidOperationError("The wall shows no other coating.");
    WriteDemoPicture("files-coated-wall.png");
    std::printf("On a wall of rock, %s covers %.0f %%: files-coating.png and files-coated-wall.png.\n",
                coating->GetLink()->GetDisplayName().c_str(), 100 * coating->strength.Get());
}

}

void PlayFilesDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto tank = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    ShowTank(tank);
    SetPictureSize(1280, 720);
    auto& ui = services.Resolve<UiService>();
    ScreenPlayer player(ui);
    const auto pictures = services.Resolve<IAppServices>().GetRootDirectory(StorageRoot::Pictures);
    FileOps::WriteFile(pictures / "Sunset.png", engine::ImageConversion::EncodeToPNG(*PaintSunset()), FileOps::FileStatus).ThrowIfFailed();

    // a picture, then the tank, twice in the same file
    ui.watching->pictures.save(AllDialogs);
    player.Press("Save");
    ui.tanks->Choose();
    RunUnseenFor(2 * Style::PanelTime);
    WriteDemoPicture("files-tanks.png");
    const auto name = tank->Name().GetText()->GetString();
    for (int time = 0; time < 2; ++time) {
        player.Press("Save to a file…");
        if (time == 1) player.Press(name);
        RunUnseenFor(2 * Style::PanelTime);
        if (time == 1) WriteDemoPicture("files-browser.png");
        player.Press("Save");
    }
    WriteDemoPicture("files-question.png");
    player.Press("Yes");
    WriteDemoPicture("files-saved.png");

    // what isn't a tank is refused, and the file is loaded as a second one
    player.Press("Load from a file…");
    player.Press("My aquarium.png");
    player.Press("Open");
    WriteDemoPicture("files-refused.png");
    player.Press("OK");
    player.Press("Load from a file…");
    player.Press(name);
    player.Press("Open");
    auto second = game->GetTarget().GetTank();
    if (second == tank) throw InvalidOperationError("The tank wasn't loaded.");
    MoveFish(tank->GetFish().Items()[0], *tank, *second);
    std::printf("The buttons in files-tanks.png save a tank to a file, and load it as a second one. A fish moves there: %d and %d.\n",
                int(tank->GetFish().Items().Count()), int(second->GetFish().Items().Count()));

    ShowTank(second);
    PutUpWall(*second, WallBackgroundKind::Picture);
    ui.wallBackgrounds->Edit(AllDialogs, second, second->GetWallBackgrounds().Items()[0]->GetMountClass());
    player.Press("Choose a picture");
    player.Press("Sunset.png");
    player.Press("Open");
    const auto corners = ui.screens->Root()->GetComponentInChildren<ImageFileView>()->image->GetRectTransform().GetWorldCorners();
    player.Drag(engine::Vector2(corners[1]), engine::Vector2(corners[1] * 0.7f + corners[3] * 0.3f));
    WriteDemoPicture("files-picture.png");
    player.Press("Use it");
    WriteDemoPicture("files-wall.png");
    std::puts("The player's own picture comes onto its wall, in files-picture.png and files-wall.png.");

    ChangeMedium(ui, player, second);
    ChangeCoating(ui, player, second);
}

}
