#pragma once
#include "genome/FishDesignRegistry.h"
#include "genome/species/SpeciesFacts.h"

/// This folder's content.
namespace game::SpeciesStock {

/// The rows of all species, in the registry's order.
std::span<const SpeciesFacts> All();
/// Puts the registry of all species into the current world. When the world has one already, that one is returned.
Ref<FishDesignRegistry> AddToScene();

}
