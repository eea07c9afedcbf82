#include "core/DelayedSceneLoader.h"
#include "engine/scene/World.h"

namespace game {

static constexpr float DelaySeconds = 0.5f;

Ref<engine::Coroutine> DelayedSceneLoader::LoadAfterDelay() {
    return StartCoroutine([this, hasWaited = false]() mutable {
        if (!hasWaited) {
            hasWaited = true;
            return engine::Wait::Seconds(DelaySeconds);
        }
        engine::World::Current().scenes.LoadScene(sceneName_);
        return engine::Wait::Done();
    });
}

}
