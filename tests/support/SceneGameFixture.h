#pragma once
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "engine/graphics/GraphicsSystem.h"
#include "player/AppRoot.h"
#include "scenes/game/ContentTables.h"
#include "scenes/game/GameScene.h"
#include "scenes/tank/SceneTank.h"
#include "state/target/TargetRef.h"
#include "support/SceneTest.h"
#include "tank/ITank.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/manager/WorldReflections.h"

namespace game {

/// The whole program with the real content in its small quality, and a new game. It draws nothing until `StartDrawing`.
/// Any error in the log fails the test. For the tests of `player`, which alone link the root.
struct SceneGameFixture : SceneTest {
    explicit SceneGameFixture(RenderQuality quality = RenderQuality::Small) : manager(CreateGameScene(services, quality)) {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        manager->Reflections().SetReflectionResolution(64);
        // Keeps the costly graphics options off.
        manager->Options().SetOptionsInitialised(quality == RenderQuality::Small);
        AppRoot::Create(services, StartUp::ServicesOnly);
        Games().NewGame(OpeningScreen::Skip);
    }
    ~SceneGameFixture() override {
        for (auto& entry : world.log.Entries())
            if (entry.kind == engine::LogKind::Error) ADD_FAILURE() << "Logged error: " << entry.text;
    }

    IGameStateService& Games() const { return services.Resolve<IGameStateService>(); }
    Ref<IGameState> Game() const { return Games().CurrentGameState(); }
    Ref<ITank> CurrentTank() const { return Game()->GetTarget().GetTank(); }
    /// 0 is the planted tank, 1 the reef.
    Ref<ITank> CreateStartingTank(std::size_t index) const {
        return services.Resolve<IGameApi>().GetStoredTanks(CatalogueScope::Standard).at(index).create(Game());
    }

    void StartDrawing(int width = 64, int height = 48) {
        world.drawMode = engine::DrawMode::OnRequest;
        engine::GraphicsSystem::Current().ResizeScreen(width, height);
    }
    /// Makes the tank the game's target, and runs frames until its scene is complete.
    SceneTank& Show(const Ref<ITank>& tank) {
        Game()->SetTarget(TargetRef::ForTank(tank), TargetNotice::Announce);
        auto& sceneTank = SceneTank::Of(*tank);
        for (int frame = 0; frame < 200 && !sceneTank.HostReady(); ++frame) world.RunFrame(0.02f);
        EXPECT_TRUE(sceneTank.HostReady());
        return sceneTank;
    }

    Ref<WorldManager> manager;
};

}
