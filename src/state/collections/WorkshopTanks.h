#pragma once
#include "api/ISteamService.h"

namespace game {

/// Ties a tank to the subscribed item that it was made from.
struct WorkshopTankEntry {
    SharedTankInfo item;
    Ref<ITank> tank;
    bool lacksFish = false;   ///< this version of the game doesn't know the species of some of its fish
};

/// A tank for each item that the player has subscribed to. They are not saved: each run restores them on first use.
class WorkshopTanks final : public virtual Shared {
public:
    explicit WorkshopTanks(IGameState& game) : game_(game) {}

    const ObservableList<WorkshopTankEntry>& Entries();
    /// Returns the entries of the items that the player has published.
    std::vector<WorkshopTankEntry> OwnEntries();
    /// Returns nothing for a tank that doesn't come from the Workshop.
    std::optional<SharedTankInfo> FindItemOf(const ITank& tank) const;
    bool LacksFish(const ITank& tank) const;

    /// Between these two the entries follow the subscriptions.
    void Start();
    void Stop();

private:
    void Sync();
    /// `RemoveUnsubscribed` and `AddSubscribed` return whether they changed the list.
    bool RemoveUnsubscribed(const ISteamService& steam, bool& isTargetLost);
    bool AddSubscribed(const ISteamService& steam);

    IGameState& game_;
    ObservableList<WorkshopTankEntry> entries_;
    bool isInUse_ = false;
};

}
