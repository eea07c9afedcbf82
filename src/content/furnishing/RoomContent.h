#pragma once

namespace game {

class ServiceContainer;

void RegisterRooms(ServiceContainer& services);

}
