#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace engine {

World::World(Application application)
    : application(std::move(application)), playerPrefs(this->application.persistentDataPath / "preferences") {
    current_ = this;
    playerPrefs.Load();
}

World::~World() {
    Quit();
    closing_ = true;
    do {   // more than once when a last call takes something out of its parent, or an object's end destroys another
        for (auto& root : roots_) Object::Destroy(root);
        Sweep();
    } while (!roots_.empty() || !condemned_.empty());
    current_ = earlier_;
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
    if (paused_) return;
    inFrame_ = true;
    clock.BeginFrame(seconds);
    scenes.LoadPending();
    StartWaiting();
    while (clock.NextFixedStep()) {
        Run(fixedUpdates_);
        coroutines_.Resume(Wait::Until::FixedStep);
    }
    Run(updates_);
    coroutines_.Resume(Wait::Until::Update);
    Run(lateUpdates_);
    coroutines_.Resume(Wait::Until::FrameEnd);
    Sweep();
    inFrame_ = false;
    if (quitsAfterFrame_) Quit();
}

void World::RunFrames(int count, float seconds) {
    for (int i = 0; i < count; ++i) RunFrame(seconds);
}

void World::StartWaiting() {
    // a start may let others begin to run: they start in the same frame
    for (std::size_t i = 0; i < awaitingStart_.size(); ++i) {
        auto component = awaitingStart_[i];
        component->awaitsStart_ = false;
        if (!component->running_ || component->IsDestroyed()) continue;
        component->started_ = true;
        for (auto takers : {&fixedUpdates_, &updates_, &lateUpdates_})
            if (component->calls_ & takers->call) takers->components.push_back(component);
        Debug::Contain(typeid(*component), [component] { component->Start(); });
    }
    awaitingStart_.clear();
}

void World::Run(const Takers& takers) {
    for (auto component : takers.components)
        if (component->running_ && (condemned_.empty() || !component->IsDestroyed()))
            Debug::Contain(typeid(*component), [&] { (component->*takers.operation)(); });
}

void World::Tell(const std::function<void(Component&)>& message) {
    std::vector<Component*> components;
    for (auto& root : roots_) root->Gather(components);
    for (auto component : components)
        if (component->running_) Debug::Contain(typeid(*component), [&] { message(*component); });
}

void World::Sweep() {
    while (!condemned_.empty())
        for (auto& object : std::exchange(condemned_, {})) object->End();

    auto isGone = [](Component* component) { return component->IsDestroyed(); };
    std::erase_if(awaitingStart_, isGone);
    for (auto takers : {&fixedUpdates_, &updates_, &lateUpdates_}) std::erase_if(takers->components, isGone);
    coroutines_.Sweep();
    std::exchange(gone_, {}).clear();
}

void World::UnloadScene() {
    for (auto& root : roots_)
        if (!root->staysForNextScene) Object::Destroy(root);
}

void World::SetFocused(bool focused) {
    if (std::exchange(application.isFocused, focused) == focused) return;
    Tell([=](Component& component) { component.OnApplicationFocus(focused); });
    SetPaused(!focused && !application.runsInBackground);
}

void World::SetPaused(bool paused) {
    if (std::exchange(paused_, paused) != paused) Tell([=](Component& component) { component.OnApplicationPause(paused); });
}

void World::Quit() {
    quitsAfterFrame_ = inFrame_;
    if (inFrame_ || std::exchange(application.isQuitting, true)) return;
    Tell([](Component& component) { component.OnApplicationQuit(); });
    playerPrefs.Save();
}

}
