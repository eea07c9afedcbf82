#pragma once
#include "engine/effects/ParticleSystem.h"

namespace game {

class WaterSurface;

/// Sits beside a particle system, and starts a ripple wherever one of its particles meets the water's surface.
class BubbleCollisionRelay : public engine::Component {
public:
    BubbleCollisionRelay(engine::ParticleSystem& system, WaterSurface& surface);

    void OnParticleCollision(engine::GameObject& other) override;

private:
    WeakRef<engine::ParticleSystem> system_;
    WeakRef<WaterSurface> surface_;
    std::vector<engine::ParticleCollisionEvent> events_;
};

}
