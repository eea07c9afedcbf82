#pragma once
#include "creatures/brain/TaskStack.h"

namespace game {

/// Decides where a fish swims, and how fast. Its urges become tasks, and the top task gives the numbers that the body steers by.
class CreatureBrain {
public:
    explicit CreatureBrain(Creature& creature);
    CreatureBrain(const CreatureBrain&) = delete;

    Creature& GetCreature() const { return creature_; }

    // What the body steers by.
    /// A unit direction.
    const engine::Vector3& GetHeading() const { return heading_; }
    /// In the host's world scales a second.
    float GetSpeed() const { return speed_; }
    float GetAgility() const { return agility_; }
    bool UsesDirectMotion() const { return directMotion_; }
    bool IgnoresFacing() const { return ignoresFacing_; }
    /// The top task. There always is one.
    CreatureTask& GetCurrentTask() const { return *tasks_.Peek(); }
    int GetTaskCount() const { return tasks_.Count(); }

    // What face and fins move by.
    /// The sum of the speed's square root over time.
    float GetDistanceSwum() const { return distanceSwum_; }
    /// 1 while the urge to hunt is full. The animation lets it fade.
    float GetHuntFlash() const { return huntFlash_; }
    void SetHuntFlash(float flash) { huntFlash_ = flash; }

    /// The body's height, as a measure for how near an obstacle may come.
    float GetBodyExtent() const { return bodyExtent_; }
    /// Whether it flees or is startled.
    bool IsBusy() const { return tasks_.Has(TaskKind::Flee) || tasks_.Has(TaskKind::Startle); }

private:
    Creature& creature_;
    TaskStack tasks_;
    engine::Vector3 heading_;
    float speed_ = 0;
    float agility_ = 0;
    bool directMotion_ = false;
    bool ignoresFacing_ = false;
    float distanceSwum_ = 0;
    float huntFlash_ = 0;
    float bodyExtent_ = 0;
};

}
