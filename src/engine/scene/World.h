#pragma once
#include "engine/scene/Coroutines.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/Time.h"
#include "engine/system/Application.h"
#include "engine/system/LogBook.h"
#include "engine/system/PlayerPrefs.h"
#include <thread>

namespace engine {

/// Everything that runs: the scene objects, their time, the log, the preferences. One is current at a time; a test makes a fresh one.
/// The thread that makes it is the main thread: scene objects are made, changed and destroyed there alone.
class World {
public:
    explicit World(Application application = Application::OfTheUser());
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    /// Quits, then disables and destroys what is left.
    ~World();

    /// Throws when there is none.
    static World& Current();
    static World* Find() { return current_; }

    /// One frame that took so many real seconds: starts, fixed steps, updates, late updates, and the end of what was destroyed.
    void RunFrame(float seconds);
    void RunFrames(int count, float seconds);

    /// The objects at the top of the scene, in order.
    const std::vector<Ref<GameObject>>& RootObjects() const { return roots_; }
    /// Destroys the scene at the end of the frame, apart from the objects at its top that stay for the next one.
    void UnloadScene();

    /// Without focus the game is paused, unless it runs in the background.
    void SetFocused(bool focused);
    /// While it is paused no frame runs.
    void SetPaused(bool paused);
    /// Tells every component, inside a frame when that ends.
    void Quit();

    bool IsMainThread() const { return std::this_thread::get_id() == mainThread_; }
    /// Throws on any other thread.
    void RequireMainThread() const;

    Application application;
    LogBook log;
    Clock clock;
    std::uint64_t randomState = 1;
    PlayerPrefs playerPrefs;
    SceneManager scenes;

private:
    friend class Component;
    friend class GameObject;
    friend class Object;
    friend class Transform;
    /// Who takes one of a frame's calls: started components, in the order of their starts.
    struct Takers {
        Component::FrameCall call;
        void (Component::*operation)();
        std::vector<Component*> components = {};
    };
    void StartWaiting();
    void Run(const Takers& takers);
    void Tell(const std::function<void(Component&)>& message);
    void Sweep();

    static inline World* current_ = nullptr;
    World* const earlier_ = current_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    bool inFrame_ = false;
    bool paused_ = false;
    bool quitsAfterFrame_ = false;
    bool closing_ = false;

    std::vector<Ref<GameObject>> roots_;
    Coroutines coroutines_{clock};
    std::vector<Component*> awaitingStart_;
    Takers fixedUpdates_{Component::FixedUpdateCall, &Component::FixedUpdate};
    Takers updates_{Component::UpdateCall, &Component::Update};
    Takers lateUpdates_{Component::LateUpdateCall, &Component::LateUpdate};
    std::vector<Ref<Object>> condemned_;   ///< torn down when the frame ends
    std::vector<Ref<Object>> gone_;        ///< torn down; freed when the frame ends, since somebody in it may still be at work there
};

/// The first component of the type in the scene; empty without one.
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
