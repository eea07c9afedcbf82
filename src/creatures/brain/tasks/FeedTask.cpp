/*
 * Steers a fish to the flake its brain is drawn to, and slows it as the mouth gets near. The brain
 * is asked for the flake again on each tick, so the target may change or vanish on the way. Close
 * up, the fish's holder decides whether the flake is taken.
 */
#include "creatures/brain/tasks/FeedTask.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"
#include "world/ICreatureHolder.h"
#include "world/food/DriftingFlake.h"

namespace game {

using namespace engine;

FeedTask::FeedTask(CreatureBrain& brain)
    : CreatureTask(brain, TaskTable::Feed), size_(creature_.Measures().CurrentSize()), cruiseSpeed_(Random::Range(0.25f, 0.4f)) {}

void FeedTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    demands_.mouthPulse = 0;
    auto flake = brain_.Pellet();
    if (!flake) {
        Finish();
        return;
    }
    auto way = flake->GetPosition() - creature_.Body().GetMouthPosition();
    auto distance = way.Magnitude();
    HeadAlong(way);
    demands_.ignoresFacing = distance < size_;
    if (distance > size_ * 0.5f) {
        SetSpeedAndAgility(cruiseSpeed_);
        return;
    }
    // The time limit starts over on each tick within half a length. A fish of size 10 cruises down
    // to 5, snaps from there to 1, and swallows below 1.
    timeLeft_ = TaskTable::Feed.duration;
    if (distance < size_ * 0.1f) {
        Swallow(*flake);
        SetSpeedAndAgility(0.1f);
    } else {
        demands_.mouthPulse = 1;
        SetSpeedAndAgility(0.2f);
    }
}

void FeedTask::Swallow(DriftingFlake& flake) const {
    auto holder = creature_.GetHolder();
    // A refused flake stays, and is offered again on the next tick that finds it this near.
    if (holder && holder->Interact(flake.GetKind())) flake.DeactivateIfAllowed();
}

}
