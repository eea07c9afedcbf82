#pragma once

namespace game {

class ServiceContainer;

void RegisterDiveSites(ServiceContainer& services);

}
