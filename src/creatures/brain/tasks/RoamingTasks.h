#pragma once
#include "creatures/brain/CreatureTask.h"

namespace game {

/// Wanders, along the ground while the fish is in the mood for it. It lies at the bottom of the stack and never ends.
class IdleTask : public CreatureTask {
public:
    explicit IdleTask(CreatureBrain& brain);
    void Tick(float dt) override;
};

/// Dashes along the wander's heading for a second.
class StartleTask : public CreatureTask {
public:
    explicit StartleTask(CreatureBrain& brain);
    void Tick(float dt) override;
};

/// Turns away from obstacles until the way is clear.
class AvoidTask : public CreatureTask {
public:
    AvoidTask(CreatureBrain& brain, const engine::Vector3& direction);
    void Tick(float dt) override;
};

/// Swims to a spot.
class VisitTask : public CreatureTask {
public:
    VisitTask(CreatureBrain& brain, const engine::Vector3& spot);
    const engine::Vector3& GetSpot() const { return spot_; }
    void SetSpot(const engine::Vector3& spot) { spot_ = spot; }
    void Tick(float dt) override;

private:
    engine::Vector3 spot_;
    float reach_;
};

/// Hovers around a spot, and turns now and then.
class RestTask : public CreatureTask {
public:
    /// `facts` is `TaskTable::Rest` or `TaskTable::VisitRest`.
    RestTask(CreatureBrain& brain, const TaskFacts& facts, const engine::Vector3& spot);
    void Tick(float dt) override;

private:
    engine::Vector3 spot_;
};

/// Swims tail first until its time is up, or until it is far enough from where the fish was when the task was made.
class RetreatTask : public CreatureTask {
public:
    /// Frees a stuck fish. It is more forceful within two seconds of the last back-off of any fish in the host.
    static Ref<RetreatTask> BackOff(CreatureBrain& brain, const engine::Vector3& heading);
    /// Leaves a grazed surface along its normal.
    static Ref<RetreatTask> GrazeRetreat(CreatureBrain& brain, const engine::Vector3& normal);

    struct Way {
        engine::Vector3 heading;
        float speed = 0;
        float lengths = 0;   ///< how far, in lengths of the fish
    };
    RetreatTask(CreatureBrain& brain, const TaskFacts& facts, const Way& way);
    void Tick(float dt) override;

private:
    engine::Vector3 start_;
    float distance_;
};

}
