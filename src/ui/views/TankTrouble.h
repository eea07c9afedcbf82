#pragma once
#include "api/kinds/ParameterKind.h"
#include "core/texts/IText.h"

namespace game {

class ITank;

/// The worst problem in a tank. The sign beside the tank's time shows it, and leads to what explains it.
struct TankTrouble {
    /// From the least to the worst.
    enum class Kind : std::uint8_t {
        None,
        Recovery,
        FilterCare,
        PlantsUneasy,
        CoralsUneasy,
        FishUneasy,
        PlantsSuffer,
        CoralsSuffer,
        FishSuffer
    };

    Kind kind = Kind::None;
    int count = 0;                               ///< of those who are affected
    ParameterKind cause = ParameterKind::None;   ///< the value of the water that stresses them most
    bool hasDirtyFilter = false;                 ///< a filter needs care whose bacteria would lower that value

    /// Builds no texts, so that it can be called in each frame in which the tank's time moves on.
    static TankTrouble WorstOf(const ITank& tank);
    bool operator==(const TankTrouble&) const = default;

    bool IsSerious() const { return kind >= Kind::PlantsSuffer; }
    bool ComesFromWater() const { return kind >= Kind::PlantsUneasy; }
    bool ComesFromFilter() const { return kind == Kind::FilterCare || hasDirtyFilter; }
    /// Returns a sentence about the tank in which it was found.
    Text Describe(const ITank& tank) const;
};

}
