/*
 * Owns the simulations of a world, drives the default one from the frame callbacks and applies
 * queued changes. Actors passed to `QueueRebuild` wait for `RebuildActors`, which then requests
 * joint links; `LinkJoints` carries out that request in a separate call, after the rebuilds.
 * Simulations of other scenes are created on demand and are not stepped by `OnFixedStep`.
 */
#include "engine/physics/PhysicsSystem.h"
#include "engine/physics/Joint.h"
#include "engine/physics/bullet/Simulation.h"
#include <chrono>

namespace engine {

using namespace bullet;

// The default entry has a null scene, so `OnFrameEnd` doesn't take it for unloaded, and it stays
// at the front, where `DefaultSimulation` expects it.
PhysicsSystem::PhysicsSystem() { simulations_.push_back({nullptr, std::make_unique<Simulation>(*this)}); }
PhysicsSystem::~PhysicsSystem() = default;

void PhysicsSystem::OnFrameBegin() { DefaultSimulation().ShowTruePoses(); }

void PhysicsSystem::OnFixedStep() {
    if (simulationMode != SimulationMode::FixedUpdate) return;
    auto start = std::chrono::steady_clock::now();
    DefaultSimulation().Simulate(Time::FixedDeltaTime());
    lastStepCost_ = std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count();
}

void PhysicsSystem::OnBeforeUpdate() {
    if (simulationMode != SimulationMode::FixedUpdate) return;
    auto& clock = World::Current().clock;
    // The first argument is the time since the last fixed step: at time 1.05 with the last step at
    // 1.04, it is 0.01.
    DefaultSimulation().ShowInterpolatedPoses(float(clock.time - clock.fixedTime), clock.fixedDeltaTime);
}

void PhysicsSystem::OnFrameEnd() {
    auto isUnloaded = [](const SceneSimulation& entry) { return entry.scene && !entry.scene->IsLoaded(); };
    if (std::none_of(simulations_.begin(), simulations_.end(), isUnloaded)) return;
    RebuildActors();   // moves out the objects that have changed scene
    // A simulation that still has actors is kept and looked at again at the end of the next frame.
    std::erase_if(simulations_, [&](auto& entry) { return isUnloaded(entry) && entry.simulation->Actors().empty(); });
}

Simulation& PhysicsSystem::SimulationOf(const Ref<Scene>& scene) {
    World::Current().RequireMainThread();
    if (!scene || scene->physics == ScenePhysics::Shared) return DefaultSimulation();
    for (auto& entry : simulations_)
        if (entry.scene == scene) return *entry.simulation;
    // The simulation is held by pointer, so references returned earlier stay valid when the vector
    // grows.
    simulations_.push_back({scene, std::make_unique<Simulation>(*this)});
    return *simulations_.back().simulation;
}

void PhysicsSystem::SyncTransforms() {
    for (auto& entry : simulations_)
        for (auto actor : entry.simulation->Actors()) actor->ReadTransform();
}

void PhysicsSystem::IgnoreLayerCollision(int layer, int otherLayer, bool ignore) {
    // The table is kept symmetrical, so one half shows whether anything changes. If not, no actor
    // needs a rebuild.
    if (ignoredLayers_[std::size_t(layer)].Contains(otherLayer) == ignore) return;
    for (auto [row, column] : {std::pair(layer, otherLayer), std::pair(otherLayer, layer)}) {
        auto& ignored = ignoredLayers_[std::size_t(row)];
        ignored = ignore ? ignored | LayerMask::Of({column}) : ignored & ~LayerMask::Of({column});
    }
    // Bullet filters a pair only when it first appears
    for (auto& entry : simulations_)
        for (auto actor : entry.simulation->Actors())
            for (auto part : actor->Parts())
                if (part->IsOnLayer(LayerMask::Of({layer, otherLayer}))) actor->Invalidate();
}

void PhysicsSystem::RebuildActors() {
    if (pendingActors_.empty()) return;
    World::Current().RequireMainThread();
    // The queue is emptied before the loop, so an actor queued during a rebuild joins the new list
    // and doesn't disturb this one.
    for (auto actor : std::exchange(pendingActors_, {})) actor->Rebuild();
    RequestJointLinks();
}

void PhysicsSystem::AddJoint(Joint& joint) {
    joints_.push_back(&joint);
    RequestJointLinks();
}

void PhysicsSystem::LinkJoints() {
    if (!jointLinksRequested_) return;
    // Cleared first, so that a request made while linking survives for the next call.
    jointLinksRequested_ = false;
    for (auto joint : joints_) joint->Link();
}

}
