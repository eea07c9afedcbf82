#pragma once
#include "creatures/brain/CreatureTask.h"

namespace game {

class ISceneSource;

/// Goes for another fish's tail and makes it flee. A predator whose mouth is large enough grabs it and swallows it.
/// Ends early when the prey vanishes, gets behind, or is grabbed by another.
class ChaseTask : public CreatureTask {
public:
    ChaseTask(CreatureBrain& brain, Creature& prey);
    void Tick(float dt) override;
    /// Releases a grabbed prey.
    void End() override;

private:
    bool CanEat(const Creature& prey) const;
    void CloseIn();
    /// Grabs, releases or swallows the prey, by its distance. Returns whether it was swallowed.
    bool Bite(Creature& prey, float distance);
    void Grab(Creature& prey);
    void LetGo();

    WeakRef<Creature> prey_;
    WeakRef<ISceneSource> source_;   ///< of the prey's host
    float preySize_;
    float reach_;
    bool canEat_;
    bool reached_ = false;
    bool grabbed_ = false;
};

/// Swims away from a chaser's mouth, and for at most a second after the chase is over.
class FleeTask : public CreatureTask {
public:
    FleeTask(CreatureBrain& brain, Creature& chaser);
    void Tick(float dt) override;

private:
    WeakRef<Creature> chaser_;
    float retargetTimer_ = 0;
};

}
