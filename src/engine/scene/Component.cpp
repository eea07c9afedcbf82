/*
 * Turns the enabled flag, the activity of the scene object and destruction into Awake, OnEnable,
 * OnDisable and OnDestroy. RefreshState compares the wanted state with awake_ and running_ and
 * makes just the calls that are due. Each flag changes before its call, so a nested refresh
 * doesn't repeat that call. Coroutines live in the current World, with the component as their
 * owner.
 */
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace engine {

GameObject& Component::GetGameObject() const {
    if (!gameObject_) throw game::NullReferenceError("The component has no scene object any more.");
    return *gameObject_;
}
Transform& Component::GetTransform() const { return GetGameObject().GetTransform(); }

bool Component::IsDestroyed() const { return Object::IsDestroyed() || (gameObject_ && gameObject_->IsDestroyed()); }

void Component::SetEnabled(bool enabled) {
    if (enabled_ != enabled && gameObject_) GetTransform().MarkTreeChanged();
    enabled_ = enabled;
    RefreshState();
}

/// Calls Awake, OnEnable or OnDisable as the enabled and active flags require. Reentrant: those calls may change the flags.
void Component::RefreshState() {
    // Evaluated anew at each use, because Awake may deactivate or destroy the scene object.
    auto active = [this] { return gameObject_ && !IsDestroyed() && gameObject_->IsActiveInHierarchy(); };
    if (!awake_ && active()) {
        awake_ = true;
        Debug::Contain(typeid(*this), [this] { Awake(); });
    }
    if (!active()) StopAllCoroutines();
    if (!active() || !enabled_) return Disable();
    if (running_) return;

    running_ = true;
    // startPending_ keeps a component that is switched off and on again before its Start from
    // being queued twice.
    if ((calls_ & CallsAfterStart) && !started_ && !startPending_) {
        startPending_ = true;
        World::Current().pendingStart_.push_back(this);
    }
    Debug::Contain(typeid(*this), [this] { OnEnable(); });
}

void Component::Disable() {
    if (!running_) return;
    running_ = false;
    Debug::Contain(typeid(*this), [this] { OnDisable(); });
}

void Component::CallOnDestroy() {
    StopAllCoroutines();
    // A component that never became active gets no OnDestroy, and a second call does nothing.
    if (!awake_) return;
    awake_ = false;
    Debug::Contain(typeid(*this), [this] { OnDestroy(); });
}

void Component::OnDestroyRequested() {
    if (gameObject_) GetTransform().MarkTreeChanged();
}

void Component::TearDown() {
    Disable();
    CallOnDestroy();
    // Comes last: Detach clears gameObject_, which the calls above may still need.
    if (gameObject_) gameObject_->Detach(*this);
}

Ref<Coroutine> Component::StartCoroutine(Coroutine::Step step, std::string name) {
    if (IsDestroyed() || !GetGameObject().IsActiveInHierarchy()) {
        Debug::LogError("A coroutine can't start on an inactive scene object.");
        return {};
    }
    hasCoroutines_ = true;
    return World::Current().coroutines_.Start(this, std::move(name), std::move(step));
}
void Component::StopCoroutine(std::string_view name) {
    if (hasCoroutines_ && !name.empty()) World::Current().coroutines_.Stop(this, name);
}
void Component::StopAllCoroutines() {
    // The flag spares components without coroutines the search through the World's whole list.
    if (hasCoroutines_) World::Current().coroutines_.Stop(this);
    hasCoroutines_ = false;
}

}
