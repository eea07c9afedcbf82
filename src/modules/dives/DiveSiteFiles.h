#pragma once
#include "persistence/files/StoreJob.h"
#include <filesystem>

namespace game {

class DiveSite;
class DiveSiteSet;
class IGameState;

// Dive sites in files that the player chooses. No extension is added to a path. Neither function throws: an unexpected error is
// reported, and returned with the status FailureCode::DiveSiteDialog.

/// If saving fails, an existing file stays whole.
SaveResult SaveDiveSiteFile(const Ref<DiveSite>& site, const std::filesystem::path& path);

/// Loads a site under a new identity, and adds it to `sites`. A failure adds nothing.
/// Returns NotAllowed, without opening the file, if the game's options forbid it or there is no room for another site.
LoadResult<Ref<DiveSite>> LoadDiveSiteFile(const Ref<IGameState>& game, DiveSiteSet& sites, const std::filesystem::path& path);

}
