#include "api/IGameStateService.h"
#include "content/DefinitionRegistry.h"
#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/services/IAppServices.h"
#include "core/texts/ITextService.h"
#include "modules/fish/FishSet.h"
#include "player/AppRoot.h"
#include "scenes/game/GameScene.h"
#include "settings/player/IPlayerSettings.h"
#include "state/GameState.h"
#include "state/target/TargetRef.h"
#include "support/SceneTest.h"
#include "tank/TankOrRecordTarget.h"
#include "tank/TankSet.h"
#include "tank/time/TankEquipment.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using AppRootTest = SceneTest;

struct IFishMarket : virtual Shared {};

TEST_F(AppRootTest, ComposesTheServicesForWhateverStandsBelowIt) {
    struct Panel final : ContextBehaviour {
        void Awake() override { FindContext(); }
    };
    CreateGameScene(services, RenderQuality::Small);
    auto root = AppRoot::Create(services);
    auto& context = New<engine::GameObject>("panel", &root->GetTransform())->AddComponent<Panel>()->Context();
    EXPECT_EQ(&context, &services);
    EXPECT_EQ(context.Resolve<ITextService>().Translate("Unit.Litres"), "L");

    bool ran = false;
    context.Resolve<IActionScheduler>().Post([&] { ran = true; });
    world.RunFrame(0.01f);
    EXPECT_TRUE(ran);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);

    try {
        context.Resolve<IFishMarket>();
        ADD_FAILURE() << "nobody registered one";
    } catch (const NullReferenceError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("IFishMarket"));
    }
}

TEST_F(AppRootTest, TheContentHearsOfTheTargetOfAnInstalledGame) {
    struct Api final : DefinitionRegistry {
        void SetCurrentTarget(const TankOrRecordTarget& target) override { targets.push_back(target.Identity()); }
        std::vector<TypedValue> targets;
    };
    AppRoot::Create(services, StartUp::LoadGame, GameContent::BuiltIn);
    world.RunFrame(0.01f);
    auto api = New<Api>();
    services.Register<IGameApi>(api);
    auto& games = services.Resolve<IGameStateService>();
    games.NewGame(OpeningScreen::Skip);
    EXPECT_EQ(api->targets, std::vector{games.CurrentGameState()->GetTarget().Identity()});
}

TEST(AppRootRunTest, OnlyANewPlayerIsGivenAPlantedTank) {
    const TempFolder folder;
    auto start = [&] {
        ServiceContainer services;
        engine::World world(engine::Application::Below(folder.path));
        CreateGameScene(services, RenderQuality::Small);
        AppRoot::Create(services, StartUp::Welcome);
        world.RunFrame(0.01f);
        auto game = services.Resolve<IGameStateService>().CurrentGameState();
        auto tank = game->GetTarget().GetTank();
        EXPECT_GT(tank->GetFish().Items().Count(), 5);
        EXPECT_NE(tank->GetOrigin(), TankOrigin::BuiltIn);
        EXPECT_TRUE(tank->GetEquipment().IsRunning());
        EXPECT_EQ(game->GetTankSet().Items().Count(), 1) << "it is in the place of the bare one";
        EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);
        return std::pair(tank->GetIdentity(), game->GetTankSet().Items().Count());
    };
    const auto first = start();
    EXPECT_EQ(start(), first);
}

TEST(AppRootRunTest, SavesOnPauseAndQuitAndStartsWithTheLatestGame) {
    const TempFolder folder;
    auto run = [&](auto play) {
        ServiceContainer services;
        engine::World world(engine::Application::Below(folder.path));
        CreateGameScene(services, RenderQuality::Small);
        AppRoot::Create(services);
        world.RunFrame(0.01f);
        play(world, services.Resolve<IGameStateService>(), services.Resolve<IPlayerSettings>());
        EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);
    };
    run([&](engine::World& world, IGameStateService& games, IPlayerSettings& settings) {
        world.SetPaused(true);
        EXPECT_TRUE(exists(world.application.persistentDataPath / "Game"));
        world.SetPaused(false);
        games.Settings().slot = SaveSlot{4};
        games.NewGame(OpeningScreen::Skip);
        games.CurrentGameState()->GetAmounts().Set({AmountKind::Unit, 5});
        settings.SetFolderByName(folder.path.string());
        world.RunFrames(4, 0.3f);
    });
    run([](engine::World&, IGameStateService& games, IPlayerSettings& settings) {
        EXPECT_EQ(games.CurrentSlot(), SaveSlot{4});
        EXPECT_EQ(games.CurrentGameState()->GetAmounts(), AmountSlots({AmountKind::Unit, 5}));
        EXPECT_FALSE(settings.Folder().Value().IsEmpty());
    });
}

}
}
