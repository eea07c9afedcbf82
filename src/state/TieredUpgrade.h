#pragma once
#include "api/IGameState.h"
#include "core/AsyncResult.h"
#include "core/IText.h"
#include "core/ObservableValue.h"
#include "records/Amount.h"
#include "records/PaidCodes.h"

namespace game {

/// How it ends to buy the next level of an upgrade. The numbers are fixed.
enum class PurchaseCode : std::uint8_t { Bought, NotPaid, SoldOut, Failed };
template <>
inline constexpr PaidCodes<PurchaseCode> PaidCodesOf<PurchaseCode>{PurchaseCode::Bought, PurchaseCode::NotPaid, PurchaseCode::Failed};

/// One level of an upgrade as it is offered.
struct UpgradeTier {
    Text label, text;
    Amount price;
};

/// How far an upgrade was bought. Levels count from 1, up to the one that is on offer.
struct UpgradeProgress {
    std::uint8_t level = 1;
    bool isSoldOut = false;
    bool operator==(const UpgradeProgress&) const = default;
};

/// Something that players buy level by level.
class TieredUpgrade final : public virtual Shared {
public:
    TieredUpgrade(const Ref<IGameState>& owner, std::uint8_t id, std::vector<UpgradeTier> tiers);

    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> Owner() const { return owner_.Lock(); }
    std::uint8_t Id() const { return id_; }

    IObservableProperty<UpgradeProgress>& Progress() { return progress_; }
    /// A level that there isn't becomes the nearest one.
    void SetProgress(UpgradeProgress progress);
    /// What is on offer, or was last.
    const UpgradeTier& CurrentTier() const { return tiers_[progress_.Value().level - 1]; }
    bool HasNextTier() const { return progress_.Value().level < tiers_.size(); }

    PurchaseCode CanPurchase() const;
    PurchaseCode Purchase();
    /// Buys when the main thread gets to it.
    Ref<AsyncResult<PurchaseCode>> PurchaseAsync();

private:
    ServiceContainer& context_;
    WeakRef<IGameState> owner_;
    std::uint8_t id_;
    std::vector<UpgradeTier> tiers_;
    ObservableValue<UpgradeProgress> progress_;
};

}
