#pragma once
#include "base/Map.h"
#include "engine/scene/GameObject.h"
#include <functional>
#include <string>
#include <string_view>

namespace engine {

/// A world's scenes, `World::scenes`: those that can be loaded by name, and those that exist side by side. Main thread only.
/// The default scene is active at first and can't be unloaded.
class SceneManager {
public:
    /// Creates the objects of a scene in the current world.
    using Builder = std::function<void()>;

    /// Throws DuplicateKeyError when the name is taken.
    void Register(std::string name, Builder builder);
    /// Replaces the objects of all scenes at the start of the next frame; root objects with `staysForNextScene` survive.
    /// Of several requests before that frame, the last one wins. Throws KeyNotFoundError for an unknown name.
    void LoadScene(std::string_view name);

    /// Creates an empty scene beside the others.
    Ref<Scene> CreateScene(std::string name, ScenePhysics physics = ScenePhysics::Shared);
    /// The scene that new root objects join.
    const Ref<Scene>& GetActiveScene() const { return active_; }
    /// Throws `ArgumentError` for an unloaded scene.
    void SetActiveScene(const Ref<Scene>& scene);
    /// Moves a root object with its descendants. Throws `ArgumentError` for a child or an unloaded scene.
    void MoveGameObjectToScene(GameObject& root, const Ref<Scene>& scene);
    /// Destroys the scene's objects as `Object::Destroy` does. If the scene was active, the default scene becomes active.
    void UnloadScene(const Ref<Scene>& scene);

private:
    friend class World;
    /// Carries out the latest request, if any. An exception from the builder is logged.
    void LoadPending();

    game::Map<std::string, Builder> builders_;
    Builder pending_;
    const Ref<Scene> default_ = New<Scene>("Default", ScenePhysics::Shared);
    Ref<Scene> active_ = default_;
};

}
