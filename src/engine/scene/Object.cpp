#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace engine {

static void RefuseTransform(const Ref<Object>& object) {
    if (dynamic_cast<Transform*>(object.Get())) throw game::ArgumentError("A transform goes with its scene object: destroy that.");
}

void Object::Destroy(const Ref<Object>& object) {
    if (!object || object->state_ != State::Living) return;
    RefuseTransform(object);
    auto world = World::Find();
    if (!world) return object->End();
    world->RequireMainThread();
    object->state_ = State::Condemned;
    world->condemned_.push_back(object);
}

void Object::DestroyImmediate(const Ref<Object>& object) {
    if (!object) return;
    RefuseTransform(object);
    if (auto world = World::Find()) world->RequireMainThread();
    object->End();
}

void Object::End() {
    if (state_ == State::Gone) return;
    state_ = State::Gone;
    TearDown();
}

}
