/*
 * Finds what has pictures by walking a game's parts: one function lists identities in a running
 * game, and the other copies the pictures of a saved game from slot to slot. Both also reach into
 * the stages of a staged game, since a stage can hold a tank of its own.
 */
#include "state/storage/GamePictures.h"
#include "modules/walls/WallBackgroundSet.h"
#include "state/stages/StatePart.h"
#include "state/storage/GameStateSnapshot.h"
#include "state/target/StageTarget.h"

namespace game {

std::vector<TypedValue> CollectPictured(IGameState& game) {
    std::vector<TypedValue> pictured;
    auto addWalls = [&](const ITank& tank) {
        for (auto& wall : tank.GetWallBackgrounds().Items()) pictured.push_back(wall->GetIdentity());
    };
    for (auto& tank : game.GetTankSet().Items()) addWalls(*tank);
    for (auto& stage : game.GetKindPart().GetStages()) {
        if (!stage->IsStarted()) continue;
        if (auto target = TargetOf(*stage); target && target->GetTank()) addWalls(*target->GetTank());
    }
    for (auto& species : game.GetSpeciesSet().Items()) pictured.push_back(species->GetIdentity());
    for (auto& tank : game.GetKindPart().Tanks().Items()) pictured.push_back(tank->GetIdentity());
    return pictured;
}

Outcome CopyPictures(const GameStateSnapshot& saved, ServiceContainer& context, SaveSlot from, SaveSlot to) {
    if (!saved.kindPartData) return saved.listPartData.CopyBetweenSlots(context, from, to);
    // The tanks of the part and of its stages are copied into one temporary bundle, which leaves
    // the saved game unchanged and lets both layouts share CopyBetweenSlots.
    SnapshotBundle staged{.tanks = saved.kindPartData->tanks};
    for (auto& stage : saved.kindPartData->stages)
        if (stage.HoldsTank()) staged.tanks.push_back(stage.tank);
    return staged.CopyBetweenSlots(context, from, to);
}

}
