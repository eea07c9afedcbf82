#pragma once
#include "base/ObservableList.h"
#include "base/Ref.h"
#include "core/ServiceContainer.h"
#include <cstdint>
#include <optional>
#include <span>
#include <string>

namespace game {

class IGameState;
class ITank;

/// The number under which an item is published on the Workshop. No item has the number 0.
using PublishedFileId = std::uint64_t;

/// What a shared tank tells about itself.
struct SharedTankInfo {
    PublishedFileId id = 0;
    bool isOwnedByMe = false;
    std::string title{};
    std::string description{};
};

/// An item that the player has subscribed to.
class ILocalWorkshopItem : public virtual Shared {
public:
    virtual const SharedTankInfo& Info() const = 0;
    /// Whether its tank file was read.
    virtual bool IsLoaded() const = 0;
    /// Returns a new tank with fresh identities that belongs to no set yet, or null when the item gives none.
    virtual Ref<ITank> RestoreIntoTank(const Ref<IGameState>& game) const = 0;
};

/// Steam as the game's logic sees it. Without Steam the lists are empty and the commands do nothing.
class ISteamService : public virtual Shared {
public:
    /// Returns whether the program is connected to Steam.
    virtual bool IsAvailable() const = 0;

    /// Returns whether the player has shared this tank.
    virtual bool IsMyItem(const ITank& tank) const = 0;
    /// Called after the tank was sold.
    virtual void ForgetMyItem(const ITank& tank) = 0;

    virtual const ObservableList<Ref<ILocalWorkshopItem>>& LocalItems() const = 0;
    /// Called when the player turns to another tank, with the item that it came from, if any.
    virtual void TrackPlaytime(std::optional<PublishedFileId> item) = 0;

    /// Skips achievements that are unlocked already, or that Steam doesn't know.
    virtual void UnlockAchievements(std::span<const std::string> names) = 0;
};

/// Returns whether what needs Steam is offered to the player.
inline bool IsSteamAvailable(const ServiceContainer& context) {
    auto steam = context.Find<ISteamService>();
    return steam && steam->IsAvailable();
}

}
