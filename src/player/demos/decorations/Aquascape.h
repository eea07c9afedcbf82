#pragma once
#include "player/demos/aquarium/DemoTank.h"
#include "world/items/DressablePart.h"

/// A river bank of stones and wood, overgrown with moss, ferns and grass. It is laid out for the `DemoTank`.
namespace game::Aquascape {

inline constexpr DemoTankLook Look{.banks = "Soil", .wall = "Riverbank"};

/// An item that has come to rest.
struct RestingItem {
    const char* key;
    int variant;
    Ref<DressablePart> item;
};

/// Drops the stones and the wood one by one, and dresses them. Throws `InvalidOperationError` for an item that doesn't come to rest
/// on the ground inside the glass.
std::vector<RestingItem> DropItems(SceneHost& host);
/// Dresses the ground.
void PlantGround(SceneHost& host);

}
