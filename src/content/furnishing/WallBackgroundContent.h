#pragma once

namespace game {

class ServiceContainer;

/// Needs the table of wall coatings.
void RegisterWallBackgrounds(ServiceContainer& services);

}
