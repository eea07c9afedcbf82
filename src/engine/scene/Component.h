#pragma once
#include "engine/scene/Coroutine.h"
#include <any>
#include <string_view>

namespace engine {

class GameObject;
class Transform;

/// A part of a scene object, created by `GameObject::AddComponent`. The engine makes its calls in this order:
/// awake, enabled, start before the first frame; fixed steps, update, late update; disabled, destroyed.
/// An exception from a call is logged and the frame continues.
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

    /// Both throw `NullReferenceError` once the component is torn down.
    GameObject& GetGameObject() const;
    Transform& GetTransform() const;
    bool IsDestroyed() const override;

    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return running_; }
    /// Whether `Start` was called, or is being called; never true for a class that overrides no per-frame call.
    bool HasStarted() const { return started_; }

    /// Runs the first step at once. Logs an error and returns an empty reference when the scene object is inactive.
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

    void RefreshState();
    void Disable();
    void CallOnDestroy();

    GameObject* gameObject_ = nullptr;
    std::uint8_t calls_ = 0;   ///< the calls that the class overrides
    bool enabled_ = true;
    bool awake_ = false;
    bool running_ = false;
    bool startPending_ = false;
    bool started_ = false;
    bool hasCoroutines_ = false;
};

/// Returns the calls that T or one of its bases overrides.
template <class T> constexpr std::uint8_t Component::CallsOf() {
    // a private override fails the check too, so it counts as overridden
    using Inherited = void (Component::*)();
    std::uint8_t calls = StartCall | FixedUpdateCall | UpdateCall | LateUpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::Start), Inherited>; }) calls &= ~StartCall;
    if constexpr (requires { requires std::same_as<decltype(&T::FixedUpdate), Inherited>; }) calls &= ~FixedUpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::Update), Inherited>; }) calls &= ~UpdateCall;
    if constexpr (requires { requires std::same_as<decltype(&T::LateUpdate), Inherited>; }) calls &= ~LateUpdateCall;
    return calls;
}

}
