#pragma once
#include "base/Ref.h"
#include "water/WaterFeatures.h"
#include "water/processes/ParameterChange.h"

namespace game {

class WaterBody;

/// One step of game time, as passed to the processes.
struct WaterStep {
    std::uint32_t seconds = 0;
    /// True in `AdvanceMode::LiveTick`; most processes skip such a step.
    bool isLiveTick = false;
    double hours = seconds / 3600.0;
    double days = seconds / 86400.0;
};

/// The constants shared by all processes of one kind.
struct ProcessFacts {
    SourceKind source{};                           ///< under which its changes are recorded
    WaterFeature feature = WaterFeature::Always;   ///< the switch that enables it
    std::span<const ParameterKind> outputs{};      ///< the parameters that it changes
    std::span<const ParameterKind> inputs{};       ///< the parameters that it reads
};

/// An influence on a body of water, stepped in game time: an equilibrium, bacteria, a dose, a device.
/// Each step receives the water body and a buffer to which the process adds its changes.
class WaterProcess : public virtual Shared {
public:
    explicit WaterProcess(const ProcessFacts& facts) : facts_(facts) {}
    const ProcessFacts& Facts() const { return facts_; }

    /// Adds the changes of this step. The water body applies them before the next process runs.
    virtual void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) = 0;
    /// Returns true if the process can end and therefore needs `FinishStep`. Most processes are permanent.
    virtual bool HasEnd() const { return false; }
    /// Called after all processes have stepped, if `HasEnd` is true. The process may remove itself or restart here.
    virtual void FinishStep(WaterBody&, const WaterStep&) {}
    /// Recomputes the process's status without advancing time.
    virtual void Refresh(WaterBody&) {}
    /// Lower priorities run first; equal priorities run in the order they were added.
    virtual std::int32_t Priority() const { return 0; }

private:
    const ProcessFacts& facts_;
};

}
