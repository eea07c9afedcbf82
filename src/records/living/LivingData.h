#pragma once
#include "records/catalogue/CatalogueData.h"
#include "records/living/DailyDriftRule.h"
#include "records/living/RequirementEntry.h"
#include "records/living/SizeRule.h"
#include "records/living/WaterTypes.h"

namespace game {

/// The catalogue data that fish and decorations share: what they need of the water, and how they grow.
struct LivingData : CatalogueData {
    /// Returns the size after so many seconds in good water.
    float GrownSize(std::uint32_t seconds, float current, float litres) const {
        return growth.Advance(seconds, current, size.RangeFor(litres));
    }

    WaterTypes waterTypes = WaterTypes::Both;
    std::vector<RequirementEntry> needs;
    SizeRule size;
    DailyDriftRule growth;
};

}
