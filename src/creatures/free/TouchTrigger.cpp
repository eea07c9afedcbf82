/*
 * Asks free swimmers that touch the trigger to damp their rise, and renews the request while they
 * stay. A touched body counts if its own object carries the CreatureRoot.
 */
#include "creatures/free/TouchTrigger.h"
#include "creatures/free/CreatureRoot.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"

namespace game {

using namespace engine;

TouchTrigger::TouchTrigger(Ref<Rigidbody> ownBody) : ownBody_(std::move(ownBody)) {}

TouchTrigger::~TouchTrigger() = default;

void TouchTrigger::Touch(const Collider& other) const {
    auto body = other.AttachedRigidbody();
    if (!body || body == ownBody_) return;
    if (auto creature = body->GetGameObject().GetComponent<CreatureRoot>()) creature->RequestUpwardDamping();
}

}
