#pragma once
#include "api/StoredTank.h"
#include "engine/math/Vector.h"
#include "modules/decorations/DecorationSeed.h"
#include <vector>

namespace game {

class NamedAssetEntry;
struct TankDesign;

/// The finished tanks that come with the game. Creating one requires the scene's catalogue, but builds nothing in the scene.
namespace StartingTanks {

/// A planted tank, then a reef.
std::vector<StoredTank> All();

/// Adds a tank of this design to the game's own, free of charge. Its water is simulated if the game allows it.
/// Returns null if the game takes no further tank.
Ref<ITank> GiveCopy(const Ref<IGameState>& game, const TankDesign& design);

/// Returns the file and the layout grid of the planted tank, which the scene's `NamedAssetRegistry` gets at the first request.
/// Returns null if the scene has no registry.
Ref<NamedAssetEntry> FindStageEntry(const Ref<IGameState>& game);
/// A decoration of the planted tank.
struct DesignedItem {
    Ref<DecorationLink> model;
    engine::Vector3 foot;   ///< the point of the ground below it, from the tank's centre
};
std::vector<DesignedItem> ListStageItems(const Ref<IGameState>& game);

}

}
