#pragma once
#include "world/ISceneCreature.h"

namespace game {

/// The creatures in a host, and the counts that limit what may be added.
class HostContents {
public:
    explicit HostContents(SceneHost& host) : host_(host) {}

    const std::vector<Ref<ISceneCreature>>& Creatures() const { return creatures_; }
    /// The bodies of the host's operations of these names. Others call those.
    void AddCreature(const Ref<ISceneCreature>& creature);
    void RemoveCreature(const Ref<ISceneCreature>& creature);
    void SetPaused(bool paused);

    /// Has every creature take a free place.
    void SettleCreatures();
    void SignalCreatures();
    /// Has a tenth of the creatures choose their level of detail. The rig calls it in every frame.
    void UpdateCreaturesStaggered(const engine::Camera& camera);
    /// Destroys all members.
    void Release();

private:
    [[maybe_unused]] SceneHost& host_;
    std::vector<Ref<ISceneCreature>> creatures_;
};

}
