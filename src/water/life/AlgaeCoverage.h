#pragma once
#include "water/DailyChanges.h"
#include "water/inputs/AlgaeRoom.h"
#include "water/parameters/WaterParameter.h"

namespace game {

/// Computes the fraction of their room that the algae fill: per kind, per site, per family and in total.
class AlgaeCoverage {
public:
    using Parameters = std::span<WaterParameter, ParameterKindCount>;

    /// Updates the coverage parameters and records their changes. Does nothing if amounts and rooms are unchanged.
    void Update(Parameters parameters, const TotalAlgaeRoom& room, DailyChanges& dailyChanges);

private:
    bool IsUpToDate(Parameters parameters, const TotalAlgaeRoom& room) const;

    // The inputs of the last update
    std::array<double, AlgaeKinds.size()> amounts_{};
    std::array<double, AlgaeSites.size()> rooms_{};
};

}
