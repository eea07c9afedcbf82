#pragma once
#include "base/Map.h"
#include <functional>
#include <string>
#include <string_view>

namespace engine {

/// The scenes that can be loaded by name. Each world has one, `World::scenes`. Main thread only.
class SceneManager {
public:
    /// Creates the objects of a scene in the current world.
    using Builder = std::function<void()>;

    /// Throws DuplicateKeyError when the name is taken.
    void Register(std::string name, Builder builder);
    /// Replaces the current scene at the start of the next frame; root objects with `staysForNextScene` survive.
    /// Of several requests before that frame, the last one wins. Throws KeyNotFoundError for an unknown name.
    void LoadScene(std::string_view name);

private:
    friend class World;
    /// Carries out the latest request, if any. An exception from the builder is logged.
    void LoadPending();

    game::Map<std::string, Builder> builders_;
    Builder pending_;
};

}
