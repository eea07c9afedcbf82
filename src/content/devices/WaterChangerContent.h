#pragma once

namespace game {

class ServiceContainer;

/// Registers the recipes of new water and the water changers.
void RegisterWaterChangers(ServiceContainer& services);

}
