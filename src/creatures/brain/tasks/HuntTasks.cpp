/*
 * Plays both sides of a hunt, each in the brain of its own fish. The chaser steers for the prey's
 * tail, and within reach it either scares the prey into a FleeTask or, if it can eat it, grabs and
 * swallows it. The fleeing fish in turn watches whether the chaser's current task is still a
 * chase. A grab changes both fish, so every way out of the chase has to pass through LetGo.
 */
#include "creatures/brain/tasks/HuntTasks.h"
#include "creatures/brain/CreatureBrain.h"
#include "creatures/brain/tasks/TaskTable.h"
#include "creatures/fish/Creature.h"
#include "world/ICreatureHolder.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

static constexpr float SecondsWithinReach = 2;
static constexpr float SwallowShare = 0.125f;   ///< of the prey's length

static Ref<ISceneSource> SourceOf(const Creature& creature) {
    auto host = creature.GetHost();
    return host ? host->GetSource() : nullptr;
}

// The initialisers build on each other in the order of the fields: `reach_` needs `preySize_`, and
// CanEat reads `source_`. A chaser of size 30 after a prey of size 8 gets a reach of min(21, 16) =
// 16. Whether it can eat is settled here once, for the whole chase.
ChaseTask::ChaseTask(CreatureBrain& brain, Creature& prey)
    : CreatureTask(brain, TaskTable::Chase),
      prey_(&prey),
      source_(SourceOf(prey)),
      preySize_(prey.Measures().CurrentSize()),
      reach_(std::min(creature_.Measures().CurrentSize() * 0.7f, preySize_ * 2)),
      canEat_(CanEat(prey)) {}

bool ChaseTask::CanEat(const Creature& prey) const {
    auto source = source_.Lock();
    auto preyHolder = prey.GetHolder();
    return source && creature_.GetHolder() && preyHolder && preyHolder->CanBeEaten() && creature_.GetDesign()->habitatSettings.isPredator &&
           creature_.Measures().GetBiteMeasure() > prey.Measures().GetBodyMeasure() && source->AllowsEating(*preyHolder);
}

void ChaseTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    auto prey = prey_.Lock();
    // A prey in this fish's own grip counts as grabbed too, hence the second test.
    if (!Alive(prey) || (prey->IsGrabbed() && !grabbed_)) {
        Finish();
        return;
    }
    auto way = prey->Body().GetTailPosition() - creature_.Body().GetHeadPosition();
    if (Vector3::Dot(way, creature_.GetForward()) < 0) {
        Finish();
        return;
    }
    if (auto distance = way.Magnitude(); distance <= reach_) {
        CloseIn();
        if (canEat_ && Bite(*prey, distance)) return;
        prey->Brain().StartFlee(creature_);
    } else {
        demands_.mouthPulse = 0;
    }
    HeadAlong(way);
}

void ChaseTask::CloseIn() {
    if (reached_) return;
    reached_ = true;
    // The ten seconds of the chase are cut to two when the prey first comes within reach.
    // `reached_` keeps later ticks from renewing them.
    timeLeft_ = SecondsWithinReach;
    demands_.mouthPulse = 1;
    demands_.ignoresFacing = true;
}

bool ChaseTask::Bite(Creature& prey, float distance) {
    // For a prey of size 8, a distance of 8 or more lets go, less than 8 grabs, and less than 1
    // swallows.
    if (distance >= preySize_) {
        LetGo();
        return false;
    }
    Grab(prey);
    if (distance >= preySize_ * SwallowShare) return false;

    // Whether the prey leaves the scene is up to the source, so it must not stay grabbed.
    LetGo();
    // Cleared only after LetGo, which finds the prey through this reference.
    prey_ = {};
    Finish();
    auto source = source_.Lock();
    auto holder = prey.GetHolder();
    if (source && holder) source->Eat(*holder);
    return true;
}

void ChaseTask::Grab(Creature& prey) {
    if (grabbed_) return;
    grabbed_ = true;
    // Lets the two bodies overlap while the prey is drawn in. LetGo undoes this.
    creature_.Body().IgnoreCollisionsWith(prey.Body());
    prey.SetGrabbed(true);
}

void ChaseTask::LetGo() {
    if (!grabbed_) return;
    grabbed_ = false;
    auto prey = prey_.Lock();
    if (!Alive(prey)) return;
    // Collisions are restored only while both fish live, but the prey's flag needs just the prey.
    if (Alive(&creature_)) creature_.Body().RestoreCollisionsWith(prey->Body());
    prey->SetGrabbed(false);
}

void ChaseTask::End() {
    LetGo();
    CreatureTask::End();
}

FleeTask::FleeTask(CreatureBrain& brain, Creature& chaser) : CreatureTask(brain, TaskTable::Flee), chaser_(&chaser) {}

void FleeTask::Tick(float dt) {
    CreatureTask::Tick(dt);
    auto chaser = chaser_.Lock();
    // Only ever shortens the time: 4 seconds left become 1, while 0.5 stays 0.5. Repeating it on
    // each tick therefore does not restart the last second.
    if (!Alive(chaser) || chaser->Brain().GetCurrentTask().GetKind() != TaskKind::Chase) timeLeft_ = std::min(timeLeft_, 1.0f);

    retargetTimer_ -= dt;
    auto way = brain_.Obstacles().SenseObstacle();
    // An obstacle takes precedence over the chaser. Otherwise the fish turns away from the mouth
    // once a second, and keeps its heading in between.
    if (!way && retargetTimer_ <= 0 && Alive(chaser)) {
        way = creature_.Body().GetMidPosition() - chaser->Body().GetMouthPosition();
        retargetTimer_ = 1;
    }
    if (way && way->Magnitude() > 0.001f) HeadAlong(*way);
}

}
