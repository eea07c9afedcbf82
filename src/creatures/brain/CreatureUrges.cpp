/*
 * Raises the urges step by step at rates from the temperament, and drops them to 0 at night or in
 * a weak fish. The order within a step matters: school, graze, hunt and explore go first, then the
 * cling countdown, which clears rest unless it has just run out, and only then does rest grow. Two
 * timers run beside the urges, for hugging the ground and for clinging.
 */
#include "creatures/brain/CreatureUrges.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/fish/Creature.h"
#include "engine/scene/Random.h"
#include "world/hosts/InterestPoint.h"

namespace game {

using namespace engine;

namespace {

// The seconds in which an urge fills when its trait is 1.
constexpr float SchoolSeconds = 5;
constexpr float GrazeSeconds = 30;
constexpr float HuntSeconds = 60;
constexpr float ExploreSeconds = 10;
constexpr float RestSeconds = 5;   ///< when the activity trait is 0

const Temperament& TemperamentOf(const CreatureBrain& brain) { return brain.GetCreature().GetDesign()->temperament; }

// The cap lands an urge on exactly 1, which counts as full: 0.95 + 0.2 gives 1.
void Add(float& urge, float growth) { urge = std::min(urge + growth, 1.0f); }

}

CreatureUrges::CreatureUrges(CreatureBrain& brain) : brain_(brain) { ResetUrges(); }

void CreatureUrges::ResetUrges() {
    auto& traits = TemperamentOf(brain_);
    school = Random::Range(0.0f, traits.schoolTrait);
    // The upper bound lies below 1, so none of these three is full at the start.
    for (auto* urge : {&graze, &hunt, &rest}) *urge = Random::Range(0.0f, 0.99f);
    explore = Random::Range(0.0f, traits.exploreTrait);
    hugsSurfaces = false;
    hugTimer_ = 0;
    clingPending = false;
    // For other fish the timer is so large that subtracting a step rounds back to the same value,
    // and it never runs out.
    clingTimer_ = brain_.GetCreature().GetDesign()->IsClinger() ? Random::Range(5.0f, 10.0f) : std::numeric_limits<float>::max();
}

void CreatureUrges::UpdateUrges(float dt) {
    if (brain_.IsNight() || brain_.IsWeak()) {
        // Returning here also halts both timers, which go on from the same values afterwards.
        Subside();
        return;
    }
    auto& traits = TemperamentOf(brain_);
    auto fullDetail = brain_.GetCreature().Detail().GetMode() == DetailMode::Full;
    GrowSchool(dt);
    if (fullDetail) {
        // With a trait of 0.5 an empty urge takes 60 seconds to fill.
        Grow(graze, TaskKind::Graze, dt * traits.grazeTrait / GrazeSeconds);
        if (!brain_.InDiveSite()) Grow(hunt, TaskKind::Chase, dt * traits.huntTrait / HuntSeconds);
    }
    Grow(explore, TaskKind::Visit, dt * traits.exploreTrait / ExploreSeconds);
    RollHugging(dt);

    if (!CountDownToCling(dt, fullDetail)) rest = 0;
    if (!IsFull(rest) && !brain_.Tasks().Has(TaskKind::Rest)) Add(rest, (1 - traits.activityTrait) * dt / RestSeconds);
}

void CreatureUrges::Subside() {
    school = graze = hunt = rest = explore = 0;
    clingPending = false;
    hugsSurfaces = Random::Value() <= std::max(TemperamentOf(brain_).surfaceTrait, 0.5f);
}

void CreatureUrges::GrowSchool(float dt) {
    if (IsFull(school) || brain_.Tasks().Has(TaskKind::School)) return;
    auto& zone = brain_.Wandering().GetInterestPoint();
    // Outside its zone a fish loses the urge at once; without a zone the urge just grows.
    if (zone && !zone->Contains(brain_.GetCreature().Body().GetMouthPosition())) school = 0;
    else Add(school, dt * TemperamentOf(brain_).schoolTrait / SchoolSeconds);
}

void CreatureUrges::Grow(float& urge, TaskKind task, float growth) {
    if (IsFull(urge) || brain_.Tasks().Has(task)) rest = 0;
    else Add(urge, growth);
}

void CreatureUrges::RollHugging(float dt) {
    hugTimer_ -= dt;
    if (hugTimer_ > 0) return;
    // Even a trait of 1 leaves a chance of 0.05 for the open water.
    hugsSurfaces = Random::Value() < std::min(TemperamentOf(brain_).surfaceTrait, 0.95f);
    hugTimer_ = Random::Range(10.0f, 30.0f);
}

bool CreatureUrges::CountDownToCling(float dt, bool fullDetail) {
    if (brain_.GetCurrentTask().GetKind() != TaskKind::Cling) clingTimer_ -= dt;
    // At lower detail the timer runs on below 0, so the cling falls due in the first step at full
    // detail.
    if (!fullDetail || clingTimer_ > 0) return false;
    clingPending = true;
    clingTimer_ = Random::Range(5.0f, 20.0f);
    return true;
}

}
