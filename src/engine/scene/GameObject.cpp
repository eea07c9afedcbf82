/*
 * Keeps a scene object's components and its place in the tree, and passes state changes and
 * messages on to components. Activity and destruction are looked up through the ancestors, so a
 * change on one object takes effect for its whole subtree. Callbacks may change the tree while it
 * is being walked, so the walks use collected pointers or look up each receiver again. Removed
 * objects and components go to the World's pendingFree_, which keeps them allocated while their
 * own code may still be running.
 */
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace engine {

GameObject::GameObject(std::string name, Transform* parent) : name(std::move(name)), transform_(New<Transform>()) {
    auto& world = World::Current();
    world.RequireMainThread();
    // The checks come before any linking, so a constructor that throws leaves no trace in the
    // tree.
    if (world.closing_) throw game::InvalidOperationError("The world is closing: nothing new can join it.");
    if (parent && parent->IsDestroyed()) throw game::InvalidOperationError("The parent is destroyed.");
    scene_ = world.scenes.GetActiveScene();
    transform_->gameObject_ = this;
    transform_->parent_ = parent;
    components_.push_back(transform_);
    transform_->Siblings().emplace_back(this);
    transform_->MarkTreeChanged();
    transform_->RefreshState();
}

void GameObject::Attach(const Ref<Component>& component, std::uint32_t calls) {
    World::Current().RequireMainThread();
    if (IsDestroyed()) throw game::InvalidOperationError("The scene object is destroyed.");
    component->gameObject_ = this;
    component->calls_ = calls;
    // Numbers start at 1. The transform, which the constructor adds directly, keeps 0 and is
    // therefore passed over by SendMessage and by a NextReceiver search after 0.
    component->attachOrder_ = ++attachCount_;
    components_.push_back(component);
    transform_->MarkTreeChanged();
    // Last, because this may call Awake, which can already use the scene object and find the
    // component in its list.
    component->RefreshState();
}

void GameObject::Detach(Component& component) {
    auto position = std::find(components_.begin(), components_.end(), Ref<Component>(&component));
    if (position == components_.end()) return;
    // Takes a second reference before the erase, which could otherwise free a component in the
    // middle of its own TearDown.
    World::Current().pendingFree_.push_back(*position);
    components_.erase(position);
    component.gameObject_ = nullptr;
}

bool GameObject::IsActiveInHierarchy() const {
    for (auto object = this; object; object = object->Parent())
        if (!object->active_) return false;
    return true;
}

bool GameObject::IsDestroyed() const {
    // A state other than Alive on an ancestor is enough, so descendants count as destroyed before
    // MarkDestroyed reaches them.
    for (auto object = this; object; object = object->Parent())
        if (object->state_ != State::Alive) return true;
    return false;
}

// Appends an object's own components before those of its children, so the reversed list goes from
// the deepest objects up.
void GameObject::CollectComponents(std::vector<Component*>& components) const {
    for (auto& component : components_) components.push_back(component.Get());
    for (auto& child : transform_->children_) child->CollectComponents(components);
}

void GameObject::SetActive(bool active) {
    if (active_ == active) return;
    World::Current().RequireMainThread();
    auto wasActive = IsActiveInHierarchy();
    active_ = active;
    transform_->MarkTreeChanged();
    // Below an inactive parent only the flag changes: the object is inactive in the hierarchy
    // before and after, and no component needs a refresh.
    if (wasActive != IsActiveInHierarchy()) RefreshComponentStates();
}

void GameObject::RefreshComponentStates() {
    // One stack serves nested calls too, so that switching a pooled object on and off allocates nothing.
    static thread_local std::vector<Component*> stack;
    // Each call works on its own range. If the outer call holds entries 0 to 2, a nested one
    // starts at 3 and cuts the stack back to 3 when done. Access is by index, because a nested
    // call may reallocate the stack.
    auto first = std::ssize(stack);
    CollectComponents(stack);
    auto end = std::ssize(stack);
    if (!IsActiveInHierarchy()) std::reverse(stack.begin() + first, stack.end());   // disable in the reverse order of enabling
    for (auto i = first; i < end; ++i) stack[i]->RefreshState();
    stack.resize(first);
}

void GameObject::SetLayer(int layer) {
    if (!LayerMask::IsLayer(layer)) throw game::ArgumentRangeError("A layer is a number from 0 to 31.");
    if (layer_ == layer) return;
    layer_ = layer;
    Notify(Component::LayerChangedCall, [](Component& component) { component.OnLayerChanged(); });
}

// The scene of the topmost ancestor counts; the scene_ of an object with a parent is ignored.
Ref<Scene> GameObject::GetScene() const { return Parent() ? Parent()->GetScene() : scene_; }

// Finds the first running component that overrides the call and has a number above `after` and up
// to `last`. Numbers rise along the list, so a caller can continue from the number of the previous
// receiver even if that one has been detached.
Component* GameObject::NextReceiver(Component::Call call, std::uint32_t after, std::uint32_t last) const {
    for (auto& reference : components_) {
        auto component = reference.Get();
        auto inRange = component->attachOrder_ > after && component->attachOrder_ <= last;
        if (inRange && (component->calls_ & call) && component->running_ && !component->IsDestroyed()) return component;
    }
    return nullptr;
}

void GameObject::NotifyHierarchyChanged() const {
    // The list is complete before the first callback, so callbacks can change the tree without
    // disturbing the walk. State is checked just before each call.
    std::vector<Component*> components;
    CollectComponents(components);
    for (auto component : components)
        if ((component->calls_ & Component::HierarchyChangedCall) && component->running_ && !component->IsDestroyed())
            Debug::Contain(typeid(*component), [component] { component->OnHierarchyChanged(); });
}

void GameObject::SendMessage(std::string_view message, const std::any& value) {
    if (!IsActiveInHierarchy()) return;
    // Receivers may add and destroy components, so each is looked up again; added ones are not visited.
    for (std::uint32_t visited = 0, last = attachCount_;;) {
        // With components 1, 2 and 3, if the call on 1 removes 2, the next one found is 3. One
        // added meanwhile gets 4, which is above `last` and ends the loop.
        auto next = std::ranges::find_if(components_, [&](auto& component) { return component->attachOrder_ > visited; });
        if (next == components_.end() || (*next)->attachOrder_ > last) return;
        auto& receiver = **next;
        visited = receiver.attachOrder_;
        if (!receiver.IsDestroyed()) Debug::Contain(typeid(receiver), [&] { receiver.OnMessage(message, value); });
    }
}

void GameObject::TearDown() {
    std::vector<Component*> components;
    CollectComponents(components);
    std::reverse(components.begin(), components.end());
    // a callback may move a child to a live parent; that child survives
    for (auto component : components)
        if (component->IsDestroyed()) component->Disable();
    // A separate pass, so that each component of the subtree has had its OnDisable before the
    // first OnDestroy.
    for (auto component : components)
        if (component->IsDestroyed()) component->CallOnDestroy();

    // This reference keeps the object allocated when the next line drops the one held by its
    // siblings' list.
    World::Current().pendingFree_.emplace_back(this);
    // Precedes MarkDestroyed, which clears the parent.
    std::erase(transform_->Siblings(), Ref<GameObject>(this));
    MarkDestroyed();
}

/// Also unlinks parent, children and components, so that a leftover reference keeps only one object allocated.
void GameObject::MarkDestroyed() {
    state_ = State::Destroyed;
    transform_->parent_ = nullptr;
    auto& pendingFree = World::Current().pendingFree_;
    for (auto& component : components_) {
        component->state_ = State::Destroyed;
        component->gameObject_ = nullptr;
        pendingFree.push_back(component);
    }
    // Children are marked directly, without a TearDown of their own: their components had their
    // calls in the passes over the whole subtree.
    for (auto& child : transform_->children_) {
        child->MarkDestroyed();
        pendingFree.push_back(child);
    }
    components_.clear();
    transform_->children_.clear();
}

}
