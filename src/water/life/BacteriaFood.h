#pragma once
#include "water/WaterBody.h"

/// What the bacteria of a body of water find to eat, and what they need: milligrams for each litre and day.
namespace game::BacteriaFood {

/// What the colony's upkeep takes.
double Upkeep(const WaterBody& water, ParameterKind bacteria);
/// The ammonia of fish and decaying waste that plants and filters leave.
double AmmoniaSurplus(const WaterBody& water);
/// What plants and filters leave of the nitrate that the surplus becomes.
double NitrateSurplus(const WaterBody& water, double nitratePerAmmonia = 1);
/// The size of a colony that the food at hand would feed.
double NeededSize(const WaterBody& water, ParameterKind bacteria);

}
