/*
 * Destroys objects, either queued in the world's `pendingDestroy_` or at once. Both routes refuse
 * transforms, and the checks on `state_` make repeated requests harmless to callers.
 */
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace engine {

static void RejectTransform(const Ref<Object>& object) {
    if (dynamic_cast<Transform*>(object.Get())) throw game::ArgumentError("A transform can't be destroyed; destroy its scene object.");
}

void Object::Destroy(const Ref<Object>& object) {
    if (!object || object->state_ != State::Alive) return;
    RejectTransform(object);
    auto world = World::Find();
    if (!world) return object->DestroyNow();
    world->RequireMainThread();
    object->state_ = State::PendingDestroy;
    world->pendingDestroy_.push_back(object);
    object->OnDestroyRequested();
}

void Object::DestroyImmediate(const Ref<Object>& object) {
    if (!object) return;
    RejectTransform(object);
    if (auto world = World::Find()) world->RequireMainThread();
    // An object already queued by `Destroy` has had this call, so only its teardown is left.
    if (object->state_ == State::Alive) object->OnDestroyRequested();
    object->DestroyNow();
}

void Object::DestroyNow() {
    if (state_ == State::Destroyed) return;
    // Set before `TearDown`, so a nested `DestroyNow` on the same object returns early.
    state_ = State::Destroyed;
    TearDown();
}

}
