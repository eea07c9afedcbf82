#pragma once
#include "creatures/brain/CreatureTask.h"

namespace game {

class DriftingFlake;

/// Swims to the flake that the fish is drawn to, and eats it if its holder takes it. Ends when there is no such flake.
class FeedTask : public CreatureTask {
public:
    explicit FeedTask(CreatureBrain& brain);
    void Tick(float dt) override;

private:
    void Swallow(DriftingFlake& flake) const;

    float size_;
    float cruiseSpeed_;
};

}
