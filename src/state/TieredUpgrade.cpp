/*
 * Sells the levels of one upgrade in order. Purchase runs the payment and the step to the next
 * level as one paid action, and tells the tally only after that has succeeded.
 */
#include "state/TieredUpgrade.h"
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "records/Undo.h"
#include "records/money/Payment.h"

namespace game {

TieredUpgrade::TieredUpgrade(const Ref<IGameState>& owner, std::uint8_t id, std::vector<UpgradeTier> tiers)
    : context_(owner->Context()), owner_(owner), id_(id), tiers_(std::move(tiers)) {
    // Levels are counted in one byte, so 255 is the highest.
    if (tiers_.empty() || tiers_.size() > 255) throw ArgumentError("An upgrade has from 1 to 255 levels.");
}

void TieredUpgrade::SetProgress(UpgradeProgress progress) {
    // With two levels, 0 becomes 1 and 7 becomes 2. CurrentTier relies on this range for its
    // index.
    progress.level = std::uint8_t(std::clamp<std::size_t>(progress.level, 1, tiers_.size()));
    progress_.Set(progress);
}

PurchaseCode TieredUpgrade::CanPurchase() const {
    if (progress_.Value().isSoldOut) return PurchaseCode::SoldOut;
    auto cost = [&] { return CurrentTier().price; };
    return PurchaseCode(CheckPaid(*this, PaidCodesOf<PurchaseCode>, cost, [] { return PurchaseCode::Bought; }));
}

PurchaseCode TieredUpgrade::Purchase() {
    if (progress_.Value().isSoldOut) return PurchaseCode::SoldOut;
    // Read before AdvanceLevel changes the offer, so that the tally gets the level and price that
    // were bought.
    const auto level = progress_.Value().level;
    const auto& price = CurrentTier().price;
    auto cost = [&] { return price; };
    auto allowed = [] { return PurchaseCode::Bought; };
    auto result = PurchaseCode(RunPaid(*this, PaidCodesOf<PurchaseCode>, cost, allowed, [&] {
        AdvanceLevel();
        return PurchaseCode::Bought;
    }));
    // An error in the tally is reported, but the purchase stands.
    if (result == PurchaseCode::Bought) ReportErrors(context_, typeid(*this), [&] { Owner()->GetTally().OnListEvent(id_, level, price); });
    return result;
}

void TieredUpgrade::AdvanceLevel() {
    const auto before = progress_.Value();
    auto next = before;
    // With two levels, the first purchase leads to level 2, and the second stays there and marks
    // the upgrade as sold out.
    if (HasNextTier()) ++next.level;
    else next.isSoldOut = true;
    UndoOnError([&] { progress_.Set(next); }, [&] { progress_.Set(before); });
}

Ref<AsyncResult<PurchaseCode>> TieredUpgrade::PurchaseAsync() {
    auto result = New<AsyncResult<PurchaseCode>>(context_);
    // The captured Ref keeps the upgrade alive until the action has run.
    context_.Resolve<IActionScheduler>().Post(Timing::MainThread,
                                              [self = Ref<TieredUpgrade>(this), result] { result->Complete(self->Purchase()); });
    return result;
}

}
