#pragma once
#include "steam/workshop/ItemFolder.h"

namespace game {

/// The numbers are fixed.
enum class LocalItemState : std::uint8_t {
    Read,
    Unreadable = 2,
    NoInstallInfo = 4,
    NeedsUpdate,
    DownloadPending,
    Downloading,
    NotATank,
    NoDetails   ///< read, but without a title from Steam
};

/// A subscribed item on this machine.
class LocalWorkshopItem final : public ILocalWorkshopItem {
public:
    /// An item that gives no tank. It has no id.
    explicit LocalWorkshopItem(LocalItemState state, bool isOwnedByMe = false) : state_(state), info_{.isOwnedByMe = isOwnedByMe} {}
    /// Reads the folder of an installed item.
    static Ref<LocalWorkshopItem> Read(PublishedFileId id, const ItemFolder& folder, SteamId player);

    LocalItemState State() const { return state_; }
    WorkshopVisibility Visibility() const { return visibility_; }
    const SharedTankInfo& Info() const override { return info_; }
    bool IsLoaded() const override { return content_.has_value(); }
    Ref<ITank> RestoreIntoTank(const Ref<IGameState>& game) const override;

    /// Takes its title, description and visibility from the results of a query. Returns false when it isn't among them.
    bool TakeDetails(std::span<const ItemDetails> results);

private:
    struct Content {
        ItemFolder folder;
        TankSaveHolder holder;
    };

    LocalItemState state_;
    SharedTankInfo info_;
    WorkshopVisibility visibility_ = WorkshopVisibility::Public;
    std::optional<Content> content_;
};

}
