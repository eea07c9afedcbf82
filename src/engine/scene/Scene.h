#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <string>

namespace engine {

enum class ScenePhysics : std::uint8_t {
    Shared,   ///< the bodies join the default physics scene
    Own,      ///< the bodies are in a physics scene of their own, which only the game's code steps
};

/// A group of root objects with their descendants. Updates, cameras and sound span all scenes. Created by `SceneManager`.
class Scene : public virtual game::Shared {
public:
    const std::string name;
    const ScenePhysics physics;

    Scene(std::string name, ScenePhysics physics) : name(std::move(name)), physics(physics) {}
    bool IsLoaded() const { return loaded_; }

private:
    friend class SceneManager;
    bool loaded_ = true;
};

}
