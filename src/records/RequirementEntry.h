#pragma once
#include "api/kinds/ParameterKind.h"
#include "base/Ranges.h"
#include "base/Ref.h"

namespace game {

struct RequirementEntry;

/// Turns a measured value into what it does to a living thing in an hour: above 0 it suffers, below 0 it recovers.
class IRequirementReader : public virtual Shared {
public:
    virtual double Evaluate(const RequirementEntry& requirement, double value) const = 0;
};

/// What a living thing needs of one parameter of its water.
struct RequirementEntry {
    Ref<IRequirementReader> reader;
    ParameterKind kind = ParameterKind::None;
    DoubleRange preferred = DoubleRange::None;   ///< none: what such things usually like
    DoubleRange tolerated = DoubleRange::None;

    /// 0 without a reader.
    double Evaluate(double value) const { return reader ? reader->Evaluate(*this, value) : 0; }
};

}
