/*
 * Asks for the player's statistics, unlocks achievements once they have arrived, and limits how
 * often they are stored. `Start` has to come first to hear the answer, which sets `statsReady_`.
 * Immediate and throttled stores share `nextStoreTime_`, so each postpones the next throttled one.
 */
#include "steam/SteamStats.h"
#include "engine/scene/Time.h"

namespace game {

void SteamStats::Start(ISteamClient& client) {
    client.statsReceived.Add(Bind<&SteamStats::OnUserStatsReceived>(this));
    RequestStats();
}

void SteamStats::RequestStats() {
    auto client = link_.Client();
    if (!client || statsRequested_ || statsReady_) return;
    statsRequested_ = true;
    client->RequestCurrentStats();
}

void SteamStats::OnUserStatsReceived(std::uint64_t game, SteamResult result) {
    statsRequested_ = false;
    // Steam answers `Fail` for a player who has no statistics yet. Statistics that have arrived stay usable after a later failure.
    if (game == link_.appId && (result == SteamResult::Ok || result == SteamResult::Fail)) statsReady_ = true;
}

void SteamStats::UnlockAchievements(std::span<const std::string> names) {
    auto client = link_.Client();
    if (!client || !statsReady_) return;
    bool anyIsNew = false;
    for (auto& name : names) {
        // An unknown name gives no value and counts as achieved, so it is skipped and causes no
        // immediate store.
        if (client->GetAchievement(name).value_or(true)) continue;
        client->SetAchievement(name);
        anyIsNew = true;
    }
    if (anyIsNew) StoreAndPostpone();
    else StoreStatsThrottled();
}

void SteamStats::StoreStatsThrottled() {
    auto now = engine::Time::NowAsDouble();
    // The first call only sets the time: at 50 s it becomes 60. A call at 61 then stores and moves
    // it to 361.
    if (!nextStoreTime_) nextStoreTime_ = now + FirstStoreDelay;
    if (now > *nextStoreTime_) StoreAndPostpone();
}

void SteamStats::StoreAndPostpone() {
    // Moved whether or not the store succeeds, so throttled calls don't retry a failure at once.
    nextStoreTime_ = engine::Time::NowAsDouble() + StoreInterval;
    StoreStats();
}

bool SteamStats::StoreStats() {
    auto client = link_.Client();
    return client && client->StoreStats();
}

bool SteamStats::ResetAllStats() {
    auto client = link_.Client();
    return client && client->ResetAllStats();
}

}
