#include "tank/storage/TankFiles.h"
#include "api/IGameOptions.h"
#include "persistence/files/ChosenFile.h"
#include "records/catalogue/SkipWatch.h"
#include "records/catalogue/UnknownEntry.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/storage/TankSaveHolder.h"
#include "tank/time/TankEquipment.h"

namespace game {

static constexpr auto Failure = FailureCode::FileDialog;

SaveResult SaveTankFile(const ITank& tank, const std::filesystem::path& path, bool allowsCopies) {
    return ChosenFile(tank.Context(), path, Failure).Save([&] { return TankSaveHolder{TankSnapshot::Capture(tank), allowsCopies}; });
}

LoadResult<Ref<ITank>> LoadTankFile(const Ref<IGameState>& game, TankSet& tanks, const std::filesystem::path& path) {
    auto refuse = [](const char* reason) -> LoadResult<Ref<ITank>> {
        return {LoadStatus::NotAllowed, {}, Outcome::FromMessage(reason, ToStatus(Failure))};
    };
    if (game->GetOptions().CheckTankFiles() != OptionStatus::Allowed) return refuse("Tanks can’t be loaded into this kind of game.");
    if (!tanks.HasSpace()) return refuse("The game has no room for another tank.");   // it couldn't be saved any more
    const SkipWatch watch;
    auto loaded = ChosenFile(game->Context(), path, Failure).Load<TankSaveHolder>([&](TankSaveHolder& holder) {
        holder.MarkLoadedFromFile(*game);
        auto tank = TankModel::Restore(game, holder.snapshot);
        if (!tank) throw UnknownEntryError(holder.snapshot.source);
        tanks.AddUnchecked(tank);
        tank->GetEquipment().RunInGame();
        return tank;
    });
    if (loaded.value) watch.ShowLosses(game->Context());
    return loaded;
}

}
