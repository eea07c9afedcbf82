#pragma once
#include "engine/scene/Component.h"
#include <string>

namespace game {

/// Loads a scene shortly after the component starts, so that the current scene is shown first.
class DelayedSceneLoader final : public engine::Component {
public:
    explicit DelayedSceneLoader(std::string sceneName) : sceneName_(std::move(sceneName)) {}

    void Start() override { LoadAfterDelay(); }
    /// Starts and returns a coroutine that waits half a second of game time, then loads the scene. An unknown name is logged.
    Ref<engine::Coroutine> LoadAfterDelay();

private:
    std::string sceneName_;
};

}
