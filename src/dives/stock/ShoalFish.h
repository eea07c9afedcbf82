#pragma once
#include "dives/shoals/ShoalSpawner.h"

namespace game {

/// Returns a slim, silvery fish of a few dozen vertices, with its material.
ShoalTemplate CreateShoalFish(int layer);

}
