#pragma once
#include "creatures/brain/CreatureTask.h"
#include <array>
#include <span>

namespace game {

/// Swims with up to ten fish of its design. Ends early when it finds none, or when one of them vanishes.
class SchoolTask : public CreatureTask {
public:
    /// The stronger the design's school trait, the longer the task may last.
    explicit SchoolTask(CreatureBrain& brain);
    void Tick(float dt) override;

private:
    engine::Vector3 FollowMates(std::span<const WeakRef<Creature>> mates) const;
    /// Returns the climb, lessened in the upper half of the tank and reversed in the top quarter.
    float DampClimb(float climb) const;

    std::array<WeakRef<Creature>, 10> mates_;
    int mateCount_ = 0;
    float recountTimer_ = 0;
    float size_;
    float alignWeight_;
    float surfaceHeight_;
};

}
