#pragma once

namespace game {

class ServiceContainer;

/// Registers the ground coatings and the ground materials.
void RegisterGrounds(ServiceContainer& services);

}
