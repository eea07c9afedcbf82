#pragma once
#include "steam/client/SteamLink.h"

namespace game {

/// The player's statistics and achievements. They are stored at once when an achievement is new, and otherwise rarely.
class SteamStats final : public virtual Shared {
public:
    static constexpr double FirstStoreDelay = 10, StoreInterval = 300;   ///< seconds

    explicit SteamStats(SteamLink link) : link_(std::move(link)) {}

    /// Listens to the client and asks for the statistics.
    void Start(ISteamClient& client);
    /// Does nothing while a request is open, or once they have arrived.
    void RequestStats();
    /// Does nothing until the statistics have arrived.
    void UnlockAchievements(std::span<const std::string> names);
    /// Stores unless the last store was too recent.
    void StoreStatsThrottled();
    /// `StoreStats` and `ResetAllStats` return false without Steam.
    bool StoreStats();
    bool ResetAllStats();

private:
    void OnUserStatsReceived(std::uint64_t game, SteamResult result);
    void StoreAndPostpone();

    SteamLink link_;
    bool statsReady_ = false;
    bool statsRequested_ = false;
    std::optional<double> nextStoreTime_;
};

}
