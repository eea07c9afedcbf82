#pragma once
#include "creatures/prefabs/PrefabEntry.h"

namespace game {

/// A kind of walker in the `WalkerRegistry`. Its `maxSize` scales a model whose shell is one unit wide.
class WalkerEntry : public PrefabEntry {};

}
