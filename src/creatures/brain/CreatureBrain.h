#pragma once
#include "creatures/brain/CreatureUrges.h"
#include "creatures/brain/CreatureWander.h"
#include "creatures/brain/ObstacleSense.h"
#include "creatures/brain/TaskStack.h"

namespace game {

class DriftingFlake;
class SceneHost;
struct SwimIntent;

/// Decides where a fish swims, and how fast. Its urges become tasks, and the top task gives the numbers that the body steers by.
class CreatureBrain {
public:
    /// The creature must have its body.
    explicit CreatureBrain(Creature& creature);
    CreatureBrain(const CreatureBrain&) = delete;

    Creature& GetCreature() const { return creature_; }
    /// Throws `NullReferenceError` without a live host. Tasks are only ticked with one.
    SceneHost& GetHost() const;

    // The topics.
    TaskStack& Tasks() { return tasks_; }
    CreatureUrges& Urges() { return urges_; }
    ObstacleSense& Obstacles() { return obstacles_; }
    CreatureWander& Wandering() { return wander_; }

    /// One fixed step. Does nothing for a frozen fish, and only drops the tasks of one without a host.
    void FixedTick();

    // What happens to it.
    /// Drops its tasks, and wanders on in the direction that it faces.
    void Reset();
    /// Drops its tasks, and wanders away from the point.
    void TurnAwayFrom(const engine::Vector3& point);
    /// Drops its tasks and dashes off, unless it is startled already.
    void Startle();
    /// Startles it, but not at night, nor when it is spent, stuck or fleeing.
    void TryStartle();
    /// Does nothing while it flees already.
    void StartFlee(Creature& chaser);
    /// Has the next step choose a new speed.
    void ResetDecisionTimer() { decisionTimer_ = 0; }

    // What it has decided.
    /// All that steering and animation need.
    SwimIntent Intent() const;
    /// A unit direction.
    const engine::Vector3& GetHeading() const { return heading_; }
    /// In the host's world scales a second.
    float GetSpeed() const { return speed_; }
    float GetAgility() const { return agility_; }
    bool UsesDirectMotion() const { return directMotion_; }
    bool IgnoresFacing() const { return ignoresFacing_; }
    /// The top task. There always is one.
    CreatureTask& GetCurrentTask() const { return *tasks_.Peek(); }
    int GetTaskCount() const { return tasks_.Count(); }
    /// Whether it flees or is startled.
    bool IsBusy() const { return tasks_.Has(TaskKind::Flee) || tasks_.Has(TaskKind::Startle); }

    // What it knows.
    /// The body's height, as the measure for how near an obstacle may come.
    float BodyExtent() const;
    bool IsWeak() const;
    /// These two are false without a host.
    bool IsNight() const;
    bool InDiveSite() const;
    /// The flake that it is drawn to; may be empty.
    Ref<DriftingFlake> Pellet() const;

private:
    void Think(float dt);
    void BackOff();
    /// Returns whether there is food that it wants.
    bool GoForFood();
    void ActOnUrges();
    /// Pushes the task, but lets an avoidance go on first.
    void Queue(Ref<CreatureTask> task);
    bool IsDoing(TaskKind kind) const { return GetCurrentTask().GetKind() == kind; }
    void PopFinishedTask();
    void AvoidObstacles();
    void TickTopTask(float dt);
    void UpdateSpeed(float dt);
    void DecideSpeed();

    Creature& creature_;
    CreatureUrges urges_{*this};
    ObstacleSense obstacles_{*this};
    CreatureWander wander_{*this};
    TaskStack tasks_;

    engine::Vector3 heading_;
    bool directMotion_ = false;
    bool ignoresFacing_ = false;
    float speed_ = 0;
    float agility_ = 0;
    float targetSpeed_ = 0;
    float targetAgility_ = 0;
    float decisionTimer_ = 0;   ///< seconds until it chooses new targets
};

}
