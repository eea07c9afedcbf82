/*
 * Holds the tasks of a fish that is neither hunting nor feeding: wandering, dashing, dodging,
 * visiting, resting and backing off. Each tick sets a heading and may finish the task. Those with
 * a time limit call the base Tick, which counts it down, while IdleTask and AvoidTask leave that
 * out and so are not timed. RetreatTask also serves the grazing round.
 */
#include "creatures/brain/tasks/RoamingTasks.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/SurfaceHeadings.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

IdleTask::IdleTask(CreatureBrain& brain) : CreatureTask(brain, TaskTable::Idle) {}

void IdleTask::Tick(float dt) {
    heading_ = brain_.Wandering().Wander(dt);
    if (!brain_.Urges().hugsSurfaces) return;

    auto& root = creature_.GetTransform();
    auto way = heading_ + SurfaceDistanceCorrection(creature_).value_or(Vector3::zero);
    // With no correction from below, a pull of length 0.5 halfway between the root's up and
    // backward directions takes its place.
    way += SurfaceBelowCorrection(creature_).value_or(0.5f * (root.Up() - root.Forward()).Normalized());
    way += SurfaceAheadCorrection(creature_, brain_.GetHeading()).value_or(Vector3::zero);
    HeadAlong(way);
}

StartleTask::StartleTask(CreatureBrain& brain) : CreatureTask(brain, TaskTable::Startle) {}

void StartleTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    heading_ = brain_.Wandering().Wander(dt);
}

AvoidTask::AvoidTask(CreatureBrain& brain, const Vector3& direction) : CreatureTask(brain, TaskTable::Avoid) { heading_ = direction; }

void AvoidTask::Tick(float) {
    if (auto direction = brain_.Obstacles().SenseObstacle()) heading_ = *direction;
    else Finish();
}

// The spot counts as reached within a quarter of the fish's length, but at least within 1 unit: a
// size of 12 gives 3, a size of 2 gives 1.
VisitTask::VisitTask(CreatureBrain& brain, const Vector3& spot)
    : CreatureTask(brain, TaskTable::Visit), spot_(spot), reach_(std::max(1.0f, creature_.Measures().CurrentSize() * 0.25f)) {}

void VisitTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    auto way = spot_ - creature_.Body().GetMouthPosition();
    if (way.Magnitude() <= reach_) Finish();
    else HeadAlong(way);
}

RestTask::RestTask(CreatureBrain& brain, const TaskFacts& facts, const Vector3& spot) : CreatureTask(brain, facts), spot_(spot) {}

void RestTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    auto hasTurned = creature_.Body().Steering().Alignment() > 0.95f;
    // A new turn waits until the last one is nearly done, and then has a chance of 1 in 100 per
    // tick. At 50 ticks a second that is a wait of about two seconds on average.
    if (!hasTurned || Random::Value() >= 0.01f) return;

    auto angle = Random::Range(0.0f, 2 * Mathf::PI);
    auto aside = Vector3(std::sin(angle), Random::Range(-0.1f, 0.1f), std::cos(angle)).Normalized();
    // Both parts have length 1, so their sum points midway between them. However the angle falls,
    // the new heading is at most about 90 degrees off the way to the spot, which keeps the fish
    // near it.
    HeadAlong(aside + (spot_ - creature_.Body().GetMouthPosition()).Normalized());
    auto turnsSharply = Random::Value() < 0.05f;
    // Mostly halves the agility towards a small value: from 0.5, a draw of 0.03 gives 0.265, and
    // the next such draw about 0.15. The facts must set an agility, since it is read here.
    demands_.agility = turnsSharply ? Random::Range(0.1f, 0.5f) : (Random::Range(0.01f, 0.05f) + *demands_.agility) * 0.5f;
}

Ref<RetreatTask> RetreatTask::BackOff(CreatureBrain& brain, const Vector3& heading) {
    auto& lastBackOffTime = brain.GetHost().Contents().lastBackOffTime;
    auto speed = brain.GetSpeed();
    // Compares with the last time before overwriting it. A speed of 0.5 becomes 0.75, 0.1 is
    // raised to 0.4, and 0.9 is capped at 1.
    if (Time::Now() - lastBackOffTime < 2) speed = Mathf::Clamp(speed * 1.5f, 0.4f, 1);
    lastBackOffTime = Time::Now();
    return New<RetreatTask>(brain, TaskTable::BackOff, Way{.heading = heading, .speed = speed, .lengths = 1});
}

Ref<RetreatTask> RetreatTask::GrazeRetreat(CreatureBrain& brain, const Vector3& normal) {
    return New<RetreatTask>(brain, TaskTable::GrazeRetreat,
                            Way{.heading = normal, .speed = brain.GetHost().ScaleDistance(14), .lengths = 0.2f});
}

// The start is taken when the task is made, not when its turn comes, so all retreats of one
// grazing round measure from the same place. A fish of size 10 with 0.2 lengths has to get 2 units
// away from it.
RetreatTask::RetreatTask(CreatureBrain& brain, const TaskFacts& facts, const Way& way)
    : CreatureTask(brain, facts),
      start_(creature_.Body().Chain().GetRootBody()->Position()),
      distance_(creature_.Measures().CurrentSize() * way.lengths) {
    heading_ = way.heading;
    SetSpeedAndAgility(way.speed);
}

void RetreatTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    if (Vector3::Distance(creature_.Body().Chain().GetRootBody()->Position(), start_) >= distance_) Finish();
}

}
