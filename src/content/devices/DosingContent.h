#pragma once

namespace game {

class ServiceContainer;

/// Registers the treatments and the dosing units.
void RegisterDosingUnits(ServiceContainer& services);

}
