#pragma once
#include "core/ContextBehaviour.h"
#include "engine/math/Vector.h"
#include <optional>

namespace game {

class SceneHost;
class WorldManager;

/// A point that swims after a creature of the current host, and moves on to a random one every 10 to 20 seconds.
class CreatureFollowPoint : public ContextBehaviour {
public:
    float speed = 10;
    bool isActive = false;   ///< it moves only while this is set, it has a live target and the world isn't paused

    static Ref<CreatureFollowPoint> Create(WorldManager& world);
    /// For `Create`.
    explicit CreatureFollowPoint(WorldManager& world) : world_(world) {}

    /// Returns to the origin, inactive, with one of the host's creatures as its target. The host may be empty.
    void SetHost(const Ref<SceneHost>& host);
    Ref<engine::Transform> GetTarget() const { return target_.Lock(); }
    /// Jumps to the target, if there is one.
    void SetTarget(const Ref<engine::Transform>& target);

    void Update() override;
    /// Draws a box around the target and around itself, and its heading, as `DebugLines`.
    void OnDrawGizmos() const;

private:
    void SwimTowards(const engine::Vector3& point, float seconds);

    WorldManager& world_;
    WeakRef<SceneHost> host_;
    WeakRef<engine::Transform> target_;
    engine::Vector3 velocity_ = engine::Vector3::left;
    std::optional<float> retargetTimer_;   ///< in seconds; drawn when it first runs, so that an idle point draws no random numbers
};

}
