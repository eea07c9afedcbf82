/*
 * Gives a task its time, heading and demands at the start, and lets it turn the heading while it
 * runs.
 */
#include "creatures/brain/CreatureTask.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"

namespace game {

using namespace engine;

// A duration of 2 with a maxDuration of 5 draws a time between 2 and 5; with a maxDuration of 0 it
// is exactly 2.
CreatureTask::CreatureTask(CreatureBrain& brain, const TaskFacts& facts)
    : brain_(brain),
      creature_(brain.GetCreature()),
      timeLeft_(facts.maxDuration > facts.duration ? Random::Range(facts.duration, facts.maxDuration) : facts.duration),
      heading_(creature_.GetForward()),
      demands_(facts.demands),
      kind_(facts.kind),
      endsWithDecision_(facts.endsWithDecision) {}

void CreatureTask::End() {
    if (endsWithDecision_) brain_.ResetDecisionTimer();
}

void CreatureTask::HeadAlong(const Vector3& way) {
    auto direction = way.Normalized();
    // False for NaN too, which an infinite way leaves.
    if (direction.SqrMagnitude() > 0) heading_ = direction;
}

}
