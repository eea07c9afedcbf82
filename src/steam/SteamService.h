#pragma once
#include "api/ISavedState.h"
#include "steam/SteamScreenshots.h"
#include "steam/SteamStats.h"
#include "steam/workshop/Subscriptions.h"
#include "steam/workshop/Uploads.h"

namespace game {

/// Everything that the game does with Steam. Each request completes exactly once, also when Steam isn't running.
class SteamService final : public ISteamService, public ISavedStateOf<SavedStateId::Steam> {
public:
    /// The manager must be awake. Shortly afterwards the service fetches the lists and the statistics.
    SteamService(ServiceContainer& context, const Ref<SteamManager>& manager, SteamAppId appId);

    SteamStats& Stats() const { return *stats_; }
    SteamScreenshots& Screenshots() const { return *screenshots_; }
    MyItems& GetMyItems() const { return *myItems_; }
    Subscriptions& GetSubscriptions() const { return *subscriptions_; }
    Uploads& GetUploads() const { return *uploads_; }

    /// Fetches the published items, then the subscribed ones, and returns the code of the latter. A call while it runs waits for
    /// the same result.
    Ref<AsyncResult<QueryCode>> Refresh(const DialogOptions& dialogs);
    void OpenWorkshopPage(const DialogOptions& dialogs) const;

    bool IsAvailable() const override { return link_.Client() != nullptr; }
    bool IsMyItem(const ITank& tank) const override;
    void ForgetMyItem(const ITank& tank) override;
    const ObservableList<Ref<ILocalWorkshopItem>>& LocalItems() const override { return subscriptions_->Items(); }
    void TrackPlaytime(std::optional<PublishedFileId> item) override { subscriptions_->TrackPlaytime(item); }
    void UnlockAchievements(std::span<const std::string> names) override { stats_->UnlockAchievements(names); }

    /// The switch for screenshots and the links to the published items. Damaged bytes are reported and reset both.
    Bytes ExportState() const override;
    void RestoreState(const Bytes& saved) override;

private:
    void CompleteStartup();
    void ReadState(const Bytes& saved);
    void SetState(bool addsScreenshots, const MyItems::Links& links);
    void SayUnavailable(const DialogOptions& dialogs) const;

    SteamLink link_;
    Ref<SteamStats> stats_ = New<SteamStats>(link_);
    Ref<SteamScreenshots> screenshots_ = New<SteamScreenshots>(link_);
    Ref<MyItems> myItems_ = New<MyItems>(link_);
    Ref<Subscriptions> subscriptions_ = New<Subscriptions>(link_);
    Ref<Uploads> uploads_ = New<Uploads>(link_, myItems_);
    Ref<AsyncResult<QueryCode>> refresh_;
};

}
