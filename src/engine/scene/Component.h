#pragma once
#include "engine/scene/Coroutine.h"
#include <any>
#include <string_view>

namespace engine {

class GameObject;
class Transform;

/// A part of a scene object, made by `GameObject::AddComponent`. The engine makes its calls in this order:
/// awake, enabled, start before the first frame; fixed steps, update, late update; disabled, destroyed.
/// What a call throws goes into the log, and the frame goes on.
class Component : public Object {
public:
    /// Once, when the scene object is first active. Other components of the same object may still be missing.
    virtual void Awake() {}
    /// Each time the component begins to run: it is enabled and its scene object active.
    virtual void OnEnable() {}
    /// Once, before the first frame in which it runs.
    virtual void Start() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    /// Only after `Awake`.
    virtual void OnDestroy() {}
    virtual void OnApplicationFocus(bool /*hasFocus*/) {}
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnApplicationQuit() {}
    /// A message that was sent to the scene object by name.
    virtual void OnMessage(std::string_view /*name*/, const std::any& /*value*/) {}

    /// Both throw once the component is gone.
    GameObject& GetGameObject() const;
    Transform& GetTransform() const;
    bool IsDestroyed() const override;

    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return running_; }
    /// Whether `Start` was called, or is being called; never true for a class that takes none of a frame's calls.
    bool HasStarted() const { return started_; }

    /// Runs the first step at once. Empty, with a log entry, when the scene object isn't active.
    Ref<Coroutine> StartCoroutine(Coroutine::Step step, std::string name = {});
    void StopCoroutine(std::string_view name);
    void StopAllCoroutines();

protected:
    void TearDown() override;

private:
    friend class GameObject;
    friend class World;
    enum FrameCall : std::uint8_t { StartCall = 1, FixedUpdateCall = 2, UpdateCall = 4, LateUpdateCall = 8 };
    template <class T> static constexpr std::uint8_t CallsOf();

    void Settle();
    void Disable();
    void Finish();

    GameObject* gameObject_ = nullptr;
    std::uint8_t calls_ = 0;   ///< those frame calls that the class takes
    bool enabled_ = true;
    bool awake_ = false;
    bool running_ = false;
    bool awaitsStart_ = false;
    bool started_ = false;
    bool hasCoroutines_ = false;
};

/// A class takes those calls that it, or one between it and Component, overrides.
template <class T> constexpr std::uint8_t Component::CallsOf() {
    // an override that can't be named from here doesn't match either, and so is called
    using Unchanged = void (Component::*)();
    std::uint8_t calls = StartCall | FixedUpdateCall | UpdateCall | LateUpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::Start), Unchanged>; }) calls &= ~StartCall;
    if constexpr (requires { requires std::same_as<decltype(&T::FixedUpdate), Unchanged>; }) calls &= ~FixedUpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::Update), Unchanged>; }) calls &= ~UpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::LateUpdate), Unchanged>; }) calls &= ~LateUpdateCall;
    return calls;
}

}
