#pragma once
#include "tank/definition/TankShapeDefinition.h"
#include "tank/setup/TankSaveRecord.h"
#include "ui/fields/ValueHost.h"

namespace game {

/// A tank that the player is setting up, as its value editors see it.
struct NewTank final : virtual Shared {
    TankSaveRecord record;
    ObservableValue<double> salinity;   ///< of the water, if it is salt water
    bool keepsProportions = false;      ///< ties the height to the width, so that the front has the window's proportions

    NewTank(ServiceContainer& context, const TankConfig& config, double salinity = 0) : record(context, config), salinity(salinity) {}
    FieldBinding& Name() { return record.Name(); }
};

extern const ValueRow<NewTank> TankDepth;
extern const ValueRow<NewTank> TankWidth;
extern const ValueRow<NewTank> TankHeight;
extern const ValueRow<NewTank> TankSalinity;

/// Returns the box with another measure, limited to its range. With a proportion, the height of the front is that part of its length:
/// the other one follows. Returns nothing for NaN, and if both don't fit into their ranges.
std::optional<BoxDimensions> ResizeBox(BoxDimensions box, const BoxLimits& limits, float BoxDimensions::*measure, float value,
                                       std::optional<float> proportion = {});

}
