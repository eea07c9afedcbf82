#pragma once
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"

namespace engine {

class Joint;
namespace bullet {
class Actor;
class Simulation;
}

/// A world's physics scenes: the default one, and one for each `Scene` with `ScenePhysics::Own`. The game's code uses `Physics`.
/// Changes to bodies, colliders and joints are queued here, and applied together before the next step or query.
class PhysicsSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Physics;
    static PhysicsSystem& Current() { return World::Current().GetSystem<PhysicsSystem>(); }

    SimulationMode simulationMode = SimulationMode::FixedUpdate;

    PhysicsSystem();
    ~PhysicsSystem() override;

    /// Puts interpolated bodies back to their true poses.
    void OnFrameBegin() override;
    /// Steps the default scene unless the game's code does, writes the poses and makes the collision and trigger calls.
    void OnFixedStep() override;
    /// Moves interpolated bodies to the poses that this frame shows.
    void OnBeforeUpdate() override;
    /// Frees the physics of unloaded scenes.
    void OnFrameEnd() override;

    /// An empty reference means the default scene.
    bullet::Simulation& SimulationOf(const Ref<Scene>& scene);
    void SyncTransforms();
    /// How long this machine took for the last step, in seconds. The game's logic must not depend on it.
    float LastStepCost() const { return lastStepCost_; }
    /// Returns a number above all earlier ones. Ids order things the same way in every run, which addresses don't.
    std::uint64_t NextId() { return ++lastId_; }

    LayerMask LayersCollidingWith(int layer) const { return ~ignoredLayers_[std::size_t(layer)]; }
    void IgnoreLayerCollision(int layer, int otherLayer, bool ignore);

    void QueueRebuild(bullet::Actor& actor) { pendingActors_.push_back(&actor); }
    void CancelRebuild(bullet::Actor& actor) { std::erase(pendingActors_, &actor); }
    void RebuildActors();

    void AddJoint(Joint& joint);
    void RemoveJoint(Joint& joint) { std::erase(joints_, &joint); }
    void RequestJointLinks() { jointLinksRequested_ = true; }
    /// Gives a constraint to each joint that lacks one, if that was requested.
    void LinkJoints();

private:
    struct SceneSimulation {
        Ref<Scene> scene;
        std::unique_ptr<bullet::Simulation> simulation;
    };
    bullet::Simulation& DefaultSimulation() const { return *simulations_.front().simulation; }

    std::vector<SceneSimulation> simulations_;   ///< the default scene's comes first
    std::array<LayerMask, LayerMask::LayerCount> ignoredLayers_{};
    std::vector<bullet::Actor*> pendingActors_;
    std::vector<Joint*> joints_;
    std::uint64_t lastId_ = 0;
    float lastStepCost_ = 0;
    bool jointLinksRequested_ = false;
};

}
