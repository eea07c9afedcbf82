#include "engine/scene/SceneManager.h"
#include "engine/scene/World.h"

namespace engine {

static World& WorldOnMainThread() {
    auto& world = World::Current();
    world.RequireMainThread();
    return world;
}

static void RequireLoaded(const Scene& scene) {
    if (!scene.IsLoaded()) throw game::ArgumentError("The scene is unloaded.");
}

Ref<Scene> SceneManager::CreateScene(std::string name, ScenePhysics physics) { return New<Scene>(std::move(name), physics); }

Ref<Scene> SceneManager::GetActiveScene() { return WorldOnMainThread().activeScene_; }

void SceneManager::SetActiveScene(const Ref<Scene>& scene) {
    RequireLoaded(*scene);
    WorldOnMainThread().activeScene_ = scene;
}

void SceneManager::MoveGameObjectToScene(GameObject& root, const Ref<Scene>& scene) {
    World::Current().RequireMainThread();
    RequireLoaded(*scene);
    if (root.Parent()) throw game::ArgumentError("Only a root object can move to another scene.");
    if (root.scene_ == scene) return;
    root.scene_ = scene;
    root.NotifyHierarchyChanged();
}

void SceneManager::UnloadScene(const Ref<Scene>& scene) {
    auto& world = WorldOnMainThread();
    if (scene == world.defaultScene_) throw game::ArgumentError("The default scene can't be unloaded.");
    scene->loaded_ = false;
    for (auto& root : world.roots_)
        if (root->scene_ == scene) Object::Destroy(root);
    if (world.activeScene_ == scene) world.activeScene_ = world.defaultScene_;
}

}
