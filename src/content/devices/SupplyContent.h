#pragma once

namespace game {

class ServiceContainer;

/// Registers the supply items and the supplies.
void RegisterSupplies(ServiceContainer& services);

}
