/*
 * Runs a fish's decisions in fixed steps and hands the outcome to the body through Intent. Being
 * stuck comes first, then food, then full urges; each can put tasks on a stack whose top task is
 * ticked for the heading and may set speed and agility. Fleeing or being startled holds back food
 * and urges, but not backing off. Outside events such as Startle, StartFlee and Reset work by
 * changing the same stack, so their effect on the heading shows once the next step has ticked the
 * new top task.
 */
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/SurfaceHeadings.h"
#include "creatures/brain/tasks/ClingTask.h"
#include "creatures/brain/tasks/FeedTask.h"
#include "creatures/brain/tasks/GrazeTasks.h"
#include "creatures/brain/tasks/HuntTasks.h"
#include "creatures/brain/tasks/RoamingTasks.h"
#include "creatures/brain/tasks/SchoolTask.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/swimming/SwimIntent.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "world/ICreatureHolder.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

/// The fraction of the way to their targets that speed and agility go in one step.
static constexpr float Smoothing = 0.1f;

CreatureBrain::CreatureBrain(Creature& creature) : creature_(creature), heading_(creature.GetForward()) {
    // This task is the bottom that ClearAboveBottom leaves, so GetCurrentTask still has a task
    // after a reset.
    tasks_.Push(New<IdleTask>(*this));
}

// What it knows

SceneHost& CreatureBrain::GetHost() const { return *creature_.GetHost(); }

float CreatureBrain::BodyExtent() const { return creature_.Measures().GetBodyHeight(); }

bool CreatureBrain::IsWeak() const { return creature_.IsSpent(); }

bool CreatureBrain::IsNight() const {
    auto host = creature_.GetHost();
    return host && host->GetWorld().Lighting().IsNightMode();
}

bool CreatureBrain::InDiveSite() const {
    auto host = creature_.GetHost();
    return host && host->GetKind() == HostKind::DiveSite;
}

Ref<DriftingFlake> CreatureBrain::Pellet() const {
    auto host = creature_.GetHost();
    auto flake = host ? host->GetWorld().Food().GetPelletFor(creature_) : nullptr;
    // A flake that is no longer alive counts as none.
    return Alive(flake) ? flake : nullptr;
}

SwimIntent CreatureBrain::Intent() const {
    // Heading, speed and the two motion flags date from the last step, while the rest is asked of
    // the task on top now. After a push from outside, the two can differ until the next step.
    auto& task = GetCurrentTask();
    return {
        .heading = heading_,
        .speed = speed_,
        .agility = agility_,
        .directMotion = directMotion_,
        .ignoresFacing = ignoresFacing_,
        .followsTrail = task.FollowsTrail(),
        .allowsStuckCheck = task.AllowsStuckCheck(),
        .pullsAlongHeading = IsDoing(TaskKind::Avoid),
        .beatsTail = !IsDoing(TaskKind::Graze) && !IsDoing(TaskKind::Rest) && !IsDoing(TaskKind::Visit),
        .alignsSegments = !IsDoing(TaskKind::Cling),
        .up = task.Up(),
        .mouthPulse = task.MouthPulse(),
        .gillPulse = task.GillPulse(),
    };
}

// What happens to it

void CreatureBrain::Reset() {
    tasks_.ClearAboveBottom();
    // The interest point survives only in a host that keeps such points.
    if (auto host = creature_.GetHost(); !host || !host->KeepsInterestPoints()) wander_.ClearInterestPoint();
    creature_.Stuck().Reset();
    decisionTimer_ = 0;
    heading_ = creature_.GetForward();
    wander_.SetWanderAnglesFromHeading();
}

void CreatureBrain::TurnAwayFrom(const Vector3& point) {
    tasks_.ClearAboveBottom();
    auto away = (creature_.Body().GetMidPosition() - point).Normalized();
    // A point exactly at the body's middle gives no direction, so the current heading is used
    // instead.
    wander_.SetWanderAngles(away == Vector3::zero ? heading_ : away);
}

void CreatureBrain::Startle() {
    if (tasks_.Has(TaskKind::Startle)) return;
    // This drops a flight as well. StartFlee, in contrast, pushes on top of the other tasks and
    // leaves them to be resumed.
    tasks_.ClearAboveBottom();
    tasks_.Push(New<StartleTask>(*this));
}

void CreatureBrain::TryStartle() {
    if (!IsNight() && !IsWeak() && !creature_.Stuck().IsStuck() && !IsBusy()) Startle();
}

void CreatureBrain::StartFlee(Creature& chaser) {
    if (!tasks_.Has(TaskKind::Flee)) tasks_.Push(New<FleeTask>(*this, chaser));
}

// Thinking

void CreatureBrain::FixedTick() {
    if (creature_.IsFrozen()) return;
    // Thinking needs a host, because GetHost dereferences it when a speed is chosen at night or
    // for a weak fish.
    if (!creature_.GetHost()) {
        tasks_.ClearAboveBottom();
        return;
    }
    auto dt = Time::FixedDeltaTime();
    // Urges grow before thinking, so one that fills up now can be acted on in the same step.
    urges_.UpdateUrges(dt);
    Think(dt);
}

void CreatureBrain::Think(float dt) {
    // When GoForFood returns true, the urges wait, even if the feeding task was queued in an
    // earlier step.
    if (creature_.Stuck().IsStuck()) BackOff();
    else if (!IsBusy() && !tasks_.Has(TaskKind::BackOff) && !GoForFood()) ActOnUrges();
    PopFinishedTask();
    AvoidObstacles();
    // The speed is still that of the previous step, as UpdateSpeed comes last.
    creature_.Animation().CountDistance(speed_, dt);
    TickTopTask(dt);
    UpdateSpeed(dt);
}

void CreatureBrain::BackOff() {
    // Grazing goes wherever it is in the stack, so that the fish doesn't return to the same
    // surface after backing off. An avoidance goes only when it is on top.
    tasks_.RemoveKind(TaskKind::Graze);
    if (IsDoing(TaskKind::Avoid)) tasks_.Pop();
    tasks_.Push(RetreatTask::BackOff(*this, -creature_.GetForward()));
}

bool CreatureBrain::GoForFood() {
    if (IsNight() || IsWeak() || creature_.GetDesign()->IsClinger()) return false;
    auto flake = Pellet();
    if (!flake) return false;
    auto holder = creature_.GetHolder();
    if (!holder || !holder->CanInteract(flake->GetKind())) return false;
    // The task is queued once, but the result stays true for as long as the pellet is wanted.
    if (!tasks_.Has(TaskKind::Feed)) Queue(New<FeedTask>(*this));
    return true;
}

/// An urge for which the senses find nothing stays full, so the next step looks again.
void CreatureBrain::ActOnUrges() {
    auto& senses = creature_.Senses();
    // The checks don't exclude each other. When several urges are full, their tasks pile up in one
    // step, and outside an avoidance the last one pushed is carried out first.
    if (CreatureUrges::IsFull(urges_.rest)) {
        Queue(New<RestTask>(*this, TaskTable::Rest, creature_.Body().GetMidPosition()));
        urges_.rest = 0;
    }
    if (CreatureUrges::IsFull(urges_.school)) {
        Queue(New<SchoolTask>(*this));
        urges_.school = 0;
    }
    // The condition comes first, so the senses search only when the urge is full and no avoidance
    // is on top.
    if (auto surface = CreatureUrges::IsFull(urges_.graze) && !IsDoing(TaskKind::Avoid) ? senses.LookAhead() : std::nullopt) {
        StartGrazing(*this, *surface);
        urges_.graze = 0;
    }
    if (auto spot = CreatureUrges::IsFull(urges_.explore) ? senses.TryClearPathToSpot() : std::nullopt) {
        // The rest is pushed before the visit and so lies below it: the fish swims to the spot,
        // then rests there.
        tasks_.Push(New<RestTask>(*this, TaskTable::VisitRest, *spot));
        tasks_.Push(New<VisitTask>(*this, *spot));
        urges_.explore = 0;
    }
    if (CreatureUrges::IsFull(urges_.hunt)) {
        // The flash is triggered in each step in which the urge is full, whether or not prey is
        // found.
        creature_.Animation().FlashHunt();
        if (auto prey = IsDoing(TaskKind::Avoid) ? nullptr : senses.FindBestTarget()) {
            tasks_.Push(New<ChaseTask>(*this, *prey));
            urges_.hunt = 0;
        }
    }
    if (auto hold = urges_.clingPending ? FindClingPoint(creature_) : std::nullopt) {
        tasks_.Push(New<ClingTask>(*this, hold->position, hold->normal));
        urges_.clingPending = false;
    }
}

void CreatureBrain::Queue(Ref<CreatureTask> task) {
    if (IsDoing(TaskKind::Avoid)) tasks_.InsertBelowTop(std::move(task));
    else tasks_.Push(std::move(task));
}

void CreatureBrain::PopFinishedTask() {
    // At most one task is removed in a step. If the one below is finished too, it goes in the next
    // step, after having been ticked once more.
    if (GetCurrentTask().TimeLeft() > 0) return;
    tasks_.Pop();
    if (IsDoing(TaskKind::Idle)) wander_.SetWanderAnglesFromHeading();
}

void CreatureBrain::AvoidObstacles() {
    if (!IsDoing(TaskKind::Idle) && !IsDoing(TaskKind::School)) return;
    auto direction = obstacles_.SenseObstacle();
    if (!direction) return;
    // A chase can still lie below the school task. Without its removal it would resume after the
    // avoidance.
    tasks_.RemoveKind(TaskKind::Chase);
    tasks_.Push(New<AvoidTask>(*this, *direction));
}

void CreatureBrain::TickTopTask(float dt) {
    // The copy keeps alive a task that leaves the stack in its own tick, as a chase does when its prey is eaten.
    auto task = tasks_.Peek();
    task->Tick(dt);
    // The results are read from the task that was ticked, even if it has just left the stack.
    directMotion_ = task->UsesDirectMotion();
    heading_ = task->GetHeading();
    ignoresFacing_ = task->IgnoresFacing();
}

void CreatureBrain::UpdateSpeed(float dt) {
    decisionTimer_ -= dt;
    if (decisionTimer_ <= 0) DecideSpeed();
    if (!IsNight() && !IsWeak()) {
        // Tasks can't override the slow pace of night or weakness. By day their value replaces the
        // target itself, so it outlasts the task until the next decision or another task's value.
        targetSpeed_ = GetCurrentTask().GetSpeed().value_or(targetSpeed_);
        targetAgility_ = GetCurrentTask().GetAgility().value_or(targetAgility_);
    }
    // The share is per step and ignores dt, so the response depends on the fixed step's length.
    // From 0 towards 1 the speed goes 0.1, 0.19, 0.271.
    speed_ += (targetSpeed_ - speed_) * Smoothing;
    agility_ += (targetAgility_ - agility_) * Smoothing;
}

void CreatureBrain::DecideSpeed() {
    auto sprints = false;
    if (IsNight()) {
        targetSpeed_ = GetHost().ScaleDistance(0.5f) * Random::Range(1.0f, 3.0f);
    } else if (IsWeak()) {
        targetSpeed_ = GetHost().ScaleDistance(0.05f) * Random::Range(1.0f, 5.0f);
    } else {
        // About one daytime decision in ten is a sprint, except in a school, where the fish would
        // leave the others behind.
        sprints = Random::Value() < 0.1f && !IsDoing(TaskKind::School);
        auto pace = Mathf::Lerp(0.33f, 1, creature_.GetDesign()->temperament.paceTrait);
        // For example, a draw of 0.06 with a paceTrait of 0 gives 0.06 * 0.33, about 0.02, and
        // twice that in a sprint.
        targetSpeed_ = Random::Range(0.02f, 0.1f) * pace * (sprints ? 2.0f : 1.0f);
    }
    targetAgility_ = targetSpeed_;
    // Sprints are reconsidered sooner, after 2 to 5 seconds instead of 5 to 10.
    decisionTimer_ = sprints ? Random::Range(2.0f, 5.0f) : Random::Range(5.0f, 10.0f);
}

}
