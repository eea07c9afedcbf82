#pragma once
#include "records/living/AlgaeRoomDelta.h"

namespace game {

/// What one record contributes to the water of its tank. A record sets the fields that apply to it; the defaults contribute nothing.
struct WaterEffect {
    // Surfaces: decorations, wall backgrounds, ground and dressing

    double nitrifyingRoom = 0;     ///< the surface for ammonia and nitrite bacteria
    double denitrifyingRoom = 0;   ///< the surface for nitrate bacteria
    /// The fraction of each surface that is already settled when a decoration or wall background is put into the tank.
    double nitrifyingBacteriaShare = 0.1;
    double denitrifyingBacteriaShare = 0.2;
    double tannin = 0;
    AlgaeRoomDelta algaeRoom{};

    // Decorations and dressing

    double plantSize = 0;
    double coralSize = 0;
    double coralMagnesiumShare = 0;   ///< the fraction of magnesium in what the coral builds
    double flow = 0;                  ///< decorations only; the tank divides it by its flow scale

    // Fish

    double fishMass = 0;

    // The tank itself
    double lightPerLitre = 0;

    bool operator==(const WaterEffect&) const = default;
};

}
