#pragma once
#include "api/IRecordService.h"
#include "base/Result.h"
#include "engine/math/Vector.h"
#include "records/living/WaterEffectSource.h"
#include "records/money/PricedOperation.h"
#include <optional>

namespace game {

class Decoration;
class IDecorationCoatingService;

/// The result of adjusting a decoration's model. The numbers are fixed.
enum class AdjustStatus : std::uint8_t { Done, Limited, NotPaid, Failed, Locked, Refused };
template <>
inline constexpr PaidCodes<AdjustStatus> PaidCodesOf<AdjustStatus>{AdjustStatus::Done, AdjustStatus::NotPaid, AdjustStatus::Failed,
                                                                   AdjustStatus::Limited};

/// The content's counterpart of one decoration.
class IDecorationService : public IRecordService, public WaterEffectSource {
public:
    /// Called after the decoration's size has changed.
    virtual void SetSize(float size) = 0;
    /// Called after the coating was added, replaced or removed. Either argument may be null.
    virtual void OnCoatingChanged(IDecorationCoatingService* old, IDecorationCoatingService* coating) = 0;
    /// Creates the service of a duplicate: the same catalogue entry with a fresh identity.
    virtual Ref<IDecorationService> CopyFor(Decoration& duplicate) const = 0;
    /// Returns the width and the height of the model.
    virtual engine::Vector2 GetExtent() const = 0;

    // Adjusting the model by the player's input, priced as PricedChange::DecorationCount

    virtual bool IsAdjustable() const = 0;
    /// `step` is limited to the range from -1 to 1. An input without a step is refused.
    virtual AdjustStatus CheckAdjust(std::optional<float> step) const = 0;
    virtual AdjustStatus Adjust(std::optional<float> step) = 0;

    // The decoration's own action, priced as PricedChange::DecorationAction

    virtual PricedCode CheckAction() const = 0;
    /// Returns the size that the action yields.
    virtual Result<float> RunAction() = 0;
};

}
