#pragma once
#include "api/kinds/AlgaeProcessState.h"
#include "water/WaterBody.h"

namespace game {

struct AlgaeModel;

/// Growth and decline of one kind of algae. Its amount is a parameter of the water; it shares the room of its site.
class AlgaeProcess final : public WaterProcess {
public:
    /// Returns the constants shared by all kinds of a family.
    static const ProcessFacts& ProcessKindOf(const AlgaeFamily& family);
    explicit AlgaeProcess(AlgaeKind kind);
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    const AlgaeProcessState& State() const { return state_; }

private:
    struct StepData;
    AlgaeStatus CheckNeeds(const WaterBody& water, StepData& data) const;
    void TakeMinerals(const WaterBody& water, StepData& data) const;
    void Compete(const WaterBody& water, StepData& data) const;
    double GrazedPerDay(const WaterBody& water, double amount) const;
    double Growth(const WaterBody& water, const StepData& data) const;
    void StepWithoutGrowth(StepData& data, AlgaeStatus status, ChangeList& changes);
    void StepWithGrowth(const WaterBody& water, StepData& data, ChangeList& changes);
    void UpdateState(const StepData& data, AlgaeStatus status, double growth);

    const AlgaeFacts& algae_;
    const AlgaeModel& model_;
    const AlgaeFacts* neighbour_;   ///< the other kind at the same site, or null
    AlgaeProcessState state_;
};

}
