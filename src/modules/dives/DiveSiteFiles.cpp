/*
 * Moves single dive sites between a game and a file of the player's choice. Saving wraps a
 * snapshot of the site in a DiveSitePackage. Loading checks the options and the space first, then
 * reads the package, gives its snapshot a new identity, restores a site from it and adds that to
 * the set.
 */
#include "modules/dives/DiveSiteFiles.h"
#include "api/IGameOptions.h"
#include "modules/dives/DiveSiteSet.h"
#include "persistence/files/ChosenFile.h"
#include "records/naming/FreeName.h"

namespace game {

static constexpr auto Failure = FailureCode::DiveSiteDialog;

SaveResult SaveDiveSiteFile(const Ref<DiveSite>& site, const std::filesystem::path& path) {
    return ChosenFile(site->Context(), path, Failure).Save([&] { return DiveSitePackage{DiveSiteSnapshot::FromRecord(site)}; });
}

LoadResult<Ref<DiveSite>> LoadDiveSiteFile(const Ref<IGameState>& game, DiveSiteSet& sites, const std::filesystem::path& path) {
    auto refuse = [](const char* reason) -> LoadResult<Ref<DiveSite>> {
        return {LoadStatus::NotAllowed, {}, Outcome::FromMessage(reason, ToStatus(Failure))};
    };
    if (game->GetOptions().CheckDiveSites() != OptionStatus::Allowed) return refuse("Dive sites can’t be loaded into this kind of game.");
    if (!sites.HasSpace()) return refuse("The game has no room for another dive site.");   // it couldn't be saved any more
    return ChosenFile(game->Context(), path, Failure).Load<DiveSitePackage>([&](DiveSitePackage& package) {
        auto& snapshot = package.snapshot;
        if (!snapshot.site) throw DataFormatException("The file holds no dive site.");
        // Must come before Restore, which builds the site from the snapshot's origin and identity.
        snapshot.MarkOrigin(DiveSiteOrigin::FromFile, *game);
        auto site = snapshot.Restore(game);
        if (!site) throw UnknownEntryError(snapshot.site->source);
        site->Name().SetText(FreeName(site->Name(), game->NamesOf(RecordKind::DiveSite)));
        // Comes last, so that whatever throws above leaves the set as it was.
        sites.AddUnchecked(site);
        return site;
    });
}

}
