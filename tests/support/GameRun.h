#pragma once
#include "content/living/SeriesEntry.h"
#include "modules/fish/BredSpeciesLink.h"
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "state/IdentifiedRecord.h"
#include "state/slots/GameStateService.h"
#include "state/storage/GameStateSnapshot.h"
#include "support/FakeAppServices.h"
#include "support/FakeUiService.h"
#include "support/TankFixture.h"
#include "tank/TankSet.h"

namespace game {

/// One run of the program with the real game service, and its files below `folder`. `game` is the running game once there is one.
/// It needs a world, for the engine's time.
struct GameRun : TankFixture {
    explicit GameRun(const std::filesystem::path& folder) : app(New<FakeAppServices>(folder)) {
        services.Register<IAppServices>(app);
        services.Register<IUiService>(ui);
        services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::On));
        services.Register<IOptionsService, ISavedStateOf<SavedStateId::Options>>(New<OptionsService>(services));
        services.Register<IFieldTextRules, ISavedStateOf<SavedStateId::FieldRules>>(New<FieldTextRules>(services));
        services.Register<IPlayerSettings>(New<PlayerSettings>(services));
        auto switchGames = [this](const Ref<IGameState>& old, const Ref<IGameState>& next) {
            if (old) old->Stop();
            game = As<GameState>(next);
            game->Start();
        };
        games = New<GameStateService>(services, GameStateServiceSettings{.stateChanged = switchGames});
        services.Register<IGameStateService, ISavedStateOf<SavedStateId::GameService>>(games);
    }
    ~GameRun() { games->Dispose(); }

    void Begin(GameKind kind, SaveSlot slot = SaveSlot::Main) {
        games->Settings().mode = kind;
        games->Settings().slot = slot;
        games->NewGame(OpeningScreen::Skip);
    }
    void Load(SaveSlot slot = SaveSlot::Main) {
        games->Settings().slot = slot;
        games->Load();
    }
    void Save() { games->Save(SaveUrgency::Forced); }

    /// Adds a tank with one record in each collection.
    Ref<ITank> AddStockedTank() {
        auto tank = TankModel::Create(game, StockedConfig());
        game->GetTankSet().AddUnchecked(tank);
        return tank;
    }
    /// Returns the link to a bred species. Each position gives another one.
    Ref<BredSpeciesLink> Bred(int position) const {
        const ParentPair parents{{FishModule::Source, "1"}, {FishModule::Source, "10"}};
        return game->FindBredSpeciesLink(SeriesName{parents, position}.ToIdentity());
    }

    Ref<FakeAppServices> app;
    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<GameStateService> games;
};

}
