#pragma once
#include "water/WaterBody.h"
#include "water/parameters/QuantityKey.h"

namespace game {

/// Which sources change or read which values of the water, and by how much they do.
class SourceTable {
public:
    explicit SourceTable(const WaterBody& water) : water_(water) {}

    // The same in all water. Nobody knows the sources that have no entry; a source doesn't list the parameter that stands for itself.
    static std::span<const ParameterKind> OutputsOf(const SourceKey& source);
    static std::span<const ParameterKind> InputsOf(const SourceKey& source);
    static std::vector<SourceKey> SourcesChanging(ParameterKind kind);
    static std::vector<SourceKey> SourcesReading(ParameterKind kind);

    /// False before the first day: then only what moves the water is known.
    bool HasRates() const { return water_.LastDay().HasLastDay(); }
    /// The change of the last day; for the flow, the part that the source has in it.
    double RateOf(ParameterKind kind, const SourceKey& source) const;

private:
    double FlowFrom(const SourceKey& source) const;
    const WaterBody& water_;
};

}
