#pragma once
#include "world/hosts/furnishing/PlacementRecord.h"

namespace engine {
class PhysicsScene;
}

namespace game {

/// Adds a waiting item to its host, brings it to its place and strews its dressing. An item that is unbuilt, finds no place or doesn't
/// fit into the tank is removed again, and false is returned.
bool SettleItem(const Ref<PlacedItem>& item, const PlacementRecord& record, const engine::PhysicsScene& scene, SeededRandom& random);

}
