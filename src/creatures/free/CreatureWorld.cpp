/*
 * Spawns free swimmers and lets them pass through the boundary of a dive site. The host is looked
 * up when the creature arrives, not when it is asked for.
 */
#include "creatures/free/CreatureWorld.h"
#include "core/SceneInstance.h"
#include "creatures/free/TrailSwimBody.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static Ref<SceneHost> ShownHost() {
    auto world = SceneInstance<WorldManager>::Find();
    return world ? world->CurrentHost() : nullptr;
}

void CreatureWorld::Awake() {
    PrefabRegistry::Awake();
    GetGameObject().staysForNextScene = true;
}

void CreatureWorld::Spawn(const Ref<CreatureProfile>& profile, const Ref<SceneHost>& host, SpawnCallback onSpawned) {
    // Kept beside the weak reference, which can't tell a host that was never given from one that
    // has gone since. In the second case the shown host doesn't step in.
    const bool usesShownHost = !host;
    SpawnAsync(profile, [=, chosen = WeakRef(host), onSpawned = std::move(onSpawned)](const Ref<CreatureRoot>& creature) {
        auto host = usesShownHost ? ShownHost() : chosen.Lock();
        if (creature && Alive(host) && host->GetKind() == HostKind::DiveSite)
            creature->Body().Parts().IgnoreCollisionsWith(host->Boundary().Colliders());
        // Runs with an empty creature too.
        if (onSpawned) onSpawned(creature);
    });
}

}
