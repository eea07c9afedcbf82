#pragma once
#include "water/WaterBody.h"

/// The food supply and demand of the bacteria, in milligrams per litre and day.
namespace game::BacteriaFood {

/// Returns the food that the colony consumes for upkeep.
double Upkeep(const WaterBody& water, ParameterKind bacteria);
/// Returns the ammonia from fish and decaying waste, minus what plants and filters remove.
double AmmoniaSurplus(const WaterBody& water);
/// Returns the nitrate produced from the ammonia surplus, minus what plants and filters remove.
double NitrateSurplus(const WaterBody& water, double nitratePerAmmonia = 1);
/// Returns the colony size whose upkeep equals the ammonia surplus.
double NeededSize(const WaterBody& water, ParameterKind bacteria);

}
