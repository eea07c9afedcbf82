/*
 * Builds an item from its installed folder, adds what Steam knows about it, and restores tanks
 * from it. `Read` fills `content_` only when both the origin and the tank could be read, and
 * `RestoreIntoTank` depends on that. `TakeDetails` finds its result by the id that `Read` has set.
 */
#include "steam/workshop/LocalWorkshopItem.h"
#include "api/IGameState.h"
#include "tank/TankModel.h"

namespace game {

Ref<LocalWorkshopItem> LocalWorkshopItem::Read(PublishedFileId id, const ItemFolder& folder, SteamId player) {
    auto origin = folder.ReadOrigin();
    if (!origin) return New<LocalWorkshopItem>(LocalItemState::Unreadable);
    auto isMine = origin->owner == player;
    if (origin->flag != WorkshopItemOrigin::TankFlag) return New<LocalWorkshopItem>(LocalItemState::NotATank, isMine);
    auto holder = folder.ReadTank();
    if (!holder) return New<LocalWorkshopItem>(LocalItemState::Unreadable, isMine);

    auto item = New<LocalWorkshopItem>(LocalItemState::Read, isMine);
    // Not the id in the file, with which a stranger could pass their item off as another.
    item->info_.id = id;
    item->content_.emplace(Content{folder, std::move(*holder)});
    return item;
}

bool LocalWorkshopItem::TakeDetails(std::span<const ItemDetails> results) {
    auto details = std::ranges::find(results, info_.id, &ItemDetails::id);
    if (details == results.end()) {
        // Only the state changes. The content stays, so the tank can still be restored without a
        // title.
        state_ = LocalItemState::NoDetails;
        return false;
    }
    info_.title = details->title;
    info_.description = details->description;
    visibility_ = FromSteamVisibility(details->visibility);
    return true;
}

Ref<ITank> LocalWorkshopItem::RestoreIntoTank(const Ref<IGameState>& game) const {
    if (!content_) return {};
    // Declared outside the lambda, so that a tank whose pictures fail can still be released below.
    Ref<ITank> tank;
    auto restore = [&] {
        // Works on a copy, since marking changes the holder and the item may be restored more than
        // once.
        auto holder = content_->holder;
        holder.MarkWorkshop(info_.isOwnedByMe, *game);
        tank = TankModel::Restore(game, holder.snapshot);
        return content_->folder.CopyPicturesTo(*tank);
    };
    if (AttemptValue(ToStatus(FailureCode::Workshop), restore).ValueOr(false)) return tank;
    if (tank) tank->Release(ReleaseMode::Drop);
    return {};
}

}
