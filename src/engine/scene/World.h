#pragma once
#include "engine/scene/Coroutines.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Time.h"
#include "engine/scene/WorldSystem.h"
#include "engine/system/Application.h"
#include "engine/system/LogBook.h"
#include "engine/system/PlayerPrefs.h"
#include "engine/system/QualitySettings.h"
#include <array>
#include <memory>
#include <thread>

namespace engine {

/// Whether a world produces images. Cameras cull and make their calls in every mode.
enum class DrawMode : std::uint8_t {
    Off,          ///< nothing is drawn and no context is opened; render textures read as zero
    OnRequest,    ///< explicit renders, blits and dispatches draw; enabled cameras only after `World::RequestDrawnFrame`
    EveryFrame,   ///< enabled cameras draw in every frame too
};

/// Owns the scene objects, the clock, the log and the preferences. One world is current at a time; each test creates its own.
/// The creating thread is the main thread: scene objects are created, changed and destroyed only there.
class World {
public:
    explicit World(Application application = Application::OfTheUser());
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    /// Quits, then disables and destroys the remaining scene objects.
    ~World();

    /// Throws `NullReferenceError` when no world exists.
    static World& Current();
    static World* Find() { return current_; }

    /// Runs one frame that took `seconds` of real time. The folder's README lists its phases.
    void RunFrame(float seconds);
    void RunFrames(int count, float seconds);

    /// Returns the system, creating it at first use. Main thread only.
    template <class T> T& GetSystem();
    /// Returns null if the system has not been used yet or is already destroyed.
    template <class T> T* FindSystem() const { return static_cast<T*>(systems_[std::size_t(T::Slot)].get()); }

    /// Makes the enabled cameras draw in the next render phase, under `DrawMode::OnRequest`.
    void RequestDrawnFrame() { frameRequested_ = true; }
    /// Whether the enabled cameras draw in the current render phase. False outside that phase.
    bool DrawsThisFrame() const { return drawsThisFrame_; }
    /// Calls `OnRenderObject` on the started components. A camera does so after it has drawn its renderers.
    void CallRenderObjects() { Run(renderObjects_); }

    /// The objects without a parent, of all scenes, in sibling order.
    const std::vector<Ref<GameObject>>& RootObjects() const { return roots_; }
    /// Destroys all root objects at the end of the frame, except those marked `staysForNextScene`.
    void UnloadScene();

    /// Losing focus pauses the game, unless it runs in the background.
    void SetFocused(bool focused);
    /// `RunFrame` does nothing while the world is paused.
    void SetPaused(bool paused);
    /// Notifies every component and saves the preferences. Inside a frame this is deferred to the frame's end.
    void Quit();

    bool IsMainThread() const { return std::this_thread::get_id() == mainThread_; }
    /// Throws `MainThreadRequiredException` on any other thread.
    void RequireMainThread() const;

    Application application;
    LogBook log;
    Clock clock;
    std::uint64_t randomState = 1;
    PlayerPrefs playerPrefs;
    SceneManager scenes;
    QualitySettings quality;
    DrawMode drawMode = DrawMode::Off;

private:
    friend class Component;
    friend class GameObject;
    friend class Object;
    friend class Transform;
    /// The started components that override one per-frame call, in start order.
    struct UpdateList {
        Component::Call call;
        void (Component::*operation)();
        std::vector<Component*> components = {};
    };
    std::array<UpdateList*, 4> UpdateLists() { return {&fixedUpdates_, &updates_, &lateUpdates_, &renderObjects_}; }
    void RunPendingStarts();
    void RunSystems(void (WorldSystem::*phase)());
    void Render();
    void DestroySystems();
    void Run(const UpdateList& list);
    void Broadcast(const std::function<void(Component&)>& message);
    void DestroyPending();

    static inline World* current_ = nullptr;
    World* const previous_ = current_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    bool inFrame_ = false;
    bool paused_ = false;
    bool quitsAfterFrame_ = false;
    bool closing_ = false;
    bool frameRequested_ = false;
    bool drawsThisFrame_ = false;

    std::array<std::unique_ptr<WorldSystem>, std::size_t(SystemSlot::Count)> systems_;
    std::vector<Ref<GameObject>> roots_;
    Coroutines coroutines_{clock};
    std::vector<Component*> pendingStart_;
    UpdateList fixedUpdates_{Component::FixedUpdateCall, &Component::FixedUpdate};
    UpdateList updates_{Component::UpdateCall, &Component::Update};
    UpdateList lateUpdates_{Component::LateUpdateCall, &Component::LateUpdate};
    UpdateList renderObjects_{Component::RenderObjectCall, &Component::OnRenderObject};
    std::vector<Ref<Object>> pendingDestroy_;   ///< torn down when the frame ends
    std::vector<Ref<Object>> pendingFree_;      ///< torn down, but kept until the frame ends: their methods may still be on the stack
};

template <class T> T& World::GetSystem() {
    if (auto system = FindSystem<T>()) return *system;
    RequireMainThread();
    systems_[std::size_t(T::Slot)] = std::make_unique<T>();
    return *FindSystem<T>();
}

/// Returns the first component of the type in the scene, or an empty reference.
template <class T> Ref<T> FindObjectOfType(bool includeInactive = false) {
    for (auto& root : World::Current().RootObjects())
        if (auto found = Alive(root) ? root->GetComponentInChildren<T>(includeInactive) : nullptr) return found;
    return {};
}
template <class T> std::vector<Ref<T>> FindObjectsOfType(bool includeInactive = false) {
    std::vector<Ref<T>> all;
    for (auto& root : World::Current().RootObjects()) {
        if (!Alive(root)) continue;
        auto found = root->GetComponentsInChildren<T>(includeInactive);
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

}
