#pragma once
#include "creatures/prefabs/PrefabAsset.h"

namespace game {

/// What is loaded for a `WalkerEntry`. Its prefab carries a configured `LeggedWalker`.
class WalkerAsset : public PrefabAsset {};

}
