#pragma once
#include "api/IGameState.h"
#include "core/AsyncResult.h"
#include "core/ObservableValue.h"
#include "core/texts/IText.h"
#include "records/money/Amount.h"
#include "records/money/PaidCodes.h"

namespace game {

/// The result of buying the next level of an upgrade. The numbers are fixed.
enum class PurchaseCode : std::uint8_t { Bought, NotPaid, SoldOut, Failed };
template <>
inline constexpr PaidCodes<PurchaseCode> PaidCodesOf<PurchaseCode>{PurchaseCode::Bought, PurchaseCode::NotPaid, PurchaseCode::Failed};

/// One level of an upgrade as it is offered.
struct UpgradeTier {
    Text label, text;
    Amount price;
};

/// The purchase state of an upgrade. `level` is the level on offer, counted from 1.
struct UpgradeProgress {
    std::uint8_t level = 1;
    bool isSoldOut = false;
    bool operator==(const UpgradeProgress&) const = default;
};

/// An upgrade that players buy level by level.
class TieredUpgrade final : public virtual Shared {
public:
    TieredUpgrade(const Ref<IGameState>& owner, std::uint8_t id, std::vector<UpgradeTier> tiers);

    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> Owner() const { return owner_.Lock(); }
    std::uint8_t Id() const { return id_; }

    IObservableProperty<UpgradeProgress>& Progress() { return progress_; }
    /// Clamps the level to the existing ones.
    void SetProgress(UpgradeProgress progress);
    /// Returns the level on offer, or the last one if the upgrade is sold out.
    const UpgradeTier& CurrentTier() const { return tiers_[progress_.Value().level - 1]; }
    bool HasNextTier() const { return progress_.Value().level < tiers_.size(); }

    PurchaseCode CanPurchase() const;
    PurchaseCode Purchase();
    /// Posts the purchase to the main thread.
    Ref<AsyncResult<PurchaseCode>> PurchaseAsync();

private:
    void AdvanceLevel();

    ServiceContainer& context_;
    WeakRef<IGameState> owner_;
    std::uint8_t id_;
    std::vector<UpgradeTier> tiers_;
    ObservableValue<UpgradeProgress> progress_;
};

}
