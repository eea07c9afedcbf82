#pragma once
#include "rendering/stock/RenderStock.h"
#include "support/Picture.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/SceneTest.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/dressing/stock/DressingStock.h"
#include "world/ground/stock/GroundStock.h"
#include "world/items/stock/ItemStock.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"
#include "world/rooms/stock/RoomStock.h"
#include "world/walls/stock/WallStock.h"

namespace game {

/// A fixture with a whole world that shows nothing yet, and draws nothing until `StartDrawing`. Any error in the log fails the test.
struct WorldFixture : SceneTest {
    explicit WorldFixture(Ref<ICreatureFactory> creatureFactory = {}) {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        RenderStock::AddToScene(RenderQuality::Small);
        GroundStock::AddToScene(RenderQuality::Small);
        RoomStock::AddToScene(RenderQuality::Small);
        WallStock::AddToScene(RenderQuality::Small);
        DressingStock::AddToScene(RenderQuality::Small);
        ItemStock::AddToScene(RenderQuality::Small);
        manager = CreateWorld(shell, std::move(creatureFactory));
        manager->Reflections().SetReflectionResolution(64);
    }
    ~WorldFixture() override {
        for (auto& entry : world.log.Entries()) {
            auto isExpected = !expectedError.empty() && entry.text.find(expectedError) != std::string::npos;
            if (entry.kind == engine::LogKind::Error && !isExpected) ADD_FAILURE() << "Logged error: " << entry.text;
        }
    }

    void RunFrames(int count = 1) {
        for (int frame = 0; frame < count; ++frame) {
            world.RunFrame(0.02f);
            shell->Advance();
        }
    }
    /// Shows the source, and runs the frames that its assets need to arrive.
    SceneHost& Show(const Ref<ISceneSource>& source = New<PlainSceneSource>()) {
        manager->ShowSource(source);
        RunFrames(4);
        return *manager->CurrentHost();
    }

    /// Gives the world a screen. Call it before `Show`: what was rendered earlier is empty.
    void StartDrawing(int width = 64, int height = 48) {
        world.drawMode = engine::DrawMode::OnRequest;
        engine::GraphicsSystem::Current().ResizeScreen(width, height);
    }
    /// Runs one frame in which the cameras draw, and returns the screen.
    engine::Picture DrawFrame() {
        world.RequestDrawnFrame();
        RunFrames();
        return engine::Picture::OfScreen();
    }

    Ref<PlainShell> shell = New<PlainShell>();
    Ref<WorldManager> manager;
    std::string expectedError;   ///< logged errors that contain this text don't fail the test
};

}
