#pragma once
#include "rendering/stock/RenderStock.h"
#include "support/Picture.h"
#include "support/PlainSceneSource.h"
#include "support/SceneTest.h"
#include "world/CreateWorld.h"
#include "world/ICreatureFactory.h"
#include "world/WorldShell.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"

namespace game {

/// A shell without a screen. Its transitions advance only when `Advance` is called.
struct PlainShell : WorldShell {
    /// Covers the screen for the new transitions, and ends those that are ready.
    void Advance() {
        for (auto& transition : std::exchange(requested, {})) {
            transition.cover();
            loading.push_back(transition);
        }
        for (auto& transition : std::exchange(loading, {})) {
            if (transition.isReady()) transition.reveal();
            else loading.push_back(transition);
        }
    }

    int GetPointerOverUiCount() const override { return pointerOverUiCount; }
    engine::Vector2 GetPlacementPoint() const override { return pointer; }
    bool IsFrontViewOn() const override { return frontView; }
    bool IsNightModeOn() const override { return nightMode; }
    bool IsRoomDisplayOn() const override { return false; }
    bool IsGroundEditOn() const override { return false; }
    bool IsGroundBrushBlocked() const override { return groundBrushBlocked; }
    void RunTimedOperation(SceneTransition transition) override { requested.push_back(std::move(transition)); }
    void SaveBoolOptions() override { ++saveCount; }

    int pointerOverUiCount = 0;
    engine::Vector2 pointer;
    bool frontView = false;
    bool nightMode = false;
    bool groundBrushBlocked = false;
    int saveCount = 0;
    std::vector<SceneTransition> requested;
    std::vector<SceneTransition> loading;
};

/// A fixture with a whole world that shows nothing yet, and draws nothing until `StartDrawing`. Any error in the log fails the test.
struct WorldFixture : SceneTest {
    explicit WorldFixture(Ref<ICreatureFactory> creatureFactory = {}) {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        RenderStock::AddToScene(RenderQuality::Small);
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
        return *manager->GetCurrentHost();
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
