#pragma once
#include "core/ServiceContainer.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

namespace game {

/// A fixture with a fresh world for each test, and a service container that outlives the world.
struct SceneTest : testing::Test {
    SceneTest() { world.log.SetPrinted(false); }
    template <class T, class... A> Ref<T> Add(A&&... arguments) {
        return New<engine::GameObject>()->AddComponent<T>(std::forward<A>(arguments)...);
    }

    TempFolder folder;
    ServiceContainer services;
    engine::World world{engine::Application::Below(folder.path)};
};

}
