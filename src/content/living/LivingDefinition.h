#pragma once

#include "core/values/TypedValue.h"
#include "records/living/RequirementEntry.h"
#include "records/living/SizeRule.h"

namespace game {

// What the built-in fish and decorations share.

/// Stress per hour, by where a measured value lies.
struct StressRates {
    double preferred = 0;   ///< in the preferred range
    double tolerated = 0;   ///< outside it, but in the tolerated range
    double outside = 0;     ///< in neither
};

inline constexpr StressRates FishStressRates{.preferred = -0.01, .tolerated = 0.02, .outside = 0.04};
inline constexpr StressRates DecorationStressRates{.preferred = -0.1, .tolerated = 0.2, .outside = 0.5};

/// Reads a need in three steps. The bounds belong to their range.
class SteppedStressReader final : public IRequirementReader {
public:
    explicit SteppedStressReader(const StressRates& rates) : rates_(rates) {}
    double Evaluate(const RequirementEntry& requirement, double value) const override;

private:
    StressRates rates_;
};

/// The volume for which the built-in sizes are given.
inline constexpr float SizeReferenceLitres = 50;

/// Returns sizes that scale with the tank and are the same in every run. In 50 litres a new record measures 2.5,
/// the minimum lies between 1.2 and 2.2, and the maximum between 2.5 and 3.5.
SizeRule SeededSizeRule(const TypedValue& identity);

}
