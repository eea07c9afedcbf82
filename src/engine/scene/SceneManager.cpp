#include "engine/scene/SceneManager.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace engine {

void SceneManager::Register(std::string name, Builder builder) { builders_.Add(std::move(name), std::move(builder)); }

void SceneManager::LoadScene(std::string_view name) {
    World::Current().RequireMainThread();
    auto builder = builders_.TryGetValue(name);
    if (!builder) throw game::KeyNotFoundError("There is no scene named \"" + std::string(name) + "\".");
    pending_ = *builder;
}

void SceneManager::LoadPending() {
    if (!pending_) return;
    auto build = std::exchange(pending_, nullptr);
    auto& world = World::Current();
    world.UnloadScene();
    // the old components get OnDestroy now, before the new ones get Awake
    auto roots = world.RootObjects();
    for (auto& root : roots)
        if (!Alive(root)) Object::DestroyImmediate(root);
    Debug::Contain(typeid(SceneManager), build);
}

}
