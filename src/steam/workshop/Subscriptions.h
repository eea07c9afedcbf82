#pragma once
#include "steam/WorkshopCodes.h"
#include "steam/client/SteamLink.h"

namespace game {

class LocalWorkshopItem;

/// The items that the player has subscribed to.
class Subscriptions final : public virtual Shared {
public:
    static constexpr std::size_t MaxSubscribedItems = 50;

    explicit Subscriptions(SteamLink link) : link_(std::move(link)) {}

    /// Each of them is a `LocalWorkshopItem`.
    const ObservableList<Ref<ILocalWorkshopItem>>& Items() const { return items_; }
    /// Reads the installed items again, and has the others downloaded. The list stays as it was unless the answer is complete or partial.
    void Refresh(std::function<void(QueryCode)> done);
    /// The item leaves the list only when Steam has agreed.
    Ref<AsyncResult<UnsubscribeCode>> UnsubscribeAsync(PublishedFileId item);
    void TrackPlaytime(std::optional<PublishedFileId> item);

private:
    using LocalItems = std::vector<Ref<LocalWorkshopItem>>;

    /// Returns null for an item that is neither installed nor on its way.
    Ref<LocalWorkshopItem> Examine(ISteamClient& client, PublishedFileId item) const;
    void Store(const LocalItems& items);
    /// A listener's exception is reported, and the request completes all the same.
    void NotifyListeners();
    Ref<ILocalWorkshopItem> FindLoaded(PublishedFileId item) const;
    void OnUnsubscribed(PublishedFileId item);

    SteamLink link_;
    ObservableList<Ref<ILocalWorkshopItem>> items_;
    /// Since the last refresh began. Its answer must not bring them back.
    std::vector<PublishedFileId> unsubscribed_;
};

}
