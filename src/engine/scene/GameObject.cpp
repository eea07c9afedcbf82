#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace engine {

GameObject::GameObject(std::string name, Transform* parent) : name(std::move(name)), transform_(New<Transform>()) {
    auto& world = World::Current();
    world.RequireMainThread();
    if (world.closing_) throw game::InvalidOperationError("The world is closing: nothing new can join it.");
    if (parent && parent->IsDestroyed()) throw game::InvalidOperationError("The parent is destroyed.");
    transform_->gameObject_ = this;
    transform_->parent_ = parent;
    components_.push_back(transform_);
    transform_->Siblings().emplace_back(this);
    transform_->Settle();
}

void GameObject::Attach(const Ref<Component>& component, std::uint8_t calls) {
    World::Current().RequireMainThread();
    if (IsDestroyed()) throw game::InvalidOperationError("The scene object is destroyed.");
    component->gameObject_ = this;
    component->calls_ = calls;
    components_.push_back(component);
    component->Settle();
}

void GameObject::Drop(Component& component) {
    auto own = std::find(components_.begin(), components_.end(), Ref<Component>(&component));
    if (own == components_.end()) return;
    World::Current().gone_.push_back(*own);
    components_.erase(own);
    component.gameObject_ = nullptr;
}

bool GameObject::IsActiveInHierarchy() const {
    for (auto object = this; object; object = object->Parent())
        if (!object->active_) return false;
    return true;
}

bool GameObject::IsDestroyed() const {
    for (auto object = this; object; object = object->Parent())
        if (object->state_ != State::Living) return true;
    return false;
}

void GameObject::Gather(std::vector<Component*>& components) const {
    for (auto& component : components_) components.push_back(component.Get());
    for (auto& child : transform_->children_) child->Gather(components);
}

void GameObject::SetActive(bool active) {
    if (active_ == active) return;
    World::Current().RequireMainThread();
    auto wasActive = IsActiveInHierarchy();
    active_ = active;
    if (wasActive != IsActiveInHierarchy()) SettleAll();
}

void GameObject::SettleAll() {
    std::vector<Component*> components;
    Gather(components);
    if (!IsActiveInHierarchy()) std::reverse(components.begin(), components.end());   // who came first goes last
    for (auto component : components) component->Settle();
}

void GameObject::SendMessage(std::string_view message, const std::any& value) {
    if (!IsActiveInHierarchy()) return;
    for (auto& taker : GetComponents<Component>()) {
        auto& component = *taker;
        if (Alive(taker)) Debug::Contain(typeid(component), [&] { component.OnMessage(message, value); });
    }
}

void GameObject::TearDown() {
    std::vector<Component*> components;
    Gather(components);
    std::reverse(components.begin(), components.end());
    // a call may take a child away to a living parent: that one stays
    for (auto component : components)
        if (component->IsDestroyed()) component->Disable();
    for (auto component : components)
        if (component->IsDestroyed()) component->Finish();

    World::Current().gone_.emplace_back(this);
    std::erase(transform_->Siblings(), Ref<GameObject>(this));
    MarkGone();
}

/// Also parts what belonged together, so that whoever keeps a piece of it keeps nothing else.
void GameObject::MarkGone() {
    state_ = State::Gone;
    transform_->parent_ = nullptr;
    auto& gone = World::Current().gone_;
    for (auto& component : components_) {
        component->state_ = State::Gone;
        component->gameObject_ = nullptr;
        gone.push_back(component);
    }
    for (auto& child : transform_->children_) {
        child->MarkGone();
        gone.push_back(child);
    }
    components_.clear();
    transform_->children_.clear();
}

}
