#pragma once
#include "base/Map.h"
#include "core/values/TypedValue.h"
#include "steam/WorkshopCodes.h"
#include "steam/client/SteamLink.h"

namespace game {

/// The numbers are fixed.
enum class WorkshopItemKind : std::uint8_t {
    Plain,   ///< lacks the tank tag
    Tank,
    Placeholder   ///< only its id is known so far
};

/// An item that the player has published.
struct WorkshopItemInfo {
    PublishedFileId id = 0;
    WorkshopItemKind kind = WorkshopItemKind::Placeholder;
    std::string title{};
    std::string description{};
    WorkshopVisibility visibility = WorkshopVisibility::Public;
    /// Known only right after an upload; Steam doesn't keep it.
    bool allowsCopies = false;

    static WorkshopItemInfo From(const ItemDetails& details);
};

/// The links from the tanks of the running game to the items that the player has published them as.
class MyItems final : public virtual Shared {
public:
    static constexpr int MaxItems = 50;
    static constexpr int MaxSavedLinks = 2 * MaxItems;

    /// As they are stored: the text of each tank's identity, and its item at the same index.
    struct Links {
        std::vector<std::string> tanks;
        std::vector<PublishedFileId> items;
    };

    explicit MyItems(SteamLink link) : link_(std::move(link)) {}

    int Count() const { return items_.Count(); }
    /// Returns null for a tank that isn't shared. The pointer lasts until the links change.
    const WorkshopItemInfo* Find(const TypedValue& tank) const { return items_.TryGetValue(tank.GetText()); }
    void Forget(const TypedValue& tank) { items_.Remove(tank.GetText()); }

    Links CollectLinks() const;
    void ReplaceLinks(const Links& links);

    /// Links the tank to an item that was just uploaded, and fetches the item's details.
    void RegisterCreatedItem(PublishedFileId item, const TypedValue& tank, bool allowsCopies);
    /// Fetches the details of the linked items, and drops the links to items that Steam no longer has.
    void Refresh(std::function<void(QueryCode)> done);

private:
    std::optional<std::string> TankOf(PublishedFileId item) const;
    /// Does nothing for an item that no tank is linked to.
    void Update(WorkshopItemInfo info);

    SteamLink link_;
    Map<std::string, WorkshopItemInfo> items_;
};

}
