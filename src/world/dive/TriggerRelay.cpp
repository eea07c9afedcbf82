#include "world/dive/TriggerRelay.h"
#include "engine/physics/Collider.h"

namespace game {

using namespace engine;

void TriggerRelay::OnDisable() {
    if (Alive(body_)) body_->SetUseGravity(false);
}

void TriggerRelay::Relay(const Collider& other, bool isInside) {
    if (Alive(body_) && other.AttachedRigidbody() == body_.Lock()) body_->SetUseGravity(isInside);
}

}
