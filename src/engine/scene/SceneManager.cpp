/*
 * Keeps builders for named scenes and tracks the active scene. `LoadScene` only stores a builder;
 * `LoadPending` later clears the old objects and runs it. The other methods act at once on scenes
 * that exist side by side.
 */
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

static void RequireLoaded(const Scene& scene) {
    if (!scene.IsLoaded()) throw game::ArgumentError("The scene is unloaded.");
}

Ref<Scene> SceneManager::CreateScene(std::string name, ScenePhysics physics) { return New<Scene>(std::move(name), physics); }

void SceneManager::SetActiveScene(const Ref<Scene>& scene) {
    RequireLoaded(*scene);
    active_ = scene;
}

void SceneManager::MoveGameObjectToScene(GameObject& root, const Ref<Scene>& scene) {
    RequireLoaded(*scene);
    if (root.Parent()) throw game::ArgumentError("Only a root object can move to another scene.");
    if (root.scene_ == scene) return;
    // Descendants need no update, because `scene_` counts only on a root.
    root.scene_ = scene;
    root.NotifyHierarchyChanged();
}

void SceneManager::UnloadScene(const Ref<Scene>& scene) {
    if (scene == default_) throw game::ArgumentError("The default scene can't be unloaded.");
    // Cleared before the roots are destroyed, so from here on the scene is refused as the active
    // one and as a move target.
    scene->loaded_ = false;
    for (auto& root : World::Current().RootObjects())
        if (root->scene_ == scene) Object::Destroy(root);
    if (active_ == scene) active_ = default_;
}

void SceneManager::LoadPending() {
    if (!pending_) return;
    // Empties `pending_` before the builder runs, so a `LoadScene` call made by the builder stays
    // queued for the next `LoadPending`.
    auto build = std::exchange(pending_, nullptr);
    auto& world = World::Current();
    world.UnloadScene();
    active_ = default_;
    // the old components get OnDestroy now, before the new ones get Awake
    auto roots = world.RootObjects();
    for (auto& root : roots)
        if (!Alive(root)) Object::DestroyImmediate(root);
    Debug::Contain(typeid(SceneManager), build);
}

}
