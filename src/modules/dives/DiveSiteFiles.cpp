#include "modules/dives/DiveSiteFiles.h"
#include "api/IGameOptions.h"
#include "modules/dives/DiveSiteSet.h"
#include "persistence/files/ChosenFile.h"

namespace game {

static constexpr auto Failure = FailureCode::DiveSiteDialog;

SaveResult SaveDiveSiteFile(const Ref<DiveSite>& site, const std::filesystem::path& path) {
    return ChosenFile(site->Context(), path, Failure).Save([&] { return DiveSitePackage{DiveSiteSnapshot::FromRecord(site)}; });
}

LoadResult<Ref<DiveSite>> LoadDiveSiteFile(const Ref<IGameState>& game, DiveSiteSet& sites, const std::filesystem::path& path) {
    const bool isKept = sites.GetCapacity() > 0;   // a set without room isn't saved either
    if (!isKept || game->GetOptions().CheckDiveSites() != OptionStatus::Allowed)
        return {LoadStatus::NotAllowed, {}, Outcome::FromMessage("Dive sites can’t be loaded into this kind of game.", ToStatus(Failure))};
    return ChosenFile(game->Context(), path, Failure).Load<DiveSitePackage>([&](DiveSitePackage& package) {
        auto& snapshot = package.snapshot;
        if (!snapshot.site) throw DataFormatException("The file holds no dive site.");
        snapshot.MarkOrigin(DiveSiteOrigin::FromFile, *game);
        auto site = snapshot.Restore(game);
        if (!site) throw UnknownEntryError(snapshot.site->source);
        sites.AddUnchecked(site);
        return site;
    });
}

}
