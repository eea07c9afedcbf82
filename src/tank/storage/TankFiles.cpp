#include "tank/storage/TankFiles.h"
#include "api/IGameOptions.h"
#include "core/IErrorReporter.h"
#include "persistence/files/FileStore.h"
#include "records/catalogue/UnknownEntry.h"
#include "tank/TankModel.h"
#include "tank/TankSet.h"
#include "tank/storage/TankSaveHolder.h"

namespace game {
namespace {

constexpr auto FailureStatus = ToStatus(FailureCode::FileDialog);

Ref<FileStore> StoreAround(ServiceContainer& context, const std::filesystem::path& file) {
    return New<FileStore>(context, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::None, {file.parent_path().string()}));
}

FileName NameOf(const std::filesystem::path& file) { return {file.filename().string()}; }

/// Reports the current exception and returns it as a failure. Call it inside a catch clause.
Outcome ReportCaught(ServiceContainer& context) {
    auto failure = Outcome::Caught(FailureStatus);
    context.Resolve<IErrorReporter>().Report(typeid(TankSaveHolder), failure.Exception());
    return failure;
}

Ref<ITank> RestoreFromFile(const Ref<IGameState>& game, TankSaveHolder& holder) {
    holder.MarkLoadedFromFile(*game);
    auto tank = TankModel::Restore(game, holder.snapshot);
    if (!tank) throw UnknownEntryError(holder.snapshot.source);
    return tank;
}

}

SaveResult SaveTankFile(const ITank& tank, const std::filesystem::path& path, bool allowsCopies) {
    auto& context = tank.Context();
    try {
        return StoreAround(context, path)->Save(TankSaveHolder{TankSnapshot::Capture(tank), allowsCopies}, NameOf(path));
    } catch (...) {
        return {SaveStatus::NotConverted, ReportCaught(context)};
    }
}

LoadResult<Ref<ITank>> LoadTankFile(const Ref<IGameState>& game, TankSet& tanks, const std::filesystem::path& path) {
    if (game->GetOptions().CheckStageTankFiles() != OptionStatus::Allowed)
        return {LoadStatus::NotAllowed, {}, Outcome::FromMessage("Tanks can’t be loaded into this kind of game.", FailureStatus)};
    try {
        auto loaded = StoreAround(game->Context(), path)->Load<TankSaveHolder>(NameOf(path));
        if (!loaded.value) return {loaded.code, {}, loaded.outcome};
        auto tank = RestoreFromFile(game, *loaded.value);
        tanks.AddUnchecked(tank);
        return {loaded.code, tank, loaded.outcome};
    } catch (...) {
        return {LoadStatus::ReadFailed, {}, ReportCaught(game->Context())};
    }
}

}
