#pragma once
#include "api/kinds/ParameterKind.h"
#include "base/Ranges.h"
#include "base/Ref.h"

namespace game {

struct RequirementEntry;

/// Converts a measured value into stress per hour: positive values add stress, negative ones relieve it.
class IRequirementReader : public virtual Shared {
public:
    virtual double Evaluate(const RequirementEntry& requirement, double value) const = 0;
};

/// An organism's requirement for one water parameter.
struct RequirementEntry {
    Ref<IRequirementReader> reader;
    ParameterKind kind = ParameterKind::None;
    DoubleRange preferred = DoubleRange::None;   ///< None: use the range of the preset
    DoubleRange tolerated = DoubleRange::None;

    /// Returns 0 without a reader.
    double Evaluate(double value) const { return reader ? reader->Evaluate(*this, value) : 0; }
    /// Returns a copy whose missing ranges are taken from `rangesOf(kind)`, which returns the preferred and the tolerated range.
    /// Does not call it if both are set.
    template <class RangesOf> RequirementEntry ResolveWith(RangesOf&& rangesOf) const {
        if (!preferred.IsNone() && !tolerated.IsNone()) return *this;
        auto [usualPreferred, usualTolerated] = rangesOf(kind);
        return {reader, kind, preferred.IsNone() ? usualPreferred : preferred, tolerated.IsNone() ? usualTolerated : tolerated};
    }
};

}
