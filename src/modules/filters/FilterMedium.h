#pragma once
#include "modules/filters/FilterMediumData.h"
#include "modules/filters/FilterMediumSnapshot.h"

namespace game {

class IHostTank;
class VesselShape;
class WaterFilter;

/// The room that media offer to bacteria, as `BacteriaRoom::SetFilterMedia` takes it.
struct WaterFilterShare {
    double surface = 0;
    double activity = 0;   ///< from 0 to 1; falls with age, and with the filter's level
};

/// The filling of one slot of a filter. Times are in seconds of game time.
/// A medium has an effect only in a filter, and ages only while that filter stands in a tank. While ageing is switched off in
/// the tank, asking for the medium's health or condition cleans or replaces it.
class FilterMedium final : public IKeyedTable, public virtual Shared {
public:
    /// A negative amount counts as 0.
    FilterMedium(Ref<FilterMediumLink> link, double amount, BigInteger renewedAt = UnsetTime, BigInteger refreshedAt = UnsetTime);
    /// Reports the medium and returns null if its catalogue entry is unknown.
    static Ref<FilterMedium> Restore(ServiceContainer& context, const FilterMediumSnapshot& saved);
    FilterMediumSnapshot ToSnapshot() const;

    const Ref<FilterMediumLink>& GetLink() const { return link_; }
    const FilterMediumFacts& Facts() const { return facts_; }
    /// Returns true for the placeholder in a free slot.
    bool IsEmpty() const { return facts_.kind == FilterMediumKind::Empty; }
    double Amount() const { return amount_; }
    bool Test(ItemKind kind) const override { return link_->Test(kind); }
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override { return link_->TestWith(condition, argument); }

    // Effects

    /// Returns the change per day that the new medium causes in this tank. Finite and not negative.
    double Rate(const VesselShape& tank, ItemFunction function) const;
    /// Returns an empty share for every function but Nitrification and Denitrification.
    WaterFilterShare Share(const BigInteger& now, ItemFunction function);
    /// Returns the fraction of its rate that is left, from 0 to 1. It includes the filter's age.
    double Health(const BigInteger& now);
    /// Returns a line for the log.
    std::string Describe(const VesselShape& tank, const BigInteger& now);

    // Care

    EntryCondition Condition(const BigInteger& now);
    /// Returns the days until the medium needs care; 0 if it does, or if it never will.
    int DaysUntilCare(const BigInteger& now);
    const BigInteger& RefreshedAt() const { return refreshedAt_; }
    const BigInteger& RenewedAt() const { return renewedAt_; }
    /// Cleans the medium. Does nothing outside a tank; `WaterFilter::RefreshEntry` also notifies.
    void Refresh();
    /// Replaces the medium by a new one of its kind, which is also clean. Does nothing outside a tank.
    void Renew();
    void ResetTimes();
    /// Moves the time from which the medium ages, if it is set.
    void ShiftTime(std::int32_t seconds);

    /// Called by the filter when it takes the medium or enters a tank, and with null when the medium leaves it.
    /// In a tank, unset times become the current time.
    void Attach(WaterFilter* filter);

private:
    const IHostTank* Tank() const;
    /// Returns the days since the care that this medium needs.
    std::int64_t AgeInDays(const BigInteger& now);

    Ref<FilterMediumLink> link_;
    const FilterMediumFacts& facts_;
    double amount_;
    BigInteger renewedAt_, refreshedAt_;
    WaterFilter* filter_ = nullptr;
};

}
