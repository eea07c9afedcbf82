#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

/// The assessment of a parameter's value against a preset, as shown to the player.
struct ParameterStatus {
    ParameterKind kind{};
    Text name;
    Text label;           ///< a short "too high" or "too low"; empty if the value is in range
    Text message;         ///< the warning; empty if the value is in range
    float severity = 0;   ///< 0.1 outside the preferred range, 0.2 outside the tolerated one

    bool HasMessage() const { return !message->GetString().empty(); }
    bool HasLabel() const { return !label->GetString().empty(); }
    bool IsOutOfRange() const { return severity > 0; }
    /// Whether it is outside the tolerated range, too.
    bool IsFarOut() const { return severity > 0.15f; }
};

ParameterStatus Assess(const WaterBody& water, ParameterKind kind, WaterPreset preset, ServiceContainer& context);
/// A value counts as in range inside the preferred range, and also inside the central `innerShare` of the tolerated range.
ParameterStatus AssessAgainst(ParameterKind kind, double value, const ParameterRanges& ranges, double innerShare,
                              ServiceContainer& context);

}
