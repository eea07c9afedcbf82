#pragma once
#include "base/Ref.h"
#include "creatures/brain/TaskKind.h"
#include "engine/math/Vector.h"
#include <optional>

namespace game {

class Creature;
class CreatureBrain;

/// What a task asks of the body. Where a value is empty, the brain keeps its own.
struct TaskDemands {
    std::optional<float> speed = {};
    std::optional<float> agility = {};
    std::optional<float> mouthPulse = {};
    std::optional<float> gillPulse = {};
    std::optional<engine::Vector3> up = {};
    bool directMotion = false;
    bool ignoresFacing = false;
    bool allowsStuckCheck = true;
    bool followsTrail = true;
};

/// What a task starts with.
struct TaskFacts {
    TaskKind kind;
    float duration = 1;      ///< seconds
    float maxDuration = 0;   ///< if longer, the duration is drawn from between the two
    TaskDemands demands = {};
    bool endsWithDecision = false;   ///< the brain chooses a new speed when the task ends
};

/// One thing that a fish does for a while. Only the top task of the brain's stack is ticked.
class CreatureTask : public Shared {
public:
    TaskKind GetKind() const { return kind_; }
    /// In seconds. The brain pops the top task at 0 or below.
    float TimeLeft() const { return timeLeft_; }

    /// The unit direction in which the body should swim now.
    virtual engine::Vector3 GetHeading() const { return heading_; }
    /// Whether the body backs off, tail first.
    bool UsesDirectMotion() const { return demands_.directMotion; }
    std::optional<float> GetSpeed() const { return demands_.speed; }
    std::optional<float> GetAgility() const { return demands_.agility; }
    /// How far mouth and gills are open, from 0 to 1.
    std::optional<float> MouthPulse() const { return demands_.mouthPulse; }
    std::optional<float> GillPulse() const { return demands_.gillPulse; }
    /// Where the fish's back should point.
    const std::optional<engine::Vector3>& Up() const { return demands_.up; }
    /// Whether the body keeps its stride while it doesn't face the heading.
    bool IgnoresFacing() const { return demands_.ignoresFacing; }
    bool AllowsStuckCheck() const { return demands_.allowsStuckCheck; }
    /// Whether the segments follow the path that the head has taken.
    bool FollowsTrail() const { return demands_.followsTrail; }

    /// Counts the time down.
    virtual void Tick(float dt) { timeLeft_ -= dt; }
    /// Called once, when the task leaves the stack.
    virtual void End();

protected:
    /// The heading starts as the direction that the fish faces.
    CreatureTask(CreatureBrain& brain, const TaskFacts& facts);

    /// Has the brain pop the task in its next step.
    void Finish() { timeLeft_ = -1; }
    /// Takes the direction of `way` as the heading. A way without length keeps the old heading.
    void HeadAlong(const engine::Vector3& way);
    void SetSpeedAndAgility(float value) { demands_.speed = demands_.agility = value; }

    CreatureBrain& brain_;
    Creature& creature_;
    float timeLeft_;
    engine::Vector3 heading_;
    TaskDemands demands_;

private:
    TaskKind kind_;
    bool endsWithDecision_;
};

}
