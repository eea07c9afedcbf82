#include "water/RequirementEntry.h"

namespace game {

RequirementEntry RequirementEntry::ResolveWith(const WaterBody& water, WaterPreset preset) const {
    auto resolved = *this;
    if (!range.IsNone() && !tolerance.IsNone()) return resolved;
    auto usual = RangesOf(water, code, preset);
    if (range.IsNone()) resolved.range = usual.preferred;
    if (tolerance.IsNone()) resolved.tolerance = usual.tolerated;
    return resolved;
}

}
