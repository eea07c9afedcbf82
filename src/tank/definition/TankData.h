/*
 * Gathers what the catalogue fixes for one kind of tank: the limits and defaults of its settings,
 * and the records it comes with.
 */
#pragma once
#include "api/kinds/WaterPreset.h"
#include "records/catalogue/CatalogueData.h"
#include "tank/definition/ITankColourDefinition.h"
#include "tank/definition/RangeSettings.h"
#include "tank/definition/TankContents.h"
#include "tank/definition/TankShapeDefinition.h"
#include "tank/lighting/TankLightingDefinition.h"

namespace game {

/// A kind of tank in the catalogue.
struct TankData : CatalogueData {
    RangeSettings valuePair;   ///< of a `TankValuePair`
    Ref<ITankColourDefinition> colours;
    TankLightingDefinition lighting;
    Ref<TankShapeDefinition> shape;
    WaterType waterType = WaterType::Fresh;
    // Also read when a saved tank is loaded, to fill a ground or dressing slot left empty.
    TankContents contents;
};

}
