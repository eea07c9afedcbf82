#include "ui/picking/TankRequests.h"
#include "api/IGameOptions.h"
#include "api/ISteamService.h"
#include "state/collections/WorkshopTanks.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"

namespace game {

/// What the list depends on. The ready-made tanks never change.
static void ObserveTankLists(const WeakRef<IGameState>& game, const RowObserver& observe) {
    auto running = game.Lock();
    if (!running) return;
    observe(running->GetTankSet().Items().Changes());
    observe(running->GetWorkshopTanks().Entries().Changes());
}

TankChooserRequest::TankChooserRequest(IGameState& owner, AnswerFunction chosen, std::function<void()> dismissed)
    : PickerRequest(owner.Context(), ScreenId::TankChooser, [this] { return ListTanks(TankTab::Own); }, std::move(chosen),
                    {.onDismissed = std::move(dismissed)}),
      game(&owner) {
    observe = [owner = game](const RowObserver& observer) { ObserveTankLists(owner, observer); };
}

bool TankChooserRequest::Has(TankTab tab) const {
    auto running = game.Lock();
    if (!running) return false;
    auto& options = running->GetOptions();
    switch (tab) {
        case TankTab::Own: return true;
        case TankTab::ReadyMade: return options.CheckTargetChoice() == OptionStatus::Allowed;
        case TankTab::Workshop: return options.CheckTankFiles() == OptionStatus::Allowed && IsSteamAvailable(running->Context());
    }
    return false;
}

std::vector<Ref<ITank>> TankChooserRequest::ListTanks(TankTab tab) const {
    if (!Has(tab)) return {};
    auto running = game.Lock();
    if (tab == TankTab::Own) return running->GetTankSet().Items().ToArray();
    if (tab == TankTab::ReadyMade) return running->GetKindPart().GetStoredEntries().GetTanksOfKind(CatalogueScope::Standard).ToArray();
    std::vector<Ref<ITank>> tanks;
    for (auto& entry : running->GetWorkshopTanks().Entries()) tanks.push_back(entry.tank);
    return tanks;
}

TankSizeRequest::TankSizeRequest(IGameState& game, TankConfig config, std::function<void()> dismissed)
    : ScreenRequest(game.Context(), ScreenId::TankSize, {.onDismissed = std::move(dismissed)}), game(&game), config(std::move(config)) {}

}
