#include "creatures/swimmers/SwimBodyParts.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"

namespace game {

using namespace engine;

void SwimBodyParts::SetKinematic(bool kinematic) const {
    for (auto& body : segmentBodies) body->SetKinematic(kinematic);
}

void SwimBodyParts::IgnoreCollisionsWith(std::span<const Ref<Collider>> others) const {
    for (auto& own : colliders)
        for (auto& other : others) Physics::IgnoreCollision(*own, *other, true);
}

}
