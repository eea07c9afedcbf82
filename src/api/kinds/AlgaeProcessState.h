#pragma once
#include <cstdint>

namespace game {

/// The activity of a kind of algae in the last step, or the condition that stopped its growth. The numbers are fixed.
enum class AlgaeStatus : std::int32_t { Growing = 1, Steady, Idle, CarbonDioxide, Ph, Nitrate, Waste, Light, Minerals, Salinity };
/// The main cause of the algae's decline. The numbers are fixed.
enum class AlgaeDecline : std::int32_t { None = 1, Light, Ph, Nitrate, Plants, CarbonDioxide, Minerals, Crowding };

/// The result of the last step of a kind of algae. Rates are fractions of its amount per day; losses are negative.
struct AlgaeProcessState {
    AlgaeDecline declineCause = AlgaeDecline::None;
    AlgaeStatus status = AlgaeStatus::Idle;
    double declinePerDay = 0;
    double growthPerDay = 0;
    double lossPerDay = 0;   ///< grazed by fish
    bool operator==(const AlgaeProcessState&) const = default;
};

}
