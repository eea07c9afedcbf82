#pragma once
#include "api/StoredTank.h"
#include <vector>

namespace game {

class NamedAssetEntry;

/// The finished tanks that come with the game. Creating one requires the scene's catalogue, but builds nothing in the scene.
namespace StartingTanks {

/// A planted tank, then a reef.
std::vector<StoredTank> All();

/// Returns the file and the layout grid of the planted tank, which the scene's `NamedAssetRegistry` gets at the first request.
/// Returns null if the scene has no registry.
Ref<NamedAssetEntry> FindStageEntry(const Ref<IGameState>& game);

}

}
