#pragma once
#include "api/kinds/WaterPreset.h"
#include "tank/TankModule.h"
#include "tank/collections/TankRecordValues.h"
#include "tank/shape/TankBuildValues.h"
#include "tank/shape/TankShape.h"

namespace game {

class TankLighting;

/// Everything that a tank is created from.
struct TankConfig {
    Ref<TankDefinitionLink> link;
    int choice = 0;          ///< the variant of the catalogue entry, counted from 0
    TypedValue identity{};   ///< set for a saved tank; a new tank gets its own
    Text name{};             ///< null or empty for the default name

    TankShape shape{};
    TankValuePair valuePair{};
    TankColourValues colourValues{};
    Ref<TankLighting> lighting{};   ///< the tank takes a copy

    WaterType waterType = WaterType::Fresh;
    bool simulatesWater = false;

    TankSeeds seeds{};
};

/// Returns the catalogue entry's build, lighting and type of water for a tank of this shape, without records or simulated water.
TankConfig BareTankConfig(const Ref<IGameState>& game, const Ref<TankDefinitionLink>& link, const TankShape& shape);

/// Returns the values of a new tank of this kind, with the seeds of its first records. Its water is simulated if the game allows it.
/// Throws ArgumentError if the definition has no shape.
TankConfig NewTankConfig(const Ref<IGameState>& game, const Ref<TankDefinitionLink>& link, int choice = 0);

}
