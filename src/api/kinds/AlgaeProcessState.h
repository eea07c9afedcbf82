#pragma once
#include <cstdint>

namespace game {

/// How a kind of algae fared in the last step: what it did, or what stops it. The numbers are fixed.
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

}
