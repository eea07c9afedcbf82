#pragma once
#include "world/manager/WorldManager.h"

namespace game {

/// Puts the world's singletons and their content into the current scene. A render manager that is there already is kept.
/// Nothing is shown until `WorldManager::ShowSource`, and every graphics option is off until it is set or
/// `WorldOptions::ApplyDefaultOptions` is called.
Ref<WorldManager> CreateWorld(Ref<WorldShell> shell, Ref<ICreatureFactory> creatureFactory = {});

}
