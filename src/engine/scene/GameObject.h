#pragma once
#include "engine/scene/LayerMask.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/system/Debug.h"

namespace engine {

/// A node of the scene tree. Owns its components and its children.
/// The scene keeps it until it is destroyed; other holders check `Alive` before using it.
class GameObject : public Object {
public:
    std::string name;
    std::string tag;
    bool isStatic = false;            ///< never moves
    bool staysForNextScene = false;   ///< a root object with this flag survives `World::UnloadScene`

    /// Joins the current world, as a root object of the active scene or below the parent.
    explicit GameObject(std::string name = "GameObject", Transform* parent = nullptr);

    /// Calls the component's `Awake` at once if the object is active.
    template <class T, class... A> Ref<T> AddComponent(A&&... arguments) {
        auto component = New<T>(std::forward<A>(arguments)...);
        Attach(component, Component::CallsOf<T>());
        return component;
    }

    /// T may be any class or interface. Returns an empty reference when no component matches.
    template <class T> Ref<T> GetComponent() const;
    template <class T> std::vector<Ref<T>> GetComponents() const;
    /// These search the object itself too, and skip inactive objects unless `includeInactive` is set.
    template <class T> Ref<T> GetComponentInParent(bool includeInactive = false) const;
    template <class T> Ref<T> GetComponentInChildren(bool includeInactive = false) const;
    /// Parents before their children.
    template <class T> std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const;

    Transform& GetTransform() const { return *transform_; }
    void SetActive(bool active);
    bool IsActiveSelf() const { return active_; }
    /// Whether the object and all its ancestors are active.
    bool IsActiveInHierarchy() const;
    bool IsDestroyed() const override;

    int Layer() const { return layer_; }
    /// Doesn't change the children. Throws `ArgumentRangeError` outside 0 to 31.
    void SetLayer(int layer);
    /// The scene of the object's root.
    Ref<Scene> GetScene() const;

    /// Whether a running component overrides the call.
    bool Receives(Component::Call call) const { return NextReceiver(call, 0, attachCount_); }
    /// Runs `invoke(component)` for each running component that overrides the call, in component order, without allocating.
    /// Logs exceptions. The calls may add and destroy components; added ones are not visited.
    template <class Invoke> void Notify(Component::Call call, Invoke&& invoke) const;

    /// Calls `OnMessage` on every component if the object is active. No receiver is required.
    void SendMessage(std::string_view message, const std::any& value = {});

protected:
    void OnDestroyRequested() override { transform_->MarkTreeChanged(); }
    void TearDown() override;

private:
    friend class Component;
    friend class SceneManager;
    friend class Transform;
    friend class World;
    GameObject* Parent() const { return transform_->parent_ ? transform_->parent_->gameObject_ : nullptr; }
    void Attach(const Ref<Component>& component, std::uint32_t calls);
    void Detach(Component& component);
    /// Appends the components of the object and its descendants, parents first.
    void CollectComponents(std::vector<Component*>& components) const;
    void RefreshComponentStates();
    void MarkDestroyed();
    void NotifyHierarchyChanged() const;
    /// Returns the first receiver of the call whose attach order is above `after` and at most `last`, or null.
    Component* NextReceiver(Component::Call call, std::uint32_t after, std::uint32_t last) const;
    /// Visits the components of the type until the visitor returns true; returns whether it did.
    template <class T, class Visit> bool Search(bool recursive, bool includeInactive, Visit&& visit) const;

    std::vector<Ref<Component>> components_;
    Ref<Transform> transform_;
    Ref<Scene> scene_;   ///< valid while the object is a root
    std::uint32_t attachCount_ = 0;
    int layer_ = 0;
    bool active_ = true;
};

template <class Invoke> void GameObject::Notify(Component::Call call, Invoke&& invoke) const {
    auto last = attachCount_;
    for (auto receiver = NextReceiver(call, 0, last); receiver; receiver = NextReceiver(call, receiver->attachOrder_, last))
        Debug::Contain(typeid(*receiver), [&] { invoke(*receiver); });
}

template <class T, class Visit> bool GameObject::Search(bool recursive, bool includeInactive, Visit&& visit) const {
    if (!active_ && !includeInactive) return false;
    for (auto& component : components_)
        if (auto found = dynamic_cast<T*>(component.Get()); found && component->state_ == State::Alive && visit(found)) return true;
    if (!recursive) return false;
    for (auto& child : transform_->children_)
        if (child->state_ == State::Alive && child->template Search<T>(true, includeInactive, visit)) return true;
    return false;
}

template <class T> Ref<T> GameObject::GetComponent() const {
    Ref<T> found;
    Search<T>(false, true, [&](T* component) {
        found = component;
        return true;
    });
    return found;
}
template <class T> std::vector<Ref<T>> GameObject::GetComponents() const {
    std::vector<Ref<T>> found;
    Search<T>(false, true, [&](T* component) {
        found.emplace_back(component);
        return false;
    });
    return found;
}
template <class T> Ref<T> GameObject::GetComponentInParent(bool includeInactive) const {
    Ref<T> found;
    for (auto object = this; object && !found; object = object->Parent())
        object->Search<T>(false, includeInactive, [&](T* component) {
            found = component;
            return true;
        });
    return found;
}
template <class T> Ref<T> GameObject::GetComponentInChildren(bool includeInactive) const {
    Ref<T> found;
    Search<T>(true, includeInactive, [&](T* component) {
        found = component;
        return true;
    });
    return found;
}
template <class T> std::vector<Ref<T>> GameObject::GetComponentsInChildren(bool includeInactive) const {
    std::vector<Ref<T>> found;
    Search<T>(true, includeInactive, [&](T* component) {
        found.emplace_back(component);
        return false;
    });
    return found;
}

}
