/*
 * Builds the list of subscribed items from what the Steam client knows locally, then adds the
 * details that a query returns for the loaded ones. `Refresh` examines each id and gathers the
 * items aside, and `Store` swaps them in once the answer is there. An unsubscription can finish
 * while that answer is pending, so `OnUnsubscribed` notes the id and `Store` leaves it out.
 */
#include "steam/workshop/Subscriptions.h"
#include "core/IErrorReporter.h"
#include "steam/workshop/LocalWorkshopItem.h"
#include "steam/workshop/WorkshopQuery.h"

namespace game {

void Subscriptions::Refresh(std::function<void(QueryCode)> done) {
    auto client = link_.Client();
    if (!client) return done(QueryCode::SteamUnavailable);
    // Cleared before the subscriptions are read, so that `Store` filters only what was
    // unsubscribed after this point.
    unsubscribed_.clear();
    auto subscribed = client->GetSubscribedItems(MaxSubscribedItems);
    LocalItems items;
    std::vector<PublishedFileId> loaded;
    for (auto id : subscribed) {
        auto item = Examine(*client, id);
        if (item) items.push_back(item);
        if (item && item->IsLoaded()) loaded.push_back(id);
    }
    if (loaded.empty()) {
        Store(items);
        // There is nothing to query. No subscriptions at all is a complete answer, but two items
        // that are still downloading make a partial one.
        return done(subscribed.empty() ? QueryCode::Complete : QueryCode::Partial);
    }

    RunQuery(*client, client->CreateDetailsQuery(loaded), [self = Ref<Subscriptions>(this), items, done](QueryCode code, auto& results) {
        if (WasRefused(code)) return done(code);
        // A tank can be shown without its title, so a failed answer still gives a list.
        bool allAnswered = true;
        for (auto& item : items) {
            // `&=` doesn't short-circuit, so each loaded item takes its details even after another
            // one found none.
            if (item->IsLoaded()) allAnswered &= item->TakeDetails(results);
        }
        self->Store(items);
        done(allAnswered ? QueryCode::Complete : QueryCode::Partial);
    });
}

Ref<LocalWorkshopItem> Subscriptions::Examine(ISteamClient& client, PublishedFileId item) const {
    auto download = [&](LocalItemState state) {
        client.DownloadItem(item);
        return New<LocalWorkshopItem>(state);
    };
    auto bits = client.GetItemState(item);
    // The first matching bit decides. An item that is installed but outdated has both bits, so
    // this test must come before the one for `Installed`, or the old files would be read.
    if (bits & ItemStateBits::NeedsUpdate) return download(LocalItemState::NeedsUpdate);
    if (bits & ItemStateBits::Downloading) return New<LocalWorkshopItem>(LocalItemState::Downloading);
    if (bits & ItemStateBits::DownloadPending) return download(LocalItemState::DownloadPending);
    if (!(bits & ItemStateBits::Installed)) return {};
    auto folder = client.GetItemInstallFolder(item);
    if (!folder) return New<LocalWorkshopItem>(LocalItemState::NoInstallInfo);
    return LocalWorkshopItem::Read(item, {link_.context, StoragePath(StorageRoot::None, {*folder})}, client.GetSteamId());
}

void Subscriptions::Store(const LocalItems& items) {
    // The changes are silent until the end, so that listeners are notified once and don't see a
    // half-filled list.
    items_.Clear(Notify::No);
    for (auto& item : items) {
        if (std::ranges::count(unsubscribed_, item->Info().id) == 0) items_.Add(item, Notify::No);
    }
    NotifyListeners();
}

void Subscriptions::NotifyListeners() {
    ReportErrors(link_.context, typeid(*this), [&] { items_.RaiseChanged(); });
}

Ref<AsyncResult<UnsubscribeCode>> Subscriptions::UnsubscribeAsync(PublishedFileId item) {
    auto client = link_.Client();
    if (!client) return link_.Answered(UnsubscribeCode::SteamUnavailable);
    if (!FindLoaded(item)) return link_.Answered(UnsubscribeCode::NotSubscribed);
    auto result = link_.Pending<UnsubscribeCode>();
    auto onAnswer = [self = Ref<Subscriptions>(this), item, result](const CallAnswer& answer) {
        if (!answer.IsOk()) return result->Complete(answer.ioFailure ? UnsubscribeCode::IoFailure : UnsubscribeCode::Failed);
        result->Complete(UnsubscribeCode::Unsubscribed);
        self->OnUnsubscribed(item);
    };
    bool isSent = false;
    // If the call throws, `isSent` stays false and the result still completes, as `Failed`.
    ReportErrors(link_.context, typeid(*this), [&] { isSent = client->UnsubscribeItem(item, onAnswer); });
    if (!isSent) result->Complete(UnsubscribeCode::Failed);
    return result;
}

void Subscriptions::OnUnsubscribed(PublishedFileId item) {
    // Noted even if the list lacks the item, since a running refresh may already have gathered it.
    unsubscribed_.push_back(item);
    if (auto entry = FindLoaded(item); entry && items_.Remove(entry, Notify::No)) NotifyListeners();
}

void Subscriptions::TrackPlaytime(std::optional<PublishedFileId> item) {
    auto client = link_.Client();
    if (!client) return;
    // Stopping comes first, so the item started below replaces the previous one. Without an item,
    // or with one that isn't loaded, tracking just ends.
    client->StopPlaytimeTrackingForAllItems();
    if (item && FindLoaded(*item)) client->StartPlaytimeTracking(*item);
}

Ref<ILocalWorkshopItem> Subscriptions::FindLoaded(PublishedFileId item) const {
    for (auto& entry : items_)
        if (entry->IsLoaded() && entry->Info().id == item) return entry;
    return {};
}

}
