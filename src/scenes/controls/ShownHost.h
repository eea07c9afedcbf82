#pragma once
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

/// Returns the world's current host, or null while there is no live one. Requires a world.
inline SceneHost* ShownHost() {
    auto& host = WorldManager::Instance()->CurrentHost();
    return engine::Alive(host) ? host.Get() : nullptr;
}

}
