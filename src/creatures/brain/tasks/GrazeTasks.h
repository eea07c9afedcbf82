#pragma once
#include "creatures/brain/CreatureTask.h"

namespace engine {
class Collider;
struct RaycastHit;
}

namespace game {

/// Pushes a whole round of grazing. It runs as a claim, two to four pairs of approach and retreat, one more retreat, and a release.
void StartGrazing(CreatureBrain& brain, const engine::RaycastHit& surface);

/// Makes the obstacle sense ignore the grazed collider. Takes one step, and keeps the brain's heading.
class GrazeClaimTask : public CreatureTask {
public:
    GrazeClaimTask(CreatureBrain& brain, const Ref<engine::Collider>& collider);
    engine::Vector3 GetHeading() const override;
    void Tick(float dt) override;

private:
    WeakRef<engine::Collider> collider_;
};

/// Takes the claim back, also when the round is cut short.
class GrazeReleaseTask : public CreatureTask {
public:
    GrazeReleaseTask(CreatureBrain& brain, const Ref<engine::Collider>& collider);
    engine::Vector3 GetHeading() const override;
    void Tick(float dt) override;
    void End() override;

private:
    WeakRef<engine::Collider> collider_;
};

/// Swims to the point, and snaps at it. Ends the whole round when the fish is no longer in front of the surface.
class GrazeApproachTask : public CreatureTask {
public:
    GrazeApproachTask(CreatureBrain& brain, const engine::Vector3& point, const engine::Vector3& normal);
    void Tick(float dt) override;

    engine::Vector3 point;
    engine::Vector3 normal;
};

}
