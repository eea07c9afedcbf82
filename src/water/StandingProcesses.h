#pragma once
#include "water/life/AlgaeProcess.h"
#include "water/life/BacteriaColony.h"

namespace game {

/// The permanent processes of a tank's water. Only those that report a status have an accessor.
class StandingProcesses {
public:
    /// Creates the processes and adds them to the water.
    explicit StandingProcesses(WaterBody& water);

    const BacteriaColony& AmmoniaBacteria() const { return *ammoniaBacteria_; }
    const BacteriaColony& NitriteBacteria() const { return *nitriteBacteria_; }
    const BacteriaColony& NitrateBacteria() const { return *nitrateBacteria_; }
    const AlgaeProcessState& StateOf(AlgaeKind kind) const { return algae_.at(std::size_t(kind))->State(); }

private:
    Ref<BacteriaColony> ammoniaBacteria_, nitriteBacteria_, nitrateBacteria_;
    std::array<Ref<AlgaeProcess>, AlgaeKinds.size()> algae_;
};

}
