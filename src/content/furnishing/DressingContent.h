#pragma once

namespace game {

class ServiceContainer;

void RegisterDressings(ServiceContainer& services);

}
