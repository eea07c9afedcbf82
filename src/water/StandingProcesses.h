#pragma once
#include "water/life/AlgaeProcess.h"
#include "water/life/BacteriaColony.h"

namespace game {

/// What acts on a tank's water as long as there is any. Only those that say how they fare are known by name.
class StandingProcesses {
public:
    /// Adds them to the water.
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
