#pragma once

namespace game {

class SceneCatalogue;
class ServiceContainer;

/// Registers the IModuleContent of every record module: it lists the catalogue's table, and creates the scene's services.
void RegisterModuleContents(ServiceContainer& services, const SceneCatalogue& catalogue);

}
