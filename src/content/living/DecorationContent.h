#pragma once

namespace game {

class ServiceContainer;

/// Registers the models, the data of groups, and the services of decorations. The decorations' coatings must be registered first.
void RegisterDecorations(ServiceContainer& services);

}
