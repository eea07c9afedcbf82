#pragma once

namespace game {

class ServiceContainer;

/// Registers the regulator models.
void RegisterRegulators(ServiceContainer& services);

}
