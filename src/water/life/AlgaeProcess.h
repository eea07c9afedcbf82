#pragma once
#include "api/kinds/AlgaeProcessState.h"
#include "water/WaterBody.h"

namespace game {

struct AlgaeModel;

/// Growth and decline of one kind of algae. Its amount is a parameter of the water; it shares the room of its site.
class AlgaeProcess final : public WaterProcess {
public:
    /// What holds for all kinds of a family.
    static const ProcessFacts& ProcessKindOf(const AlgaeFamily& family);
    explicit AlgaeProcess(AlgaeKind kind);
    void Step(WaterBody& water, const WaterStep& step, ChangeList& changes) override;
    const AlgaeProcessState& State() const { return state_; }

private:
    struct Moment;
    AlgaeStatus MeetNeeds(const WaterBody& water, Moment& moment) const;
    void TakeMinerals(const WaterBody& water, Moment& moment) const;
    void Compete(const WaterBody& water, Moment& moment) const;
    double GrazedPerDay(const WaterBody& water, double amount) const;
    double Growth(const WaterBody& water, const Moment& moment) const;
    void Endure(Moment& moment, AlgaeStatus status, ChangeList& changes);
    void Live(const WaterBody& water, Moment& moment, ChangeList& changes);
    void Note(const Moment& moment, AlgaeStatus status, double growth);

    const AlgaeFacts& algae_;
    const AlgaeModel& model_;
    const AlgaeFacts* neighbour_;   ///< the other kind at the same site, where there is one
    AlgaeProcessState state_;
};

}
