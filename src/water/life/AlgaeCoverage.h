#pragma once
#include "water/DayAccount.h"
#include "water/inputs/AlgaeRoom.h"
#include "water/parameters/WaterParameter.h"

namespace game {

/// How much of their room the algae fill: each kind, all kinds of a site, soft algae, coralline, and all together.
class AlgaeCoverage {
public:
    using Parameters = std::span<WaterParameter, ParameterKindCount>;

    /// The changes go to the day account. While neither algae nor rooms change, there is nothing to do.
    void Update(Parameters parameters, const TotalAlgaeRoom& room, DayAccount& account);

private:
    bool IsKnown(Parameters parameters, const TotalAlgaeRoom& room) const;

    // As they were at the last update
    std::array<double, AlgaeKinds.size()> amounts_{};
    std::array<double, AlgaeSites.size()> rooms_{};
};

}
