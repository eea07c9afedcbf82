/*
 * Finds what a picker can offer, species for a tank or tanks for a fish, and lets open lists watch
 * the game's set of tanks.
 */
#include "ui/picking/RecordPickers.h"
#include "modules/fish/FishSet.h"
#include "records/living/WaterTypes.h"
#include "state/collections/LinkLists.h"
#include "tank/TankSet.h"

namespace game {

void ObserveTanks(const WeakRef<IGameState>& game, const RowObserver& observe) {
    // Once the game is gone this does nothing, even for a closing screen that wants to
    // unsubscribe.
    if (auto running = game.Lock()) observe(running->GetTankSet().Items().Changes());
}

Ref<KindLabel> PickerLists::SuitsWater(const ITank& tank) { return New<KindLabel>(ToItemKind(tank.GetWaterType())); }

// Running water lifts the limit to one water type.
Ref<KindLabel> PickerLists::SuitsTank(const ITank& tank) { return tank.IsWaterRunning() ? KindLabel::Always() : SuitsWater(tank); }

std::vector<Ref<SpeciesLink>> PickerLists::SpeciesFor(const ITank& tank) {
    // Needs a tank with an owner. OpenPicker ensures this by calling list functions only with a
    // place that it has just found in a game.
    return ListFishLinks(*tank.Owner(), CatalogueScope::Standard, *SuitsTank(tank), {.includeOwn = true, .tank = &tank});
}

static bool Takes(const ITank& tank, const Ref<Fish>& fish) {
    const bool isSimulated = tank.GetRules().CheckWaterReady() == TankAvailability::Available;
    // Water types are compared only where the water isn't simulated; otherwise CanAdd alone
    // decides.
    if (!isSimulated && !Includes(fish->GetData().waterTypes, tank.GetWaterType())) return false;
    // a discouraged fish is offered too: the tank says so when it is chosen
    auto code = tank.GetFish().CanAdd(fish);
    return code == FishModule::AddCode::Ok || code == FishModule::AddCode::Discouraged;
}

std::vector<Ref<ITank>> PickerLists::TanksFor(const ITank& home, const Ref<Fish>& fish) {
    std::vector<Ref<ITank>> tanks;
    // The home is left out, and so is a tank with another water type, even if Takes would accept
    // the fish there.
    for (auto& tank : home.Owner()->GetTankSet().Items())
        if (tank.Get() != &home && tank->GetWaterType() == home.GetWaterType() && Takes(*tank, fish)) tanks.push_back(tank);
    return tanks;
}

}
