#pragma once
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

/// Requires a world.
inline WorldManager& Manager() { return *WorldManager::Instance(); }

/// Returns the world's current host, or null while there is no live one. Requires a world.
inline SceneHost* ShownHost() {
    auto& host = Manager().CurrentHost();
    return engine::Alive(host) ? host.Get() : nullptr;
}

}
