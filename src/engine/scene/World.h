#pragma once
#include "engine/scene/Coroutines.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"
#include "engine/system/Application.h"
#include "engine/system/LogBook.h"
#include "engine/system/PlayerPrefs.h"
#include <thread>

namespace engine {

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

    /// Runs one frame that took `seconds` of real time: starts, fixed steps, updates, late updates, pending destruction.
    void RunFrame(float seconds);
    void RunFrames(int count, float seconds);

    /// The objects without a parent, in sibling order.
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

private:
    friend class Component;
    friend class GameObject;
    friend class Object;
    friend class Transform;
    /// The started components that override one per-frame call, in start order.
    struct UpdateList {
        Component::FrameCall call;
        void (Component::*operation)();
        std::vector<Component*> components = {};
    };
    void RunPendingStarts();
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

    std::vector<Ref<GameObject>> roots_;
    Coroutines coroutines_{clock};
    std::vector<Component*> pendingStart_;
    UpdateList fixedUpdates_{Component::FixedUpdateCall, &Component::FixedUpdate};
    UpdateList updates_{Component::UpdateCall, &Component::Update};
    UpdateList lateUpdates_{Component::LateUpdateCall, &Component::LateUpdate};
    std::vector<Ref<Object>> pendingDestroy_;   ///< torn down when the frame ends
    std::vector<Ref<Object>> pendingFree_;      ///< torn down, but kept until the frame ends: their methods may still be on the stack
};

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
