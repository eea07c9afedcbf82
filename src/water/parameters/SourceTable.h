#pragma once
#include "water/WaterBody.h"
#include "water/parameters/QuantityKey.h"

namespace game {

/// Which sources change or read which parameters, and at what rate.
class SourceTable {
public:
    explicit SourceTable(const WaterBody& water) : water_(water) {}

    // Independent of the water. Unknown sources have empty lists, and a source's lists omit the parameters that represent it.
    static std::span<const ParameterKind> OutputsOf(const SourceKey& source);
    static std::span<const ParameterKind> InputsOf(const SourceKey& source);
    static std::vector<SourceKey> SourcesChanging(ParameterKind kind);
    static std::vector<SourceKey> SourcesReading(ParameterKind kind);

    /// Returns false until an advance has been recorded; until then only the flow has rates.
    bool HasRates() const { return water_.LastDay().HasData(); }
    /// Returns the source's change per day. For the flow it returns the source's contribution.
    double RateOf(ParameterKind kind, const SourceKey& source) const;

private:
    double FlowFrom(const SourceKey& source) const;
    const WaterBody& water_;
};

}
