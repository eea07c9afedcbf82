#include "content/living/BuiltInDecorationService.h"

namespace game {

bool HasFixedModel(const TypedValue& entry) { return entry.GetKey().starts_with("2"); }

Ref<IDecorationService> BuiltInDecorationService::CopyFor(Decoration& duplicate) const {
    return New<BuiltInDecorationService>(ServiceSetup<DecorationModule>{duplicate, duplicate.NewIdentity()});
}

AdjustStatus BuiltInDecorationService::CheckAdjust(std::optional<float> step) const {
    if (!IsAdjustable() || !step || std::isnan(*step)) return AdjustStatus::Refused;
    return ranges::MinusOneToOne.Contains(*step) ? AdjustStatus::Done : AdjustStatus::Limited;
}

WaterEffect BuiltInDecorationService::ComputeWaterEffect() const {
    return {.nitrifyingRoom = 1,
            .denitrifyingRoom = 1.1,
            .tannin = 0.5,
            .algaeRoom = {.hardscape = 1.4 * GetRecord().Size()},
            .plantSize = 1,
            .flow = 0.1};
}

}
