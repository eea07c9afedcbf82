#pragma once
#include "api/ISteamService.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/panels/WorkshopUploadRequest.h"

namespace game {

class SteamService;

/// Shares the player's tanks on the Steam Workshop, and takes them back. Steam works behind the progress screen, which the player may
/// leave at any time. `done` runs when Steam has answered, whatever the answer was, but not after the player has left.
///
/// A tank that was sold while a screen was open, or whose game has ended, is not shared. Nothing is said about that.
class TankSharing final : public virtual Shared {
public:
    TankSharing(ServiceContainer& context, Dialogs& dialogs) : context_(context), dialogs_(dialogs) {}

    /// Lets the player describe the tank, then uploads it. If the player has shared tanks before, this one may take the place of one of them.
    void ShareTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done = {});
    /// Uploads the tank again, to the item that it was shared as.
    void UpdateSharedTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done = {});
    /// Unsubscribes from the item that the tank comes from.
    void WithdrawSharedTank(const DialogOptions& options, const Ref<ITank>& tank, const Action& done = {});

private:
    struct Sharing {
        DialogOptions options;
        WeakRef<ITank> tank;
        Action done;
        std::optional<PublishedFileId> item{};   ///< to update
    };

    SteamService& Steam() const;
    /// `RequireSteam` and `RequireOwnTank` tell the player why if they return false.
    bool RequireSteam(const DialogOptions& options) const;
    bool RequireOwnTank(const DialogOptions& options, const ITank& tank) const;
    /// Returns null once the tank isn't in the running game any more.
    Ref<ITank> FindTank(const Sharing& sharing) const;

    void ChooseItemToUpdate(const Sharing& sharing);
    void OpenForm(const Sharing& sharing, WorkshopUploadFields start);
    void Upload(const Sharing& sharing, const WorkshopUploadFields& form);
    void ReportNotShared(const DialogOptions& options) const;

    ServiceContainer& context_;
    Dialogs& dialogs_;
};

}
