#pragma once
#include "creatures/brain/CreatureTask.h"

namespace game {

/// Swims to a point on a surface and holds on there for 10 to 30 seconds, or until it comes off or rolls away.
class ClingTask : public CreatureTask {
public:
    ClingTask(CreatureBrain& brain, const engine::Vector3& point, const engine::Vector3& normal);
    void Tick(float dt) override;
    void End() override;

private:
    void Attach();
    /// `way` leads from the mouth to the point.
    void Hold(const engine::Vector3& way, float dt);

    engine::Vector3 point_;
    engine::Vector3 normal_;
    float reach_;
    float grip_ = 0;   ///< grows to 1 in the first second
    bool attached_ = false;
};

}
