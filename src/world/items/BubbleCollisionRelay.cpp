#include "world/items/BubbleCollisionRelay.h"
#include "engine/scene/Random.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

BubbleCollisionRelay::BubbleCollisionRelay(ParticleSystem& system, WaterSurface& surface) : system_(&system), surface_(&surface) {}

void BubbleCollisionRelay::OnParticleCollision(GameObject& other) {
    auto surface = surface_.Lock();
    if (!Alive(surface)) return;
    system_->GetCollisionEvents(other, events_);
    for (auto& event : events_) surface->DisturbAt(event.intersection, Random::Range(0.25f, 0.75f));
}

}
