/*
 * Runs a round of grazing as a row of short tasks on the brain's stack. StartGrazing pushes the
 * round back to front, because the task pushed last runs first. The claim engages the collider
 * with the obstacle sense and the release disengages it. All steps share one task kind, so that
 * they can be dropped together.
 */
#include "creatures/brain/tasks/GrazeTasks.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/tasks/RoamingTasks.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Random.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr float SnapDistance = 2;
static constexpr float TouchDistance = 0.5f;

void StartGrazing(CreatureBrain& brain, const RaycastHit& surface) {
    auto& tasks = brain.Tasks();
    tasks.Push(New<GrazeReleaseTask>(brain, surface.collider));
    tasks.Push(RetreatTask::GrazeRetreat(brain, surface.normal));
    // The bound is drawn anew before each pass, which favours short rounds: two pairs are certain,
    // a third needs a draw of 3 or 4, and a fourth then needs a 4.
    for (int pair = 0; pair < Random::Range(2, 5); ++pair) {
        tasks.Push(RetreatTask::GrazeRetreat(brain, surface.normal));
        tasks.Push(New<GrazeApproachTask>(brain, surface.point, surface.normal));
    }
    tasks.Push(New<GrazeClaimTask>(brain, surface.collider));
}

GrazeClaimTask::GrazeClaimTask(CreatureBrain& brain, const Ref<Collider>& collider)
    : CreatureTask(brain, TaskTable::GrazeClaim), collider_(collider) {}

Vector3 GrazeClaimTask::GetHeading() const { return brain_.GetHeading(); }

void GrazeClaimTask::Tick(float) {
    Finish();
    brain_.Obstacles().Engage(collider_);
}

GrazeReleaseTask::GrazeReleaseTask(CreatureBrain& brain, const Ref<Collider>& collider)
    : CreatureTask(brain, TaskTable::GrazeRelease), collider_(collider) {}

Vector3 GrazeReleaseTask::GetHeading() const { return brain_.GetHeading(); }

void GrazeReleaseTask::Tick(float) {
    Finish();
    brain_.Obstacles().Disengage(collider_);
}

void GrazeReleaseTask::End() {
    // Frees the collider even if the release is removed before its turn. Tick ignores its
    // argument, so the 1 has no effect.
    Tick(1);
    CreatureTask::End();
}

GrazeApproachTask::GrazeApproachTask(CreatureBrain& brain, const Vector3& point, const Vector3& normal)
    : CreatureTask(brain, TaskTable::GrazeApproach), point(point), normal(normal) {}

void GrazeApproachTask::Tick(float) {
    auto way = point - creature_.Body().GetMouthPosition();
    auto distance = way.Magnitude();
    auto snaps = distance <= SnapDistance;
    SetSpeedAndAgility(brain_.GetHost().ScaleDistance(snaps ? 16 : 7));
    demands_.mouthPulse = demands_.gillPulse = snaps ? 1.0f : 0.0f;
    if (distance <= TouchDistance) {
        Finish();
        creature_.Body().Chain().StopMotion();
        return;
    }
    HeadAlong(way);
    // The normal points away from the surface, so a heading that runs with it means the mouth is
    // behind the point. Removing the kind drops this task too, so nothing may follow this call.
    if (Vector3::Dot(heading_, normal) > 0) brain_.Tasks().RemoveKind(TaskKind::Graze);
}

}
