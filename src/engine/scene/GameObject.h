#pragma once
#include "engine/scene/Transform.h"

namespace engine {

/// A thing in the scene: a name, a place in the tree and components, which it owns, as it owns its children.
/// The scene keeps it until it is destroyed; whoever else keeps a reference asks `Alive` before using it.
class GameObject : public Object {
public:
    std::string name;
    std::string tag;
    int layer = 0;
    bool isStatic = false;            ///< never moves
    bool staysForNextScene = false;   ///< at the top of the scene: not destroyed with it

    /// Joins the current world, at the top of the scene or below a parent.
    explicit GameObject(std::string name = "GameObject", Transform* parent = nullptr);

    /// Wakes at once when the object is active.
    template <class T, class... A> Ref<T> AddComponent(A&&... arguments) {
        auto component = New<T>(std::forward<A>(arguments)...);
        Attach(component, Component::CallsOf<T>());
        return component;
    }

    /// Any class or interface will do as the type. Without such a component the answer is empty.
    template <class T> Ref<T> GetComponent() const;
    template <class T> std::vector<Ref<T>> GetComponents() const;
    /// These look at the object itself too, and leave out what isn't active unless told otherwise.
    template <class T> Ref<T> GetComponentInParent(bool includeInactive = false) const;
    template <class T> Ref<T> GetComponentInChildren(bool includeInactive = false) const;
    /// Parents before their children.
    template <class T> std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const;

    Transform& GetTransform() const { return *transform_; }
    void SetActive(bool active);
    bool IsActiveSelf() const { return active_; }
    /// Active, like everything above it.
    bool IsActiveInHierarchy() const;
    bool IsDestroyed() const override;

    /// To every component of an active object. Nobody needs to take it.
    void SendMessage(std::string_view message, const std::any& value = {});

protected:
    void TearDown() override;

private:
    friend class Component;
    friend class Transform;
    friend class World;
    GameObject* Parent() const { return transform_->parent_ ? transform_->parent_->gameObject_ : nullptr; }
    void Attach(const Ref<Component>& component, std::uint8_t calls);
    void Drop(Component& component);
    /// The components of the object and everything below it, parents first.
    void Gather(std::vector<Component*>& components) const;
    void SettleAll();
    void MarkGone();
    /// Whether the visitor answered true for one of the components of the type.
    template <class T, class Visit> bool Search(bool below, bool includeInactive, Visit&& visit) const;

    std::vector<Ref<Component>> components_;
    Ref<Transform> transform_;
    bool active_ = true;
};

template <class T, class Visit> bool GameObject::Search(bool below, bool includeInactive, Visit&& visit) const {
    if (!active_ && !includeInactive) return false;
    for (auto& component : components_)
        if (auto found = dynamic_cast<T*>(component.Get()); found && component->state_ == State::Living && visit(found)) return true;
    if (!below) return false;
    for (auto& child : transform_->children_)
        if (child->state_ == State::Living && child->template Search<T>(true, includeInactive, visit)) return true;
    return false;
}

template <class T> Ref<T> GameObject::GetComponent() const {
    Ref<T> found;
    Search<T>(false, true, [&](T* component) { return found = component, true; });
    return found;
}
template <class T> std::vector<Ref<T>> GameObject::GetComponents() const {
    std::vector<Ref<T>> found;
    Search<T>(false, true, [&](T* component) { return found.emplace_back(component), false; });
    return found;
}
template <class T> Ref<T> GameObject::GetComponentInParent(bool includeInactive) const {
    Ref<T> found;
    for (auto object = this; object && !found; object = object->Parent())
        object->Search<T>(false, includeInactive, [&](T* component) { return found = component, true; });
    return found;
}
template <class T> Ref<T> GameObject::GetComponentInChildren(bool includeInactive) const {
    Ref<T> found;
    Search<T>(true, includeInactive, [&](T* component) { return found = component, true; });
    return found;
}
template <class T> std::vector<Ref<T>> GameObject::GetComponentsInChildren(bool includeInactive) const {
    std::vector<Ref<T>> found;
    Search<T>(true, includeInactive, [&](T* component) { return found.emplace_back(component), false; });
    return found;
}

}
