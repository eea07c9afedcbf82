#pragma once

namespace game {

class ServiceContainer;

void RegisterDecorationCoatings(ServiceContainer& services);

}
