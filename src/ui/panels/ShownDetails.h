#pragma once
#include "tank/readings/ParameterSets.h"
#include "tank/readings/PeriodKinds.h"
#include "water/parameters/QuantityKey.h"

namespace game {

/// The choices that the player made last on the pages of a tank's details. They hold for all tanks.
struct TankDetailsState {
    int waterView = 0;
    ParameterSetKind chartSet = ParameterSetKind::General;
    PeriodKind chartPeriod = PeriodKind::ThirtyDays;
    int inhabitantsTab = 0;
};

/// What the two pages about the water's parameters showed last.
struct WaterParameterState {
    ParameterKind listed = ParameterKind::None;
    QuantityKey explained;   ///< empty: nothing yet
};

}
