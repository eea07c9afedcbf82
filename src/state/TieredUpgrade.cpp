#include "state/TieredUpgrade.h"
#include "records/money/PaidOperation.h"

namespace game {

TieredUpgrade::TieredUpgrade(const Ref<IGameState>& owner, std::uint8_t id, std::vector<UpgradeTier> tiers)
    : context_(owner->Context()), owner_(owner), id_(id), tiers_(std::move(tiers)) {
    if (tiers_.empty() || tiers_.size() > 255) throw ArgumentError("An upgrade has from 1 to 255 levels.");
}

void TieredUpgrade::SetProgress(UpgradeProgress progress) {
    progress.level = std::uint8_t(std::clamp<std::size_t>(progress.level, 1, tiers_.size()));
    progress_.Set(progress);
}

PurchaseCode TieredUpgrade::CanPurchase() const {
    if (progress_.Value().isSoldOut) return PurchaseCode::SoldOut;
    return CheckPaid(
        *this, PaidCodesOf<PurchaseCode>, [&] { return CurrentTier().price; }, [] { return PurchaseCode::Bought; });
}

PurchaseCode TieredUpgrade::Purchase() {
    if (progress_.Value().isSoldOut) return PurchaseCode::SoldOut;
    return RunPaid(
        *this, PaidCodesOf<PurchaseCode>, [&] { return CurrentTier().price; }, [] { return PurchaseCode::Bought; },
        [&](auto) {
            const auto before = progress_.Value();
            auto next = before;
            if (HasNextTier()) ++next.level;
            else next.isSoldOut = true;
            return Provisionally(
                PaidCodesOf<PurchaseCode>, [&] { progress_.Set(next); }, [&] { progress_.Set(before); }, [] {});
        });
}

Ref<AsyncResult<PurchaseCode>> TieredUpgrade::PurchaseAsync() {
    auto result = New<AsyncResult<PurchaseCode>>(context_);
    context_.Resolve<IActionScheduler>().Post(Timing::MainThread,
                                              [self = Ref<TieredUpgrade>(this), result] { result->Complete(self->Purchase()); });
    return result;
}

}
