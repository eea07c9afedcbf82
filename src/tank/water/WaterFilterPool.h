#pragma once
#include "modules/filters/WaterFilter.h"
#include "water/WaterBody.h"

namespace game {

/// The filters of a tank. It writes their flow, their filtration and their room for bacteria, and again whenever one of them changes.
class WaterFilterPool final : public virtual Shared {
public:
    WaterFilterPool(IHostTank& tank, WaterBody& water) : tank_(tank), water_(water) {}

    // Call Apply after these
    void Add(WaterFilter& filter);
    void Remove(WaterFilter& filter);
    void Clear();
    /// Makes all filters and media as good as new.
    void ResetTimes();

    /// Attaches the filters to the tank, and writes the effects of those that are switched on.
    void Apply();
    /// Writes the effects of the same media, at the age that they have at this time. Allocates nothing.
    void ApplyMedia(const BigInteger& now);
    /// Keeps the filters that are switched off from ageing for so long.
    void StepIdle(std::uint32_t seconds);

private:
    void Unsubscribe(WaterFilter& filter);

    IHostTank& tank_;
    WaterBody& water_;
    std::vector<Ref<WaterFilter>> filters_;        ///< in the order they were added
    std::vector<Ref<FilterMedium>> activeMedia_;   ///< those of the filters that are switched on
};

}
