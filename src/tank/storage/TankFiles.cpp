#include "tank/storage/TankFiles.h"
#include "api/IGameOptions.h"
#include "api/IGameStateService.h"
#include "modules/walls/WallBackgroundSet.h"
#include "persistence/files/ChosenFile.h"
#include "records/catalogue/SkipWatch.h"
#include "records/catalogue/UnknownEntry.h"
#include "records/naming/FreeName.h"
#include "records/pictures/PictureFile.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/storage/TankFile.h"
#include "tank/time/TankEquipment.h"

namespace game {

static constexpr auto Failure = FailureCode::FileDialog;

static PictureFile PictureFileOf(const WallBackground& wall) {
    return PictureFile::Of(wall.Context().Resolve<IGameStateService>().CurrentSlot(), wall.GetIdentity());
}

static std::vector<TankFile::WallPicture> CaptureWallPictures(const ITank& tank) {
    std::vector<TankFile::WallPicture> pictures;
    for (auto& wall : tank.GetWallBackgrounds().Items()) {
        auto slot = wall->PictureSlot();
        if (!slot || !slot->Status().HasPicture()) continue;
        auto file = PictureFileOf(*wall).Read(tank.Context()).Value();
        // A damaged picture is left out. The wall doesn't show it either.
        if (PictureFile::CheckDecodable(tank.Context(), file)) pictures.push_back({wall->GetMountClass(), std::move(file)});
    }
    return pictures;
}

/// Must run before anything asks for the walls' pictures: a slot looks for its file only once.
static void GiveWallPictures(const std::vector<TankFile::WallPicture>& pictures, const ITank& tank) {
    for (auto& picture : pictures) {
        auto wall = tank.GetWallBackgrounds().FindByMountClass(picture.place);
        if (wall && wall->BackgroundKind() == WallBackgroundKind::Picture)
            PictureFileOf(*wall).Write(tank.Context(), picture.file).ThrowIfFailed();
    }
}

SaveResult SaveTankFile(const ITank& tank, const std::filesystem::path& path, bool allowsCopies) {
    return ChosenFile(tank.Context(), path, Failure).Save([&] {
        return TankFile{{TankSnapshot::Capture(tank), allowsCopies}, CaptureWallPictures(tank)};
    });
}

LoadResult<Ref<ITank>> LoadTankFile(const Ref<IGameState>& game, TankSet& tanks, const std::filesystem::path& path) {
    auto refuse = [](const char* reason) -> LoadResult<Ref<ITank>> {
        return {LoadStatus::NotAllowed, {}, Outcome::FromMessage(reason, ToStatus(Failure))};
    };
    if (game->GetOptions().CheckTankFiles() != OptionStatus::Allowed) return refuse("Tanks can’t be loaded into this kind of game.");
    if (!tanks.HasSpace()) return refuse("The game has no room for another tank.");   // it couldn't be saved any more
    const SkipWatch watch;
    auto loaded = ChosenFile(game->Context(), path, Failure).Load<TankFile>([&](TankFile& file) {
        file.tank.MarkLoadedFromFile(*game);
        auto tank = TankModel::Restore(game, file.tank.snapshot);
        if (!tank) throw UnknownEntryError(file.tank.snapshot.source);
        auto given = Attempt(ToStatus(Failure), [&] { GiveWallPictures(file.wallPictures, *tank); });
        if (!given) tank->Release(ReleaseMode::Drop);
        given.ThrowIfFailed();
        tank->Name().SetText(FreeName(tank->Name(), game->NamesOf(RecordKind::Tank)));
        tanks.AddUnchecked(tank);
        tank->GetEquipment().RunInGame();
        return tank;
    });
    if (loaded.value) watch.ShowLosses(game->Context());
    return loaded;
}

}
