#pragma once
#include "world/items/CompositeDefinition.h"

/// The groups of models that the layouts place as one. Each call makes a new definition, of reference size 30.
namespace game::Composites {

/// A root that grows out of a group of stones.
Ref<CompositeDefinition> RootAmongStones();
/// A stack of live rock with corals on it.
Ref<CompositeDefinition> CoralHead();

}
