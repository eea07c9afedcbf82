#pragma once
#include "water/WaterBody.h"

namespace game {

/// How a kind of algae fared in the last step: what it did, or what stops it. The numbers are fixed: texts are chosen by them.
enum class AlgaeStatus : std::int32_t { Growing = 1, Steady, Idle, CarbonDioxide, Ph, Nitrate, Waste, Light, Minerals, Salinity };
/// What algae die of most. The numbers are fixed as well.
enum class AlgaeDecline : std::int32_t { None = 1, Light, Ph, Nitrate, Plants, CarbonDioxide, Minerals, Crowding };

/// The last step of a kind of algae; shares of its amount a day, losses below 0.
struct AlgaeProcessState {
    AlgaeDecline declineCause = AlgaeDecline::None;
    AlgaeStatus status = AlgaeStatus::Idle;
    double declinePerDay = 0;
    double growthPerDay = 0;
    double lossPerDay = 0;   ///< what the fish graze
    bool operator==(const AlgaeProcessState&) const = default;
};

struct AlgaeModel;

/// Growth and decline of one kind of algae. Its amount is a parameter of the water; it shares the room of its site.
class AlgaeProcess final : public WaterProcess {
public:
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
