#pragma once
#include "engine/scene/Coroutine.h"
#include <any>
#include <string_view>

namespace engine {

class Collider;
class GameObject;
class RenderTexture;
class Transform;
struct Collision;

/// A part of a scene object, created by `GameObject::AddComponent`. The engine makes its calls in this order:
/// awake, enabled, start before the first frame; fixed steps, update, late update, render; disabled, destroyed.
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
    /// The scene object's layer has changed.
    virtual void OnLayerChanged() {}
    /// The scene object or one of its ancestors got another parent or moved to another scene.
    virtual void OnHierarchyChanged() {}

    // These four reach the components beside a camera, in each of its renders.
    virtual void OnPreCull() {}
    virtual void OnPreRender() {}
    virtual void OnPostRender() {}
    /// An image effect: must draw the source into the destination. An empty destination is the screen.
    virtual void OnRenderImage(const Ref<RenderTexture>& /*source*/, const Ref<RenderTexture>& /*destination*/) {}
    /// Reaches the components beside a renderer, for each camera that is about to draw it.
    virtual void OnWillRenderObject() {}
    /// Reaches every started component, after each camera has drawn its renderers. For immediate drawing.
    virtual void OnRenderObject() {}

    // These reach the components beside a collider or its body, after a physics step.
    virtual void OnCollisionEnter(const Collision& /*collision*/) {}
    virtual void OnCollisionStay(const Collision& /*collision*/) {}
    virtual void OnTriggerEnter(Collider& /*other*/) {}
    virtual void OnTriggerStay(Collider& /*other*/) {}
    virtual void OnTriggerExit(Collider& /*other*/) {}
    /// Reaches the components beside a particle system whose particles have hit `other`.
    virtual void OnParticleCollision(GameObject& /*other*/) {}

    /// One bit for each call that the engine makes only on classes that override it. See `GameObject::Notify`.
    enum Call : std::uint32_t {
        StartCall = 1 << 0,
        FixedUpdateCall = 1 << 1,
        UpdateCall = 1 << 2,
        LateUpdateCall = 1 << 3,
        LayerChangedCall = 1 << 4,
        HierarchyChangedCall = 1 << 5,
        PreCullCall = 1 << 6,
        PreRenderCall = 1 << 7,
        PostRenderCall = 1 << 8,
        RenderImageCall = 1 << 9,
        WillRenderObjectCall = 1 << 10,
        RenderObjectCall = 1 << 11,
        CollisionEnterCall = 1 << 12,
        CollisionStayCall = 1 << 13,
        TriggerEnterCall = 1 << 14,
        TriggerStayCall = 1 << 15,
        TriggerExitCall = 1 << 16,
        ParticleCollisionCall = 1 << 17,
    };

    /// `GetGameObject` and `GetTransform` throw `NullReferenceError` once the component is torn down.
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
    void OnDestroyRequested() override;
    void TearDown() override;

private:
    friend class GameObject;
    friend class World;
    static constexpr std::uint32_t CallsAfterStart = StartCall | FixedUpdateCall | UpdateCall | LateUpdateCall | RenderObjectCall;
    template <class T> static constexpr std::uint32_t CallsOf();
    /// Accepts only members of Component itself. Never called.
    template <std::same_as<Component> Owner, class Function> static void Inherited(Function Owner::*member);

    void RefreshState();
    void Disable();
    void CallOnDestroy();

    GameObject* gameObject_ = nullptr;
    std::uint32_t attachOrder_ = 0;   ///< rises along the scene object's components
    std::uint32_t calls_ = 0;         ///< the calls that the class overrides
    bool enabled_ = true;
    bool awake_ = false;
    bool running_ = false;
    bool startPending_ = false;
    bool started_ = false;
    bool hasCoroutines_ = false;
};

/// Returns the calls that T or one of its bases overrides.
template <class T> constexpr std::uint32_t Component::CallsOf() {
    // An inherited call is still a member of Component. A private override fails the check too, so it counts as overridden.
    std::uint32_t inherited = 0;
    // clang-format off
    if constexpr (requires { Inherited(&T::Start);               }) inherited |= StartCall;
    if constexpr (requires { Inherited(&T::FixedUpdate);         }) inherited |= FixedUpdateCall;
    if constexpr (requires { Inherited(&T::Update);              }) inherited |= UpdateCall;
    if constexpr (requires { Inherited(&T::LateUpdate);          }) inherited |= LateUpdateCall;
    if constexpr (requires { Inherited(&T::OnLayerChanged);      }) inherited |= LayerChangedCall;
    if constexpr (requires { Inherited(&T::OnHierarchyChanged);  }) inherited |= HierarchyChangedCall;
    if constexpr (requires { Inherited(&T::OnPreCull);           }) inherited |= PreCullCall;
    if constexpr (requires { Inherited(&T::OnPreRender);         }) inherited |= PreRenderCall;
    if constexpr (requires { Inherited(&T::OnPostRender);        }) inherited |= PostRenderCall;
    if constexpr (requires { Inherited(&T::OnRenderImage);       }) inherited |= RenderImageCall;
    if constexpr (requires { Inherited(&T::OnWillRenderObject);  }) inherited |= WillRenderObjectCall;
    if constexpr (requires { Inherited(&T::OnRenderObject);      }) inherited |= RenderObjectCall;
    if constexpr (requires { Inherited(&T::OnCollisionEnter);    }) inherited |= CollisionEnterCall;
    if constexpr (requires { Inherited(&T::OnCollisionStay);     }) inherited |= CollisionStayCall;
    if constexpr (requires { Inherited(&T::OnTriggerEnter);      }) inherited |= TriggerEnterCall;
    if constexpr (requires { Inherited(&T::OnTriggerStay);       }) inherited |= TriggerStayCall;
    if constexpr (requires { Inherited(&T::OnTriggerExit);       }) inherited |= TriggerExitCall;
    if constexpr (requires { Inherited(&T::OnParticleCollision); }) inherited |= ParticleCollisionCall;
    // clang-format on
    return ~inherited;
}

}
