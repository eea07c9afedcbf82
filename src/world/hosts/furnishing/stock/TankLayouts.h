#pragma once
#include "world/hosts/furnishing/SceneSettings.h"

/// The layouts of tanks that come with the game. Each call makes a new one from the stock of the current world, so it requires that.
namespace game::TankLayouts {

/// Fresh water: a root among stones on one side and a rock on the other, tall plants behind them, and open sand between.
Ref<SceneSettings> Planted();
/// Salt water: a large and a small island of live rock and corals, on white sand.
Ref<SceneSettings> Reef();

}
