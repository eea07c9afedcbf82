#pragma once
#include "engine/math/Color.h"

namespace game {

class SignCanvas;

/// The drawings of devices and of what goes into them, for `Signs::Paint`.
namespace DeviceSigns {

using Draw = void(SignCanvas& canvas, const engine::Color& main);

Draw Skimmer, Canister, HangingFilter, SpongeFilter;
Draw GasBottle, Heater, AirPump, Chiller, Thermostat;
Draw DosingUnit, Reservoir, Tin, Flakes;

// Filter media
Draw EmptySlot, Granules, Lumps, Balls, Rings, Pad, Sponge, Wool, Block, Foam;

// Treatments: a bottle whose label says whether it raises, lowers or aims at a value, and a tub of powder
Draw RaisingBottle, LoweringBottle, AimingBottle, Tub;

// New water
Draw Drop, SparklingDrop, SaltedDrop, Tap;

}

}
