#pragma once
#include "base/Ref.h"
#include "water/WaterFeatures.h"
#include "water/processes/ParameterChange.h"

namespace game {

class WaterBody;

/// One step of game time as the processes see it.
struct WaterStep {
    std::uint32_t seconds = 0;
    /// The water only settles: what was dosed, fed or excreted waits.
    bool isLiveTick = false;
    double hours = seconds / 3600.0;
    double days = seconds / 86400.0;
};

/// What holds for every process of a kind.
struct ProcessFacts {
    SourceKind source{};                           ///< its column of the day account
    WaterFeature feature = WaterFeature::Always;   ///< the switch that governs it
    std::span<const ParameterKind> outputs{};      ///< what it changes
    std::span<const ParameterKind> inputs{};       ///< what it reads
};

/// An influence on a body of water, stepped in game time: an equilibrium, bacteria, a dose, a device.
/// It gets its water body as an argument and notes its changes in the list that the water body lends.
class WaterProcess : public virtual Shared {
public:
    explicit WaterProcess(const ProcessFacts& facts) : facts_(facts) {}
    const ProcessFacts& Facts() const { return facts_; }

    /// Adds what it changes in this step; the water body applies it before the next process runs.
    virtual void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) = 0;
    /// Most processes go on as long as there is water. Only those that say otherwise are asked to finish their steps.
    virtual bool HasEnd() const { return false; }
    /// After all processes of the step: the place to end, or to begin again. Never called unless HasEnd() is true.
    virtual void FinishStep(WaterBody&, const WaterStep&) {}
    /// Derives its readings anew without letting time pass.
    virtual void Refresh(WaterBody&) {}
    /// Lower ones step first; among equals the order of addition holds.
    virtual std::int32_t Priority() const { return 0; }

private:
    const ProcessFacts& facts_;
};

}
