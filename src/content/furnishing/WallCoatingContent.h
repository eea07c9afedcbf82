#pragma once

namespace game {

class ServiceContainer;

void RegisterWallCoatings(ServiceContainer& services);

}
