/*
 * Keeps a list of tanks that mirrors the player's Steam subscriptions. Nothing is restored until
 * Entries is first called; from then on, Sync compares the list with Steam's local items, first
 * removing and then adding. Start and Stop tie Sync to Steam's change event. Listeners, the tally
 * and a lost target are dealt with after both passes, when the list is complete.
 */
#include "state/collections/WorkshopTanks.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "api/ITally.h"
#include "records/catalogue/SkipWatch.h"
#include "state/GameListRules.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"

namespace game {

const ObservableList<WorkshopTankEntry>& WorkshopTanks::Entries() {
    if (!isInUse_) {
        // Set before the call, because Sync returns at once while the flag is false.
        isInUse_ = true;
        Sync();
    }
    return entries_;
}

std::vector<WorkshopTankEntry> WorkshopTanks::OwnEntries() {
    auto entries = Entries().ToArray();
    std::erase_if(entries, [](auto& entry) { return !entry.item.isOwnedByMe; });
    return entries;
}

std::optional<SharedTankInfo> WorkshopTanks::FindItemOf(const ITank& tank) const {
    // Reads entries_ directly, so it doesn't trigger the first restore: before Entries has been
    // called nothing is found.
    for (auto& entry : entries_)
        if (entry.tank.Get() == &tank) return entry.item;
    return {};
}

bool WorkshopTanks::LacksFish(const ITank& tank) const {
    return std::any_of(entries_.begin(), entries_.end(), [&](auto& entry) { return entry.tank.Get() == &tank && entry.lacksFish; });
}

void WorkshopTanks::Start() {
    if (auto steam = game_.Context().Find<ISteamService>()) steam->LocalItems().Changes().Add(Bind<&WorkshopTanks::Sync>(this));
}

void WorkshopTanks::Stop() {
    if (auto steam = game_.Context().Find<ISteamService>()) steam->LocalItems().Changes().Remove(Bind<&WorkshopTanks::Sync>(this));
}

void WorkshopTanks::Sync() {
    auto steam = game_.Context().Find<ISteamService>();
    if (!isInUse_ || !steam || game_.GetOptions().CheckTankFiles() != OptionStatus::Allowed) return;
    bool isTargetLost = false;
    auto hasRemoved = RemoveUnsubscribed(*steam, isTargetLost);
    auto hasAdded = AddSubscribed(*steam);
    if (hasRemoved || hasAdded) {
        // The passes change the list with Notify::No, so that a sync raises one notice for all its
        // changes.
        entries_.RaiseChanged();
        game_.GetTally().OnTankListCounted(std::size_t(entries_.Count()));
    }
    if (isTargetLost) game_.SelectDefaultTarget(TargetNotice::Announce);
}

bool WorkshopTanks::RemoveUnsubscribed(const ISteamService& steam, bool& isTargetLost) {
    auto& items = steam.LocalItems();
    auto before = entries_.Count();
    // The index moves on only past a kept entry: when B goes from A, B, C, then C takes index 1
    // and is looked at next.
    for (int i = 0; i < entries_.Count();) {
        auto entry = entries_[i];
        if (std::any_of(items.begin(), items.end(), [&](auto& item) { return item->IsLoaded() && item->Info().id == entry.item.id; })) {
            ++i;
            continue;
        }
        DiscardTank(entry.tank);
        isTargetLost |= game_.GetTarget().GetTank() == entry.tank;
        entries_.RemoveAt(i, Notify::No);
    }
    return entries_.Count() != before;
}

bool WorkshopTanks::AddSubscribed(const ISteamService& steam) {
    auto before = entries_.Count();
    for (auto& item : steam.LocalItems().ToArray()) {
        auto& info = item->Info();
        if (std::any_of(entries_.begin(), entries_.end(), [&](auto& entry) { return entry.item.id == info.id; })) continue;
        const SkipWatch watch;
        // An item that yields no tank gets no entry, so the next Sync tries it again.
        if (auto tank = item->RestoreIntoTank(&game_)) entries_.Add({info, tank, watch.SawUnknownFish()}, Notify::No);
    }
    return entries_.Count() != before;
}

}
