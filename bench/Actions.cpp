/*
 * Counts the actions available for one stocked tank in two ways, through ItemActions and by
 * calling the tank's rules directly, and times the two beside each other. The counts must agree
 * first, or the benchmark is skipped with an error, since a comparison of speed means little
 * between different answers.
 */
#include "Allocations.h"
#include "Ratio.h"
#include "api/IGameOptions.h"
#include "support/TankFixture.h"
#include "ui/actions/ItemActions.h"

using namespace game;

/// Asks for a tank whether each action is available, as a frame of the action bars does, beside the bare rules behind the actions.
/// The aim is 1.5 times, and no allocation.
namespace {

// Actions are walked by number, so this needs CleanDecorations to be the last enumerator and the
// values to run from 0 without gaps.
constexpr int ActionCount = int(ItemAction::CleanDecorations) + 1;

int CountAvailable(const TargetRef& target) {
    int count = 0;
    for (int action = 0; action < ActionCount; ++action) count += ItemActions::IsAvailable(ItemAction(action), target);
    return count;
}

int CountAllowed(const ITank& tank, IGameState& game) {
    using Rules = ITankRules;
    // Repeated entries are deliberate calls, one for each action that rests on the rule. The 16
    // entries, the 1 for watching, three checks of the kind and the breeding check give at most
    // 21.
    constexpr TankAvailability (Rules::*OfTank[])()
        const = {&Rules::CanChangeGroundSlot,   &Rules::CanChangeDecorations, &Rules::CanChangeDressingSlot,    &Rules::CanChangeFish,
                 &Rules::CanActOnLinkedRecords, &Rules::CanChangeDecorations, &Rules::CanChangeWallBackgrounds, &Rules::CanChangeRoomSlot,
                 &Rules::CheckWaterReady,       &Rules::CheckWaterReady,      &Rules::CheckWaterReady,          &Rules::CheckWaterReady,
                 &Rules::CheckWaterReady,       &Rules::CheckWaterReady,      &Rules::CheckWaterReady,          &Rules::CheckWaterReady};
    auto& rules = tank.GetRules();
    int count = 1;   // watching
    for (auto rule : OfTank) count += (rules.*rule)() == TankAvailability::Available;
    for (int kindCheck = 0; kindCheck < 3; ++kindCheck) count += IsUnstaged(game.Kind());
    return count + (IsUnstaged(game.Kind()) && game.GetOptions().CheckBreeding() == OptionStatus::Allowed);
}

void AvailableActions(benchmark::State& state) {
    TankFixture fixture;
    auto tank = TankModel::Create(fixture.game, fixture.StockedConfig());
    const auto target = TargetRef::ForTank(tank);
    if (CountAvailable(target) != CountAllowed(*tank, *fixture.game)) return state.SkipWithError("The rules differ.");
    // The difference spans the whole measurement, so what the bare rules allocate on this thread
    // counts too.
    const auto before = allocations;
    MeasureBeside(
        state, "the bare rules", [&] { benchmark::DoNotOptimize(CountAvailable(target)); },
        [&] { benchmark::DoNotOptimize(CountAllowed(*tank, *fixture.game)); });
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(AvailableActions);

}
