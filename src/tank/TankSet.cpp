/*
 * Saves and restores the tanks of a game, and sorts lists of them. Restore builds the new tanks in
 * a local list and swaps them in at the end, so that a failure on the way leaves the old ones in
 * place.
 */
#include "tank/TankSet.h"
#include "records/catalogue/SortByNumber.h"
#include "records/catalogue/SortByText.h"
#include "tank/TankModel.h"
#include "tank/definition/TankData.h"
#include "tank/storage/TankSnapshot.h"

namespace game {

std::vector<TankSnapshot> TankSet::GetSnapshots() const {
    std::vector<TankSnapshot> snapshots;
    for (auto& tank : Items()) snapshots.push_back(TankSnapshot::Capture(*tank));
    return snapshots;
}

void TankSet::Restore(const Ref<IGameState>& owner, const std::vector<TankSnapshot>& snapshots) {
    std::vector<Ref<ITank>> tanks;
    for (auto& saved : snapshots) {
        // Null means that the catalogue entry is unknown. The report names its source, and the
        // remaining tanks are still restored.
        if (auto tank = TankModel::Restore(owner, saved)) tanks.push_back(std::move(tank));
        else ReportUnknownEntry(Context(), typeid(*this), saved.source);
    }
    ReplaceAll(std::move(tanks));
    // Raised after the replacement, so that listeners who read the items find the new tanks.
    Items().RaiseChanged();
}

void SortTanks(std::vector<Ref<ITank>>& tanks, SortCode code, ServiceContainer& context) {
    switch (code) {
        case SortCode::GivenNameAscending:
        case SortCode::GivenNameDescending:
            return SortByText(tanks, DirectionOf(code), context, [](const ITank& tank) { return tank.Name().GetText(); });
        case SortCode::SizeAscending:
        case SortCode::SizeDescending: return SortByNumber(tanks, DirectionOf(code), [](auto& tank) { return tank->Shape().Litres(); });
        // The rank has no descending form, so the direction is fixed and not taken from the code.
        default: return SortByNumber(tanks, SortDirection::Ascending, [](auto& tank) { return tank->GetData().rank; });
    }
}

}
