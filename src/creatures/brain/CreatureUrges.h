#pragma once
#include "creatures/brain/TaskKind.h"

namespace game {

class CreatureBrain;

/// What a fish feels like doing. Each urge grows from 0 to 1 at a rate that the temperament sets; the brain turns a full one into a task.
class CreatureUrges {
public:
    explicit CreatureUrges(CreatureBrain& brain);

    static bool IsFull(float urge) { return urge >= 1; }
    /// Draws the urges again, so that fish which are made together don't act together.
    void ResetUrges();
    /// One fixed step. At night, and in a spent fish, all urges are 0.
    void UpdateUrges(float dt);

    float school = 0;
    float graze = 0;
    float hunt = 0;
    /// Starts again from 0 in each step but the one in which the cling countdown runs out.
    float rest = 0;
    float explore = 0;
    bool hugsSurfaces = false;   ///< the idle wander follows the ground
    bool clingPending = false;   ///< the brain is looking for a place to cling to

private:
    void Subside();
    void GrowSchool(float dt);
    /// A fish whose urge is full already, or is being acted on, doesn't get restful.
    void Grow(float& urge, TaskKind task, float growth);
    void RollHugging(float dt);
    /// Returns whether the countdown has run out.
    bool CountDownToCling(float dt, bool fullDetail);

    CreatureBrain& brain_;
    float hugTimer_ = 0;
    float clingTimer_ = 0;
};

}
