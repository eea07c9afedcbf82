#pragma once
#include "base/Ref.h"
#include "water/ParameterRanges.h"

namespace game {

struct RequirementEntry;

/// Turns a measured value into what it does to a living thing in an hour: above 0 it suffers, below 0 it recovers.
class IRequirementReader : public virtual Shared {
public:
    virtual double Evaluate(const RequirementEntry& requirement, double value) const = 0;
};

/// What a living thing needs of one parameter. Ranges that it leaves open are none.
struct RequirementEntry {
    Ref<IRequirementReader> reader;
    ParameterKind code = ParameterKind::None;
    DoubleRange range = DoubleRange::None;
    DoubleRange tolerance = DoubleRange::None;

    /// The same with the ranges of a preset where it leaves them open.
    RequirementEntry ResolveWith(const WaterBody& water, WaterPreset preset) const;
    /// 0 without a reader.
    double Evaluate(double value) const { return reader ? reader->Evaluate(*this, value) : 0; }
};

}
