/*
 * Steers a fish with its mates by adding up separation, cohesion and alignment, and then holds
 * back the climb near the surface. The mates are collected anew every five seconds, but checked on
 * each tick. FollowMates reads its headings without testing them, so it must only be called with
 * mates that are present and alive.
 */
#include "creatures/brain/tasks/SchoolTask.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/SchoolHeadings.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr float SecondsBetweenRecounts = 5;

static TaskFacts FactsFor(const Creature& creature) {
    auto facts = TaskTable::School;
    // Changes a copy of the table's row: a trait of 0.5 turns 12 seconds into 6.
    facts.maxDuration *= creature.GetDesign()->temperament.schoolTrait;
    return facts;
}

SchoolTask::SchoolTask(CreatureBrain& brain)
    : CreatureTask(brain, FactsFor(brain.GetCreature())),
      size_(creature_.Measures().CurrentSize()),
      alignWeight_(1.2f - 0.2f * Mathf::Clamp01(creature_.GetDesign()->temperament.schoolTrait)),
      surfaceHeight_(creature_.GetHost() ? brain.GetHost().GetSurfaceHeight() : 100) {}

void SchoolTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    recountTimer_ -= dt;
    // The timer starts at 0, so the first tick collects the mates.
    if (recountTimer_ <= 0) {
        mateCount_ = creature_.Senses().CollectMates(mates_);
        recountTimer_ = SecondsBetweenRecounts;
    }
    auto mates = std::span(mates_).first(std::size_t(mateCount_));
    if (mates.empty() || !std::ranges::all_of(mates, [](auto& mate) { return Alive(mate.Peek()); })) {
        Finish();
        return;
    }
    auto way = FollowMates(mates);
    way.y = DampClimb(way.y);
    HeadAlong(way);
}

Vector3 SchoolTask::FollowMates(std::span<const WeakRef<Creature>> mates) const {
    auto cohesion = *Cohesion(creature_, mates);
    // Separation weighs more the smaller the cohesion distance: size 10 gives 2.25 at a distance
    // of 5, and 0.5 at 40. Near zero the weight is 1, which avoids the division.
    auto separationWeight = cohesion.distance > 0.0001f ? size_ / cohesion.distance + 0.25f : 1;
    return *Separation(creature_, mates) * separationWeight + cohesion.direction + *Alignment(mates) * alignWeight_;
}

float SchoolTask::DampClimb(float climb) const {
    auto height = creature_.Body().Chain().GetRootBody()->Position().y;
    if (height <= 0 || climb <= 0) return climb;
    auto share = height / surfaceHeight_;
    // With the surface at 100, a height of 40 leaves 0.6 of the climb. At 70 the climb is replaced
    // by a sink of 0.35, however strong it was.
    return share > 0.5f ? -share * 0.5f : std::max(0.01f, 1 - share) * climb;
}

}
