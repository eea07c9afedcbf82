#pragma once
#include "core/ContextBehaviour.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "ui/kit/Box.h"

namespace game {

/// A real game with an empty tank, and a canvas that nothing draws: for measuring what panels cost apart from that.
struct UndrawnTank : TankFixture {
    UndrawnTank() {
        canvas->AddComponent<engine::RectTransform>();
        canvas->AddComponent<engine::Canvas>();
        canvas->AddComponent<ContextBehaviour>()->SetContext(services);
    }
    void RunFrames(int frames = 1) { world.RunFrames(frames, 1 / 60.0f); }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    Ref<engine::GameObject> canvas = New<engine::GameObject>("Canvas");
    Ref<ITank> tank = EmptyTank();
};

}
