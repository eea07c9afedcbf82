#pragma once

namespace game {

class ServiceContainer;

/// Needs the tables of fish, decorations, dressings, grounds and rooms.
void RegisterTanks(ServiceContainer& services);

}
