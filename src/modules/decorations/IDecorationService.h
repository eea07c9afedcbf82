#pragma once
#include "api/IRecordService.h"
#include "base/Result.h"
#include "records/living/WaterEffectSource.h"
#include "records/money/PricedOperation.h"
#include <optional>

namespace game {

class Decoration;
class IDecorationCoatingService;

/// The content's counterpart of one decoration.
class IDecorationService : public IRecordService, public WaterEffectSource {
public:
    /// Called after the decoration's size has changed.
    virtual void SetSize(float size) = 0;
    /// Called after the coating was added, replaced or removed. Either argument may be null.
    virtual void OnCoatingChanged(IDecorationCoatingService* old, IDecorationCoatingService* coating) = 0;
    /// Creates the service of a duplicate: the same content with a fresh identity.
    virtual Ref<IDecorationService> CopyFor(Decoration& duplicate) const = 0;

    // Adjusting the model by the player's input, priced as PricedChange::DecorationCount

    virtual bool IsAdjustable() const = 0;
    /// `step` is limited to the range from -1 to 1. An input without a step is refused.
    virtual NumberStatus CheckAdjust(std::optional<float> step) const = 0;
    virtual NumberStatus Adjust(std::optional<float> step) = 0;

    // The decoration's own action, priced as PricedChange::DecorationAction

    virtual PricedCode CheckAction() const = 0;
    /// Returns the size that the action yields.
    virtual Result<float> RunAction() = 0;
};

}
