/*
 * Drives the game frame by frame and tears it down at the end. RunFrame advances the clock, then
 * hands control in a fixed order to the systems, the component lists and the coroutines. A
 * component waits in pendingStart_ until RunPendingStarts enters it in the lists of the calls it
 * overrides. Destruction is deferred too: DestroyPending tears down what has gathered in
 * pendingDestroy_, then removes the raw pointers to dead components before it frees them.
 */
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include "engine/system/Memory.h"
#include <algorithm>

namespace engine {

World::World(Application application)
    : application(std::move(application)), playerPrefs(this->application.persistentDataPath / "preferences") {
    Memory::KeepFreed();
    // Must precede the loading of the preferences, so that an error about a damaged file reaches
    // this world's log.
    current_ = this;
    playerPrefs.Load();
}

World::~World() {
    Quit();
    closing_ = true;
    do {   // repeats when an OnDestroy reparents an object or destroys another
        for (auto& root : roots_) Object::Destroy(root);
        DestroyPending();
    } while (!roots_.empty() || !pendingDestroy_.empty());
    DestroySystems();
    // A world created while another was current hands over to that one again, so nested worlds
    // must end in the reverse order of their creation.
    current_ = previous_;
}

void World::DestroySystems() {
    auto exists = [](auto& system) { return system != nullptr; };
    // searches again each time: releasing one system's objects may create another system
    while (std::any_of(systems_.begin(), systems_.end(), exists)) {
        // With Graphics, Physics and Audio in use, Audio goes first. If the release of Physics
        // then creates Audio anew, Audio goes again before Graphics.
        std::find_if(systems_.rbegin(), systems_.rend(), exists)->reset();
        DestroyPending();
    }
}

World& World::Current() {
    if (!current_) throw game::NullReferenceError("There is no world.");
    return *current_;
}

void World::RequireMainThread() const {
    if (!IsMainThread()) throw game::MainThreadRequiredException();
}

void World::RunFrame(float seconds) {
    RequireMainThread();
    if (inFrame_) throw game::InvalidOperationError("A frame is running already.");
    // The clock stands still while paused, and pending starts and destructions wait as well.
    if (paused_) return;
    inFrame_ = true;
    clock.BeginFrame(seconds);
    RunSystems(&WorldSystem::OnFrameBegin);
    scenes.LoadPending();
    RunPendingStarts();
    while (clock.NextFixedStep()) {
        Run(fixedUpdates_);
        RunSystems(&WorldSystem::OnFixedStep);
        coroutines_.Resume(Wait::Until::FixedStep);
    }
    RunSystems(&WorldSystem::OnBeforeUpdate);
    Run(updates_);
    coroutines_.Resume(Wait::Until::Update);
    Run(lateUpdates_);
    RunSystems(&WorldSystem::OnAfterLateUpdate);
    Render();
    coroutines_.Resume(Wait::Until::FrameEnd);
    DestroyPending();
    RunSystems(&WorldSystem::OnFrameEnd);
    inFrame_ = false;
    // With inFrame_ cleared, this call carries out the quit that a call during the frame only
    // noted.
    if (quitsAfterFrame_) Quit();
}

void World::RunFrames(int count, float seconds) {
    for (int i = 0; i < count; ++i) RunFrame(seconds);
}

void World::RunPendingStarts() {
    // by index: a Start may enable further components, which start in the same frame
    for (std::size_t i = 0; i < pendingStart_.size(); ++i) {
        // Copied, because a Start that enables further components can make the vector reallocate.
        auto component = pendingStart_[i];
        component->startPending_ = false;
        if (!component->running_ || component->IsDestroyed()) continue;
        component->started_ = true;
        // Entered before Start is called, so a component whose Start throws still gets its
        // updates.
        for (auto list : UpdateLists())
            if (component->calls_ & list->call) list->components.push_back(component);
        Debug::Contain(typeid(*component), [component] { component->Start(); });
    }
    pendingStart_.clear();
}

void World::Run(const UpdateList& list) {
    for (auto component : list.components)
        if (component->running_ && (pendingDestroy_.empty() || !component->IsDestroyed()))
            Debug::Contain(typeid(*component), [&] { (component->*list.operation)(); });
}

void World::RunSystems(void (WorldSystem::*phase)()) {
    // A system created during a phase still takes part in it if its slot lies further on,
    // otherwise from the next phase.
    for (auto& slot : systems_)
        if (auto system = slot.get()) Debug::Contain(typeid(*system), [&] { (system->*phase)(); });
}

void World::Render() {
    // Taken before the systems run: a request made while rendering counts for the next frame.
    auto requested = std::exchange(frameRequested_, false);
    drawsThisFrame_ = drawMode == DrawMode::EveryFrame || (drawMode == DrawMode::OnRequest && requested);
    RunSystems(&WorldSystem::OnRender);
    drawsThisFrame_ = false;
}

void World::Broadcast(const std::function<void(Component&)>& message) {
    // Collected first, because a message may add or move objects and so change roots_ during the
    // loop.
    std::vector<Component*> components;
    for (auto& root : roots_) root->CollectComponents(components);
    for (auto component : components)
        if (component->running_) Debug::Contain(typeid(*component), [&] { message(*component); });
}

void World::DestroyPending() {
    // The list is moved out before the loop, so a teardown may queue further objects; the outer
    // loop then takes those.
    while (!pendingDestroy_.empty())
        for (auto& object : std::exchange(pendingDestroy_, {})) object->DestroyNow();

    if (!pendingFree_.empty()) {   // it holds every component that was torn down since the last call
        auto isDestroyed = [](Component* component) { return component->IsDestroyed(); };
        std::erase_if(pendingStart_, isDestroyed);
        for (auto list : UpdateLists()) std::erase_if(list->components, isDestroyed);
    }
    coroutines_.RemoveFinished();
    std::exchange(pendingFree_, {}).clear();
}

void World::UnloadScene() {
    for (auto& root : roots_)
        if (!root->staysForNextScene) Object::Destroy(root);
}

void World::SetFocused(bool focused) {
    if (application.isFocused == focused) return;
    application.isFocused = focused;
    Broadcast([=](Component& component) { component.OnApplicationFocus(focused); });
    SetPaused(!focused && !application.runsInBackground);
}

void World::SetPaused(bool paused) {
    if (paused_ != paused) {
        paused_ = paused;
        Broadcast([=](Component& component) { component.OnApplicationPause(paused); });
    }
}

void World::Quit() {
    quitsAfterFrame_ = inFrame_;
    if (inFrame_ || application.isQuitting) return;
    application.isQuitting = true;
    Broadcast([](Component& component) { component.OnApplicationQuit(); });
    // Saved after the broadcast, to include what components set in OnApplicationQuit.
    playerPrefs.Save();
}

}
