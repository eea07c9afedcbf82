#pragma once
#include "engine/scene/GameObject.h"

namespace engine {

/// The scenes of the current world. Every world has a default scene, which is active at first and can't be unloaded.
class SceneManager {
public:
    static Ref<Scene> CreateScene(std::string name, ScenePhysics physics = ScenePhysics::Shared);
    /// The scene that new root objects join.
    static Ref<Scene> GetActiveScene();
    /// Throws `ArgumentError` for an unloaded scene.
    static void SetActiveScene(const Ref<Scene>& scene);
    /// Moves a root object with its descendants. Throws `ArgumentError` for a child or an unloaded scene.
    static void MoveGameObjectToScene(GameObject& root, const Ref<Scene>& scene);
    /// Destroys the scene's objects as `Object::Destroy` does. If the scene was active, the default scene becomes active.
    static void UnloadScene(const Ref<Scene>& scene);
};

}
