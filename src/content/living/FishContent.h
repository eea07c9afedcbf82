#pragma once

namespace game {

class ServiceContainer;

/// Registers the species, also as SpeciesTable, and the services of fish.
void RegisterFish(ServiceContainer& services);

}
