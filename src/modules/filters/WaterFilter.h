#pragma once
#include "api/IHostTank.h"
#include "modules/filters/FilterMedium.h"
#include "modules/filters/WaterFilterModule.h"
#include "records/DatedRecord.h"
#include "records/containers/AttachedItems.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/money/PaidList.h"
#include "records/money/PaidSetting.h"

namespace game {

/// A filter or protein skimmer. Its entries are its slots, each holding a medium or the medium Empty; its extras are media that
/// belong to the device itself. Times are in seconds of game time.
/// While ageing is switched off in its tank, asking for the filter's age or condition cleans it.
class WaterFilter final : public DatedRecord<WaterFilterModule> {
    ChangeStatus CheckEnabled(bool) const { return ChangeStatus::Done; }
    void ApplyEnabled(bool value) { GetService().SetEnabled(value); }
    StatusValue<float> CheckLevel(float value) const { return CheckRange(ranges::Unit, value); }
    void ApplyLevel(float value) { GetService().SetLevel(value); }
    StatusValue<float> CheckSubLevel(float value, int index) const;
    void ApplySubLevel(float, int) {}

public:
    using Medium = Ref<FilterMedium>;
    static constexpr PaidOperation EnabledChange{PricedChange::WaterFilterEnabled, &WaterFilter::CheckEnabled, &WaterFilter::ApplyEnabled};
    static constexpr PaidOperation LevelChange{PricedChange::WaterFilterLevel, &WaterFilter::CheckLevel, &WaterFilter::ApplyLevel};
    static constexpr PaidOperation SubLevelChange{PricedChange::WaterFilterSubLevel, &WaterFilter::CheckSubLevel,
                                                  &WaterFilter::ApplySubLevel};

    /// Clamps the seed's levels to their ranges. Missing sub-levels get their defaults; unknown media are reported and skipped.
    WaterFilter(const Ref<IGameState>& owner, const Seed& seed);
    WaterFilterValues GetValues() const;
    RecordKind Kind() const override { return facts_.recordKind; }
    void CollectIdentified(IdentifiedSet& found) override;

    const WaterFilterFacts& Facts() const { return facts_; }
    WaterFilterSizeClass SizeClass() const { return sizeClass_; }

    // In a tank

    /// The unset times of the filter and its media become the tank's current time. The filter doesn't keep the tank alive.
    void AttachToTank(IHostTank& tank);
    /// Returns null if the filter was never in a tank, or the tank no longer exists.
    const IHostTank* Tank() const { return tank_.Peek(); }
    /// Returns the flow that the filter causes while it is switched on.
    double Output(const VesselShape& tank) const { return facts_.OutputFactor(sizeClass_, tank, level.Get()); }
    /// Returns how well water and air flow for skimming, from 0 to 1. Returns 0 for a filter that draws no air.
    float SkimmerEfficiency() const;
    /// Returns some lines for the log.
    std::string Describe(const IHostTank& tank);

    // Media. Each change raises the change event of `Entries` once.

    const ObservableList<Medium>& Entries() const { return entries_.Items(); }
    const ObservableList<Medium>& Extras() const { return extras_.Items(); }
    int CountUsedEntries() const;
    /// Returns the catalogue entries of the media that fit this filter.
    std::vector<Ref<FilterMediumLink>> FittingMedia() const;
    /// Replaces all entries, and fills the remaining slots with empty ones.
    void SetEntries(std::vector<Medium> entries);
    void SetExtras(const std::vector<Medium>& extras) { extras_.SetAll(extras); }
    /// Replaces the entries and the extras by those of a new filter.
    void RefreshEntries();
    /// Needs an empty slot, and a medium that fits this filter. Null is always accepted.
    AttachCode CanAddEntry(const Medium& entry) const;
    /// Puts the medium into the first empty slot.
    AttachCode AddEntry(const Medium& entry);
    /// Fills the entry's slot with the same amount of another medium.
    DetachCode ReplaceEntry(const Medium& entry, const Ref<FilterMediumLink>& link);
    /// Empties the entry's slot.
    DetachCode ResetEntry(const Medium& entry);
    DetachCode SwapEntries(const Medium& a, const Medium& b);
    /// Cleans the medium.
    AttachCode RefreshEntry(const Medium& entry) { return CareFor(entry, &FilterMedium::Refresh); }
    /// Replaces the medium by a new one of its kind.
    AttachCode RenewEntry(const Medium& entry) { return CareFor(entry, &FilterMedium::Renew); }

    // Ageing

    const BigInteger& PlacedAt() const { return placedAt_; }
    const BigInteger& ServicedAt() const { return servicedAt_; }
    void SetPlacedAt(BigInteger time) { placedAt_ = std::move(time); }
    void SetServicedAt(BigInteger time) { servicedAt_ = std::move(time); }
    /// Cleans the filter, but not its media. Does nothing outside a tank, and doesn't notify.
    void MarkServiced();
    /// Keeps the filter and its first medium from ageing for so long; for the time that the filter is switched off.
    void AddServiceTime(std::int32_t seconds);
    /// Unsets the filter's own times, until the next `AttachToTank`.
    void ResetTimes();
    /// Unsets the times of its entries, until the next `AttachToTank`.
    void ResetEntryTimes();
    /// Returns the fraction of its media's effect that the filter's dirt leaves, from 0 to 1.
    double AgeFactor(const BigInteger& now);
    /// A filter outside a tank is spotless.
    ServiceCondition Condition(const BigInteger& now);
    /// Outside a tank, this also sets the time of the last service to `now`.
    WaterFilterStatus Status(const BigInteger& now);

private:
    std::int64_t DaysSinceService(const BigInteger& now);
    /// Returns null if the catalogue has no such medium for this filter.
    Medium CreateMedium(FilterMediumKind kind, float amount) const;
    Medium CreateEmptySlot() const { return CreateMedium(FilterMediumKind::Empty, facts_.CapacityPerSlot(sizeClass_)); }
    Medium FirstEmptySlot() const;
    AttachCode CareFor(const Medium& entry, void (FilterMedium::*care)());

    const WaterFilterFacts& facts_;
    const WaterFilterSizeClass sizeClass_;
    BigInteger placedAt_, servicedAt_;
    WeakRef<IHostTank> tank_;
    AttachedItems<WaterFilter, FilterMedium> entries_{*this}, extras_{*this};

public:
    PaidSetting<EnabledChange> enabled;
    PaidSetting<LevelChange> level;       ///< the strength of the water pump, from 0 to 1
    PaidList<SubLevelChange> subLevels;   ///< one for each of `WaterFilterFacts::SubLevelRanges`
};

using WaterFilterSet = KeyedRecordSet<WaterFilterModule>;

}
