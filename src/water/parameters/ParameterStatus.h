#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

/// What the player reads about a value: whether it suits those whom a preset stands for.
struct ParameterStatus {
    ParameterKind kind{};
    Text name;
    Text label;           ///< "too high" or "too low" in a word or two; empty when all is well
    Text message;         ///< the warning; empty when all is well
    float severity = 0;   ///< 0.1 outside the preferred range, 0.2 outside the tolerated one

    bool HasMessage() const { return !message->GetString().empty(); }
    bool HasLabel() const { return !label->GetString().empty(); }
    bool IsOutOfRange() const { return severity > 0; }
};

ParameterStatus Assess(const WaterBody& water, ParameterKind kind, WaterPreset preset, ServiceContainer& context);
/// Nothing is said either while the value stays in the inner part of the tolerated range, a share of its length.
ParameterStatus AssessAgainst(ParameterKind kind, double value, const ParameterRanges& ranges, double innerShare,
                              ServiceContainer& context);

}
