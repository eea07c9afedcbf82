#pragma once
#include "world/items/CompositeDefinition.h"

/// The groups of models that the layouts place as one. Each call makes a new definition, of reference size 30.
namespace game::Composites {

/// A root that grows out of a group of stones.
Ref<CompositeDefinition> RootAmongStones();
/// Two rocks that carry a third, with corals on it and at its foot. The brain corals are of the given variant.
Ref<CompositeDefinition> CoralArch(int brainCoral);
/// A rock that juts out over another, with an anemone on it.
Ref<CompositeDefinition> CoralLedge(int brainCoral);
/// Three corals of a kind.
Ref<CompositeDefinition> CoralGroup(const char* coral, int variant);

}
