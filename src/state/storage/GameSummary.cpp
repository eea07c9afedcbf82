/*
 * Adds up fish and decorations over the tanks and passes the totals to GameCountsText, once for a
 * running game and once for a saved one. The two must count alike if both are to show the same
 * line. A staged game returns its stage's name before any list is read.
 */
#include "state/storage/GameSummary.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "state/stages/StatePart.h"
#include "state/storage/GameStateSnapshot.h"
#include "text/messages/GameMessages.h"

namespace game {

Text SummaryOf(IGameState& game) {
    if (!IsUnstaged(game.Kind())) return game.GetKindPart().CurrentStage().Value()->KindLabel();
    auto& tanks = game.GetTankSet().Items();
    std::int32_t fish = 0, decorations = 0;
    for (auto& tank : tanks) {
        fish += tank->GetFish().Items().Count();
        decorations += tank->GetDecorations().Items().Count();
    }
    return GameCountsText(tanks.Count(), fish, decorations, game.Context());
}

Text SummaryOf(const GameStateSnapshot& saved, ServiceContainer& context) {
    // CurrentStage is None if a staged game has no stage data, so NameOf can be given None here.
    if (!IsUnstaged(saved.kind)) return NameOf(saved.CurrentStage(), context);
    auto& tanks = saved.listPartData.tanks;
    std::int32_t fish = 0, decorations = 0;
    for (auto& tank : tanks) {
        fish += std::int32_t(tank.records.fish.size());
        decorations += std::int32_t(tank.records.decorations.size());
    }
    return GameCountsText(std::int32_t(tanks.size()), fish, decorations, context);
}

}
