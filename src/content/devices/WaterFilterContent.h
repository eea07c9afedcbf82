#pragma once

namespace game {

class ServiceContainer;

/// Registers the filter media and the filter models.
void RegisterWaterFilters(ServiceContainer& services);

}
